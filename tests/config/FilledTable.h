/*
 * Builds test rows for any row type from its description at run time, so a new field is filled
 * without a change here. FilledTable makes blank rows, and Fill descends through lists, maps,
 * pointers and records. One counter is passed by reference through all of them and across rows, so
 * a field that is swapped or shifted shows up as a wrong value.
 */
#pragma once

#include <stdexcept>
#include <string>

#include "config/data/Table.h"

// Gives each field a different value. Lists get two entries and maps get one more.
inline void Fill(const Type& type, void* value, int& next)
{
  switch (type.kind) {
    case Type::Kind::Int:
      *static_cast<std::int32_t*>(value) = next++;
      break;
    // A quarter is exact in binary, so the value survives being written and read without rounding.
    case Type::Kind::Double:
      *static_cast<double*>(value) = next++ + 0.25;
      break;
    case Type::Kind::Bool:
      *static_cast<bool*>(value) = next++ % 2 == 0;
      break;
    case Type::Kind::Text:
      *static_cast<std::string*>(value) = "花 " + std::to_string(next++);
      break;
    case Type::Kind::List:
      type.resize(value, 2);
      for (size_t i = 0; i < 2; i++) Fill(type.element(), type.at(value, i), next);
      break;
    case Type::Kind::Map:
      if (void* entry = type.put(value, std::to_string(next++))) Fill(type.element(), entry, next);
      break;
    case Type::Kind::Pointer:
      // The record has to exist before its fields can be located.
      type.create(value);
      for (const Field& field : type.record().fields) {
        Fill(*field.type, field.In(type.target(value)), next);
      }
      break;
    case Type::Kind::Record:
      for (const Field& field : type.record().fields) Fill(*field.type, field.In(value), next);
      break;
    default:
      throw std::logic_error("a record has a field that no table holds");
  }
}

// Makes rows of any type in which all fields have values.
inline Table FilledTable(Table::Maker make, size_t count)
{
  Table table = make(count);
  int next = 1;
  for (size_t i = 0; i < count; i++) {
    for (const Field& field : table.row().fields) Fill(*field.type, field.In(table[i]), next);
  }
  return table;
}
