/*
 * Turns the levels remembered in HandbookProxy into a list of flowers and shows them in a pop-up.
 * Queue only asks whether there are any; the levels are used up when the window opens. Show fills
 * the rows, marks the flowers as new for the handbook and keeps each flower's row. Closing the
 * window reads the positions of those rows and broadcasts one animation for each.
 */
#include "collection/TheNewFlowerPanel.h"

#include <algorithm>

#include "collection/HandbookProxy.h"
#include "config/ConfigManager.h"
#include "config/data/ground.h"
#include "config/data/items.h"
#include "core/news/Messenger.h"
#include "core/time/TimeStringFormat.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "ui/parts/CellUtility.h"
#include "ui/parts/GameMainUIEvent.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(TheNewFlowerPanel, UIBasePanel, uiTable)

void TheNewFlowerPanel::Queue()
{
  // Without a pop-up the buttons are refreshed at once; otherwise onClose sends the same message
  // later. The levels aren't cleared here, so a later call can still find their flowers.
  if (NewFlowers().empty() || !KelEngine::UI::UIModule::Exists(WindowName::TheNewFlowerPanel))
    return Messenger::Broadcast(GameMainUIEvent::RefreshBtnsVisible);
  PopupProxy::Instance()->AddPopUpPanel(WindowName::TheNewFlowerPanel, PopupPriority::TheNewFlowerPanel);
}

std::vector<int> TheNewFlowerPanel::NewFlowers()
{
  const auto& levels = HandbookProxy::Instance()->newLevels;
  std::vector<int> flowers;
  // Going through the table and not the levels keeps each row from being added twice: with levels
  // 4, 5 and 5, a flower of level 5 is listed once.
  for (const auto& row : ConfigManager::FindTable<Module_item_defConfig>()) {
    // Fruit has no page in the handbook.
    if (row.isHandbook && std::ranges::count(levels, row.unlockLv) > 0) flowers.push_back(row.itemDefId);
  }
  return flowers;
}

void TheNewFlowerPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // The list has to be made before newLevels is cleared, as it is derived from it.
  const std::vector<int> flowers = NewFlowers();
  HandbookProxy::Instance()->newLevels.clear();
  Show(flowers);
  // Queue's check may be out of date by the time the window opens, so an empty one closes itself.
  if (flowers.empty()) Close();
}

void TheNewFlowerPanel::Show(const std::vector<int>& flowers)
{
  itemDefIdAndTransDict.clear();
  for (int i = 0; i < uiTable->object()->childCount(); i++) {
    const auto row = uiTable->object()->child(i);
    // The rows are fixed objects of the layout: with 5 rows and 2 flowers, rows 0 and 1 are filled
    // and the rest are switched off.
    const bool isUsed = i < static_cast<int>(flowers.size());
    row->SetActive(isUsed);
    if (!isUsed) continue;
    CellUtility::SetPicture(row, "Icon", ID::IIcon(flowers[i]));
    CellUtility::SetText(row, "NameTxt", ID::ItemName(flowers[i]));
    const auto* seed = ConfigManager::Find(&Vd_plant_cropConfig::seedId, flowers[i]);
    const auto* sale = ConfigManager::Find(&Vd_item_flowersellConfig::goodsId, flowers[i]);
    if (seed)
      CellUtility::SetText(row, "Grows",
                           TimeStringFormat::Format(seed->growth, TimeStringFormat::Mode_Simple));
    if (sale) CellUtility::SetText(row, "Price", std::to_string(sale->price));
    HandbookProxy::Instance()->AddFlowerToNewFlowerList(flowers[i]);
    itemDefIdAndTransDict[flowers[i]] = row;
  }
  uiTable->Reposition();
}

void TheNewFlowerPanel::onClose()
{
  UIBasePanel::onClose();
  Messenger::Broadcast(GameMainUIEvent::RefreshBtnsVisible);
  // The exchange empties the member before the first message goes out, so closing again sends no
  // flower twice. The loop runs over the old contents.
  for (const auto& [flower, row] : std::exchange(itemDefIdAndTransDict, {}))
    Messenger::Broadcast(UserInfoMainUIEvent::AddHandbookAnim,
                         {flower, GameObjectExtends::GetScreenPosition(row)});
}
