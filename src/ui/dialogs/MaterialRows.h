#pragma once

#include <vector>

#include "items/goods/EntityData.h"
#include "platform/widgets/GridLayout.h"

class CustomButton;

// Rows of materials in a window. Each has a cell with the picture, the numbers owned and needed, and a button
// that buys the missing ones.
struct MaterialRows {
  // `onBought` is called after each purchase. `whyNot` tells why the player can't use the materials yet; then
  // nothing is sold.
  static void Fill(const Ref<GridLayout>& grid, const Ref<Object>& row, const EntityList& materials,
                   const Delegate<void(Object*)>& onBought = {}, const std::string& whyNot = "");
  // For example "2/5", with the first number in red while something is missing.
  static std::string Numbers(int owned, int needed);
  static bool AreAllThere(const EntityList& materials);
  // A button that takes these things is green. While one is missing, it only leads to that, so it is blue.
  static void SetColor(const Object& button, const EntityList& materials);
  // Sets the price of all missing items. Without a price the button doesn't work, as it would give them for
  // free.
  static void SetPrice(const Ref<CustomButton>& button, const std::vector<int>& itemIds,
                       const std::vector<int>& counts);
};
