/*
 * Works out what the player is doing from the present state of input, windows, pop-ups and drags,
 * and stores nothing itself. `IsFree` is the strictest question and includes the other two.
 */
#include "map/ground/PlayerActivity.h"

#include "engine/messages/GlobalBubble.h"
#include "engine/windows/JumpCenter.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIManager.h"
#include "map/ground/MapStatus.h"
#include "platform/base/Clock.h"
#include "platform/input/Input.h"
#include "ui/drag/UIDragDropRoot.h"

namespace {

// A thing of the town, or something out of a window.
bool IsDragging()
{
  const Ref<Object>& drags = UIDragDropRoot::root;
  return MapStatus::Instance()->IsDraging() || (drags && drags->childCount() > 0);
}

}  // namespace

bool PlayerActivity::IsFree(const std::string& own)
{
  const bool isTouching = Input::IsTouched() || Input::wheel != 0;
  const bool isLeaving = Kel::UIManager::Instance()->AreWindowsCovered();  // by the loading screen
  return !isTouching && !isLeaving && !IsAtWork(own) && !IsLed() &&
         !(GlobalBubble::I && GlobalBubble::I->IsOverWindows());
}

bool PlayerActivity::IsAtWork(const std::string& except)
{
  const PopupProxy& popUps = *PopupProxy::Instance();
  // A pop-up that asks about itself passes its own name and so isn't counted as being watched.
  const bool isWatching = !popUps.IsOver() && popUps.CurrentPanelName() != except;
  return isWatching || IsDragging() || OpenPanelManager::Instance()->HasOpenWindow(except);
}

bool PlayerActivity::IsLed()
{
  // A touch shortly after the jump still belongs to it. After a jump at 100, a touch at 100.5
  // changes nothing, one at 101.2 ends the state, and from 115 on it is over anyway.
  constexpr double way = 1, longest = 15;
  const double lastJump = JumpCenter::Instance()->lastJump, since = Clock::realTime - lastJump;
  return since >= 0 && since < longest && Input::lastTouch < lastJump + way;
}
