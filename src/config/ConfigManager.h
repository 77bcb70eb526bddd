#pragma once

#include <span>
#include <string>
#include <unordered_map>
#include <vector>

#include "config/data/Table.h"
#include "core/basics/SingleInstance.h"

// Holds all game data for the whole run, and the texts of the chosen language. Rows are shared, and nobody
// changes them. They are found by the value of a column, which is quick, or by any question, which goes
// through the whole table.
//   const auto* level = ConfigManager::Find(&Vd_coc_levelConfig::level, 3);
class ConfigManager : public SingleInstance<ConfigManager> {
  REFLECTED
 public:
  // Loads the tables over several frames, then calls `callback`. The texts are loaded after that.
  static Routine StartLoad(Delegate<void()> callback);
  // Loads the texts of the chosen language, unless they are loaded already.
  static Routine LoadLanguage();
  static void GCOtherLanguage();
  static std::string GetLanguageTxt(const std::string& id);  // the id itself when there is no text for it

  // Empty when the game data has no such table.
  template <class T>
  static std::span<const T> FindTable()
  {
    const Table* table = Get(T::StaticType().name);
    return table ? table->As<T>() : std::span<const T>();
  }
  // The rows as a list for scripts. None when the game data has no such table.
  static Value FindTable(const std::string& fullName);

  // The first row whose column has this value, or all of them.
  template <class T, class V>
  static const T* Find(V T::*column, const std::type_identity_t<V>& value)
  {
    const auto rows = With(column, value);
    return rows.empty() ? nullptr : static_cast<const T*>(rows.front());
  }
  template <class T, class V>
  static std::vector<const T*> FindAll(V T::*column, const std::type_identity_t<V>& value)
  {
    std::vector<const T*> found;
    for (const void* row : With(column, value)) found.push_back(static_cast<const T*>(row));
    return found;
  }

  template <class T>
  static const T* Find()
  {
    return Find<T>([](const T&) { return true; });
  }
  template <class T, class F>
  static const T* Find(F fits)
  {
    for (const T& row : FindTable<T>()) {
      if (fits(row)) return &row;
    }
    return nullptr;
  }
  template <class T>
  static std::vector<const T*> FindAll()
  {
    return FindAll<T>([](const T&) { return true; });
  }
  template <class T, class F>
  static std::vector<const T*> FindAll(F fits)
  {
    std::vector<const T*> found;
    for (const T& row : FindTable<T>()) {
      if (fits(row)) found.push_back(&row);
    }
    return found;
  }

  // Fills the tables from the bytes of the file, for `StartLoad`. When the file is damaged it throws
  // `BadTable` and keeps the old tables.
  static void Fill(std::string_view file);
  static void FillLanguage(int language, std::string_view file);

 private:
  static const Table* Get(const std::string& fullName);
  template <class T, class V>
  static std::span<const void* const> With(V T::*column, const V& value)
  {
    const Table* table = Get(T::StaticType().name);
    return table ? table->With(column, value) : std::span<const void* const>();
  }

  static std::unordered_map<std::string, Table> configurations;
  static std::unordered_map<int, std::unordered_map<std::string, std::string>> languageDict;
};
