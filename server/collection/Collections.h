#pragma once

#include "config/data/items.h"
#include "server/net/Call.h"

// Tells what a player has collected. Things with a collection can't be bought, planted or sold until it is
// finished.
struct Collections {
  static bool IsCollected(const GameData& data, const Town& town, int item);
  static void Need(const Call& call, int item);  // refuses the call when the caller hasn't collected it
  // What a collection asks for; none for a thing without one.
  static const Module_item_defConfig::collectionRequest_* RequestOf(const GameData& data, int item);
  // The record of a collection, made when there is none.
  static Vo::Collections& Of(Town& town, int item);
};
