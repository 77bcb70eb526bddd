#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "net/records/Vo.h"
#include "platform/base/Reflection.h"

// Turns gains and costs of the tables into a map from entity ids to counts, which replies and `Town` use.
//   call.town.Gain(Amounts::Of(row.rewards));                                a list of pairs
//   call.town.Pay(Amounts::Of(row, "upgradeItemId_", "upgradeItemCount_"));  numbered columns
struct Amounts {
  template <class Entry>
  static Vo::IntMap Of(const std::vector<Entry>& entries)
  {
    Vo::IntMap amounts;
    for (const auto& [entityId, count] : entries) Add(amounts, entityId, count);
    return amounts;
  }
  template <class Row>
  static Vo::IntMap Of(const Row& row, std::string_view entityIds, std::string_view counts)
  {
    return Of(Row::StaticType(), &row, entityIds, counts);
  }
  // Ignores texts that mean "none".
  static void Add(Vo::IntMap& amounts, const std::string& entityId, int count);

 private:
  static Vo::IntMap Of(const TypeInfo& type, const void* row, std::string_view entityIds,
                       std::string_view counts);
};
