#pragma once

#include <algorithm>
#include <string>

#include "net/records/Vo.h"
#include "server/core/GameData.h"

// What a shop offers is saved with the player's town. If an update has removed some of it, the shop must be
// filled again. `key` is the column of the table that contains the ids of everything that can be offered.
struct Offers {
  // Here the keys of the map are the ids.
  template <class Row>
  static bool AreOutdated(const GameData& data, int Row::*key, const Vo::IntMap& offers)
  {
    return std::ranges::any_of(offers,
                               [&](const auto& entry) { return !data.Find(key, std::stoi(entry.first)); });
  }
  // Here `id` is the field of an offer with its id.
  template <class Row, class T>
  static bool AreOutdated(const GameData& data, int Row::*key, const Vo::MapOf<T>& offers, int T::*id)
  {
    return std::ranges::any_of(offers,
                               [&](const auto& entry) { return !data.Find(key, (*entry.second).*id); });
  }
};
