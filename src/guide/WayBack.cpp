#include "guide/WayBack.h"

#include <utility>

#include "engine/windows/JumpCenter.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/PopupProxy.h"
#include "guide/BeginnerGuidance.h"
#include "map/ground/MapStatus.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "ui/drag/UIDragDropRoot.h"

REFLECT(WayBack, Component)

void WayBack::LateUpdate()
{
  constexpr float shortest = 4, growth = 3;
  if (!Input::touches.empty()) lastTouch_ = Clock::realTime;
  const auto& guide = BeginnerGuidance::Instance()->CurrentGuide();
  if (guide && std::exchange(step_, guide->indexId) != guide->indexId) patience_ = shortest;
  // The open build shop doesn't count if it shows another tab than that of the lesson.
  const bool isActive = BeginnerGuidance::Instance()->OtherTab() ? isTouching() : isBusy();
  rested_ = isActive || isWatching() || isLedElsewhere() ? 0 : rested_ + Clock::delta;
  if (!guide || rested_ < patience_) return;
  rested_ = 0;
  if (BeginnerGuidance::Instance()->LeadBack()) patience_ *= growth;
}

bool WayBack::isTouching()
{
  return !Input::touches.empty() || Input::wheel != 0 || isDragging();
}

bool WayBack::isDragging()
{
  const Ref<Object>& drags = UIDragDropRoot::root;
  return MapStatus::Instance()->IsDraging() || (drags && drags->childCount() > 0);
}

bool WayBack::isBusy()
{
  return isTouching() || hasOpenWindow();
}

bool WayBack::isWatching()
{
  const PopupProxy* const popUps = PopupProxy::Instance();
  return popUps->IsWaitingOrShown(popUps->CurrentPanelName());
}

bool WayBack::isLedElsewhere()
{
  constexpr double way = 1, longest = 15;
  const double lastJump = JumpCenter::Instance()->lastJump, since = Clock::realTime - lastJump;
  return since >= 0 && since < longest && lastTouch_ < lastJump + way;
}

bool WayBack::hasOpenWindow()
{
  const OpenPanelManager* const windows = OpenPanelManager::Instance();
  return windows->OpenedPanelNum(PanelMode::PopUp) + windows->OpenedPanelNum(PanelMode::Cover) > 0;
}
