/*
 * Turns a row of the jump table into an action: the row's type decides whether things are looked
 * up by ID or by kind, or a window opens after all others have been asked to close. The chosen
 * item stays in `itemID` for the window that opens.
 */
#include "engine/windows/JumpCenter.h"

#include "config/ConfigManager.h"
#include "config/data/npcs.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "platform/base/Clock.h"
#include "platform/base/Text.h"

namespace {

enum JumpType { ToThing = 1, ToWindow, ToKind, ToBuildShop };

void OpenAlone(const std::string& window)
{
  auto* const windows = KelEngine::UI::UIModule::Instance();
  windows->CloseAllWindows(false);
  windows->GetWindow(window)->Open();
}

}  // namespace

void JumpCenter::GoGoGo(int jumpID, int wanted)
{
  itemID = wanted;
  lastJump = Clock::realTime;
  const auto* row = ConfigManager::Find(&Vd_game_guide_goConfig::Id, jumpID);
  if (!row) return;
  switch (row->type) {
    case ToThing:
    case ToKind: {
      std::vector<int> ids;
      // A text that isn't a number becomes 0 and stays in the list.
      for (const std::string& id : row->buildingIds) ids.push_back(Text::ToNumber<int>(id).value_or(0));
      return GoToThings(ids, row->type == ToKind);
    }
    case ToWindow:
      if (!row->buildingIds.empty()) OpenAlone(row->buildingIds[0]);
      return;
    case ToBuildShop:
      // The table's item replaces `wanted`: "12" gives 12, while an empty list or a text without a
      // number gives -1, and nothing opens.
      itemID = row->buildingIds.empty() ? -1 : Text::ToNumber<int>(row->buildingIds[0]).value_or(-1);
      if (itemID > 0) GoToBuildShop(itemID);
      return;
    default:
      return;
  }
}

void JumpCenter::GoToBuildShop(int wanted)
{
  itemID = wanted;
  lastJump = Clock::realTime;
  scaleThingFactoryIcon = true;
  OpenAlone(WindowName::ThingFactoryUI);
}
