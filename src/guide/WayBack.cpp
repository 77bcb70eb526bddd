#include "guide/WayBack.h"

#include <algorithm>
#include <string>
#include <utility>

#include "engine/windows/WindowName.h"
#include "guide/BeginnerGuidance.h"
#include "map/ground/PlayerActivity.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"

REFLECT(WayBack, Component)

void WayBack::LateUpdate()
{
  constexpr float shortest = 4, growth = 3, longestForThings = 12, whileFlowersGrow = 30;
  const BeginnerGuidance::Row guide = BeginnerGuidance::Instance()->CurrentGuide();
  if (guide && std::exchange(step_, guide->indexId) != guide->indexId) patience_ = shortest;
  // The open build shop doesn't count if it shows another tab than that of the lesson.
  const std::string shop = BeginnerGuidance::Instance()->OtherTab() ? WindowName::ThingFactoryUI : "";
  rested_ = PlayerActivity::IsFree(shop) ? rested_ + Clock::delta : 0;
  if (!guide || rested_ < patience_) return;
  if (rested_ < whileFlowersGrow && !BeginnerGuidance::HasMaterials(guide)) return;
  rested_ = 0;
  if (BeginnerGuidance::Instance()->LeadBack()) patience_ *= growth;
  // The player may have no money for what a window offers. But a thing in the town can always be tapped.
  if (guide->endUIPanel.empty()) patience_ = std::min(patience_, longestForThings);
}
