#pragma once

#include <vector>

#include "items/EntityData.h"
#include "platform/widgets/GridLayout.h"

class CustomButton;

// Rows of materials in a window: a cell with the picture, how many are owned and needed, and a button that
// buys those missing.
struct MaterialRows {
  // `onBought` hears of each purchase.
  static void Fill(const Ref<GridLayout>& grid, const Ref<Object>& row, const EntityList& materials,
                   const Delegate<void(Object*)>& onBought = {});
  static bool AreAllThere(const EntityList& materials);
  // Sells all that is missing. One without a price stays dead: it would give things for nothing.
  static void SetPrice(const Ref<CustomButton>& button, const std::vector<int>& itemIds,
                       const std::vector<int>& counts);
};
