#pragma once

#include <functional>
#include <vector>

#include "net/records/Vo.h"
#include "server/core/GameData.h"

// Draws by the weights of the tables. Tests always get the same ones.
struct Chance {
  // An entry of a list, as likely as its weight says.
  //   const auto& found = Chance::Draw(row.dropItems, &Vd_building_mine_dropConfig::dropItem_::weight);
  template <class List, class Weight>
  static const auto& Draw(const List& entries, Weight weight)
  {
    std::vector<int> weights;
    for (const auto& entry : entries) weights.push_back(std::invoke(weight, entry));
    return entries[Draw(weights)];
  }
  static size_t Draw(const std::vector<int>& weights);  // its place; throws when there is nothing to draw

  // What the drop tables have of a type for players of this level; nothing when they have none.
  static Vo::IntMap Drop(const GameData& data, int dropType, int level);
};
