#pragma once

#include <string>

#include "server/core/Town.h"

// What somebody gets for real money. Whoever calls makes sure that an order is paid, and booked only once.
struct Purchases {
  static void Book(const GameData& data, Town& town, const std::string& productId, int now);
};
