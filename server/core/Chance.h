#pragma once

#include <functional>
#include <vector>

#include "net/records/Vo.h"
#include "server/core/GameData.h"

// Chooses by chance, with the weights of the tables. In tests the results are always the same.
struct Chance {
  // Chooses an entry of a list by the weights of the entries.
  //   const auto& found = Chance::Draw(row.dropItems, &Vd_building_mine_dropConfig::dropItem_::weight);
  template <class List, class Weight>
  static const auto& Draw(const List& entries, Weight weight)
  {
    std::vector<int> weights;
    for (const auto& entry : entries) weights.push_back(std::invoke(weight, entry));
    return entries[Draw(weights)];
  }
  // Returns the place in the list; throws for an empty list.
  static size_t Draw(const std::vector<int>& weights);

  // Draws from the drop tables for this type and level. Empty when they have nothing.
  static Vo::IntMap Drop(const GameData& data, int dropType, int level);
};
