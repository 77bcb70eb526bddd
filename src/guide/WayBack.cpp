#include "guide/WayBack.h"

#include "engine/BeginnerGuidance.h"
#include "engine/OpenPanelManager.h"
#include "map/MapStatus.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"

REFLECT(WayBack, Component)

void WayBack::LateUpdate()
{
  constexpr float patience = 4;
  rested_ = isBusy() ? 0 : rested_ + Clock::delta;
  if (rested_ < patience) return;
  rested_ = 0;
  BeginnerGuidance::Instance()->LeadBack();
}

bool WayBack::isBusy()
{
  const OpenPanelManager* const windows = OpenPanelManager::Instance();
  return !Input::touches.empty() || Input::wheel != 0 || MapStatus::Instance()->IsDraging() ||
         windows->OpenedPanelNum(PanelMode::PopUp) + windows->OpenedPanelNum(PanelMode::Cover) > 0;
}
