/*
 * Draws rows of materials and tells whether enough of each is owned. Fill gives each buy button
 * the missing number, and SetPrice lets the button work only if that costs something. The owned
 * numbers are read while filling, so the rows must be filled again after a purchase, for which
 * `onBought` can be used.
 */
#include "ui/dialogs/MaterialRows.h"

#include <algorithm>

#include "core/basics/StringFormat.h"
#include "engine/messages/WhyNot.h"
#include "items/goods/ID.h"
#include "platform/widgets/Sprite.h"
#include "ui/parts/CustomButton.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UITipHelper.h"

void MaterialRows::Fill(const Ref<GridLayout>& grid, const Ref<Object>& row, const EntityList& materials,
                        const Delegate<void(Object*)>& onBought, const std::string& whyNot)
{
  const auto rows = Utility::ResizeByTemplate(grid, row, static_cast<int>(materials.size()));
  for (size_t i = 0; i < rows.size() && i < materials.size(); i++) {
    const EntityData& material = materials[i];
    // With 5 needed and 2 owned, 3 are missing. With 7 owned the result is -2: the button is then
    // inactive and its count is raised to 0.
    const int owned = material.currCount(), missing = material.count - owned;
    GameObjectExtends::RefreshItemIconUI(rows[i], material.itemDefId, owned, material.count, "", false, true);
    Utility::SetText(rows[i], "item_count", Numbers(owned, material.count));
    GameObjectExtends::RefreshItemName(rows[i], ID::ItemName(material.itemDefId));
    UITipHelper::Instance()->SetItemTip(UITipHelper::TipType::Source, rows[i], material.itemDefId);
    const auto button = Utility::FindComponent<CustomButton>(rows[i], "Buy");
    if (!button) continue;
    button->SetBActive(missing > 0);
    SetPrice(button, {material.itemDefId}, {std::max(missing, 0)});
    WhyNot::Set(button->object(), whyNot);
    // This must follow SetPrice, which sets the enabled state by the price and would undo it.
    if (!whyNot.empty()) button->SetBtnEnable(false);
    // Set even when empty, so that a row used before doesn't keep an old callback.
    button->successCallBack = onBought;
  }
}

std::string MaterialRows::Numbers(int owned, int needed)
{
  constexpr const char *brown = "554836", *red = "ff0000";
  return StringFormat::FormatFontColorStr(owned, needed, red, brown);
}

bool MaterialRows::AreAllThere(const EntityList& materials)
{
  // An empty list counts as complete, because all_of is true for it.
  return std::ranges::all_of(
      materials, [](const EntityData& material) { return material.currCount() >= material.count; });
}

void MaterialRows::SetColor(const Object& button, const EntityList& materials)
{
  button.Get<Sprite>()->spriteName = AreAllThere(materials) ? "button_green" : "button_blue";
}

void MaterialRows::SetPrice(const Ref<CustomButton>& button, const std::vector<int>& itemIds,
                            const std::vector<int>& counts)
{
  if (!button) return;
  // The price is worked out from these items, so they must be set before it is asked for.
  button->SetBuyItemInfo(itemIds, counts);
  button->SetBtnEnable(button->NeedMoneyForItems() > 0);
}
