/*
 * Picks a place in a list of weights, and uses this to pick an item from the drop tables.
 */
#include "server/core/Chance.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>

#include "config/data/player.h"
#include "platform/base/Random.h"

size_t Chance::Draw(const std::vector<int>& weights)
{
  const auto sum = [](int total, int weight) { return total + std::max(weight, 0); };
  const int total = std::accumulate(weights.begin(), weights.end(), 0, sum);
  if (total == 0) throw std::logic_error("nothing to draw from");
  // With the weights 2, 0, 3 and a `left` of 2, the first is subtracted, the 0 is passed and place
  // 2 is returned.
  int left = Random::Int(0, total);
  size_t place = 0;
  while (left >= std::max(weights[place], 0)) left -= std::max(weights[place++], 0);
  return place;
}

Vo::IntMap Chance::Drop(const GameData& data, int dropType, int level)
{
  for (const auto& row : data.Rows<Vd_game_global_dropConfig>()) {
    // The first row that fits decides, so the order of the rows matters.
    if (row.dropType != dropType || row.level > level || row.dropItems.empty()) continue;
    const auto& found = Draw(row.dropItems, &Vd_game_global_dropConfig::dropItem_::weight);
    return {{found.itemId, row.time}};
  }
  return {};
}
