#include "guide/LessonOffers.h"

#include <algorithm>
#include <utility>

#include "catalogue/UnpaidThing.h"
#include "config/ConfigManager.h"
#include "config/VadiriZuz.h"
#include "config/data/items.h"
#include "config/data/npcs.h"
#include "core/grid/CommonItemID.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityData.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/goods/Module_item_storeConfigX.h"
#include "items/town/BlockProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/GuideEvent.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/PlayerActivity.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "production/mine/MineProxy.h"

REFLECT(LessonOffers, Component)

using KelEngine::UI::UIModule;

namespace {

// How long the player usually rests before June speaks.
float LongRest()
{
  constexpr float aWhile = 4;
  return MineProxy::Instance()->RestBeforeTalk(aWhile);
}

BeginnerGuidance* June()
{
  return BeginnerGuidance::Instance();
}

bool IsInUse(const std::string& window)
{
  return !window.empty() && window != WindowName::GameMainUI && UIModule::Instance()->IsOpen(window);
}

bool IsOnMap(int id)
{
  return MapCtrller::I &&
         MapCtrller::I->GetThingOnMap([=](const ThingOnMap& thing) { return thing.DefID == id; });
}

// Whether something stands there that the player has placed.
bool IsBuiltOn(const BlockInfo& land)
{
  return std::ranges::any_of(BuildingProxy::Instance()->All(), [&](const BuildingInfoPtr& building) {
    const auto place = building ? BlockProxy::Instance()->GetBlockByGrid(building->startGrid) : nullptr;
    return place && place->blockConfig == land.blockConfig;
  });
}

bool CanPay(int building)
{
  const auto* offer = ConfigManager::Find(&Module_item_storeConfig::itemDefId, building);
  return offer && EntityData(offer->moneyType, Module_item_storeConfigX::GetRealTimePrice(offer)).bOk();
}

}  // namespace

void LessonOffers::Awake()
{
  On(GuideEvent::ThingCreate, &LessonOffers::OnCreate);
}

void LessonOffers::Reset()
{
  refused_.clear();
  step_ = missed_ = 0;
  wasInWindow_ = wasInShop_ = hadFinds_ = false;
  silentUntil_ = away_ = rest_ = restless_ = 0;
}

bool LessonOffers::IsOffered(const Row& step)
{
  if (!step || step->guideGroup <= VadiriZuz::ConstValue("EndGuidanceGroupID")) return false;
  const auto lesson = June()->FindStepsByGroup(step->guideGroup);  // empty for a step that a script has made
  return !lesson.empty() && lesson.front()->trigger == BeginnerGuidance::Trigger1;
}

void LessonOffers::LateUpdate()
{
  constexpr double pause = 60, aMoment = 1;
  if (!BeginnerGuidance::IsEnable()) return;
  if (!BeginnerGuidance::IsEnabled()) {
    rest_ = restless_ = 0;  // a new level brings new lessons, and June waits for a rest again
    return;
  }
  const bool isFree = UIModule::Instance()->IsOpen(WindowName::GameMainUI) && PlayerActivity::IsFree();
  rest_ = isFree ? rest_ + Clock::delta : 0;
  if (isFree) restless_ = rest_ < LongRest() ? restless_ + Clock::delta : 0;
  const bool hasFinds = MineProxy::Instance()->isWorking;
  if (std::exchange(hadFinds_, hasFinds) != hasFinds) restless_ = 0;  // the player gets time to take them
  const Row step = June()->IsTeaching() ? June()->CurrentGuide() : nullptr;
  const int id = step ? step->indexId : 0;
  if (std::exchange(step_, id) != id) {
    silentUntil_ = Clock::realTime + pause;
    wasInWindow_ = false;
    restless_ = 0;
  }
  const bool isInShop = IsInUse(WindowName::ThingFactoryUI);
  if (!std::exchange(wasInShop_, isInShop) && isInShop && !step) return ShowInShop();
  if (IsOffered(step)) return Watch(*step);
  // Whoever has closed the build shop in the lesson about the bakery can learn something else first.
  const bool isShopClosed =
      step && step->endUIPanel == WindowName::ThingFactoryUI && !IsInUse(step->endUIPanel);
  if (Clock::realTime < silentUntil_ || !HasTime() || (step && !isShopClosed)) return;
  silentUntil_ = Clock::realTime + aMoment;
  const Row first = Choose();
  if (!first) return;
  if (step) GiveWay(step->guideGroup);
  June()->BeginLesson(first->guideGroup);
}

// Whoever never rests so long hears June in a shorter pause.
bool LessonOffers::HasTime() const
{
  constexpr float aMoment = 1, longest = 60;
  return rest_ >= (restless_ < longest ? LongRest() : aMoment);
}

// June has spoken of a thing in the build shop, and the player did something else first. When the player
// opens the shop then, it shows the thing, unless a button like "Go" has led to another one.
void LessonOffers::ShowInShop()
{
  const auto lesson = June()->FindStepsByGroup(std::exchange(missed_, 0));
  if (lesson.empty() || PlayerActivity::IsLed()) return;
  const Row& first = lesson.front();
  if (IsDue(first) && !June()->IsGroupKeyCompleted(first->guideGroup) && SenseOfLesson(first) == Sense::Now)
    June()->BeginLesson(first->guideGroup);
}

// Most lessons are only about one level. Those with a `midway` row may also come later.
bool LessonOffers::IsDue(const Row& first)
{
  constexpr int latest = 2;  // levels after its own
  const int late = UserDataManager::Instance()->UserLevel() - first->triggerValue;
  return first->trigger == BeginnerGuidance::Trigger1 && late >= 0 && late <= (first->midway ? latest : 0);
}

// A lesson that the player has refused comes after the others, and not soon.
bool LessonOffers::IsWanted(const Row& first) const
{
  constexpr double later = 300;
  const int lesson = first->guideGroup;
  const auto refusal = refused_.find(lesson);
  const bool isTooSoon = refusal != refused_.end() && Clock::realTime < refusal->second.last + later;
  const bool isTaught = June()->IsTeaching() && June()->CurrentGuide()->guideGroup == lesson;
  return !isTooSoon && !isTaught && (IsOffered(first) || June()->isAnyGroupTouched(lesson));
}

LessonOffers::Row LessonOffers::Choose() const
{
  if (June()->isFinished() || !BeginnerGuidance::IsFlowerSellRelatedGuideFinished()) return nullptr;
  const auto refusals = [this](const Row& first) {
    const auto refusal = refused_.find(first->guideGroup);
    return refusal == refused_.end() ? 0 : refusal->second.times;
  };
  Row chosen;
  for (const Row& first : June()->Steps()) {
    const int lesson = first->guideGroup;
    if (!IsDue(first) || !IsWanted(first) || June()->IsGroupKeyCompleted(lesson)) continue;
    const Sense sense = SenseOfLesson(first);
    if (sense == Sense::Never) June()->LeaveOut(lesson);
    if (sense == Sense::Now && (!chosen || refusals(first) < refusals(chosen))) chosen = first;
  }
  return chosen;
}

// What comes after its key step doesn't matter.
LessonOffers::Sense LessonOffers::SenseOfLesson(const Row& first)
{
  Sense sense = Sense::Now;
  if (!IsOffered(first)) return sense;
  for (const Row& step : June()->FindStepsByGroup(first->guideGroup)) {
    if (step->step <= June()->FindKeyStepIndex(first->guideGroup)) sense = std::max(sense, SenseOf(*step));
  }
  return sense;
}

// In the table each step can name the thing or the piece of land of which June speaks.
LessonOffers::Sense LessonOffers::SenseOf(const Vd_game_guideConfig& step)
{
  const int thing = step.parentLevel;
  const auto nowIf = [](bool isTrue) { return isTrue ? Sense::Now : Sense::Later; };
  if (!step.endUIPanel.empty() && !UIModule::Exists(step.endUIPanel)) return Sense::Later;
  if (thing == 0) return Sense::Now;
  if (const auto land = BlockProxy::Instance()->GetBlockById(thing))
    return IsBuiltOn(*land) ? Sense::Never : nowIf(land->bUnlock);
  if (step.endUIPanel == WindowName::ThingFactoryUI) {
    if (BuildingProxy::Instance()->HasAll(thing)) return Sense::Never;
    // Another bed helps when something grows in all others.
    const bool isBed = ID::ItemSubType(thing) == CommonItemID::Bed_SubType;
    return nowIf(CanPay(thing) && !(isBed && June()->HasFreeBed()));
  }
  const auto owns = [](int item) { return ItemProxy::Instance()->GetItemCount(item) > 0; };
  if (thing == MineProxy::mine) return nowIf(owns(MineProxy::pickaxe));
  if (ID::ItemMainType(thing) == static_cast<int>(ThingType::Flower))
    return IsOnMap(thing) ? Sense::Never : nowIf(owns(thing));  // without one, the player would pay gems
  if (step.guideType == static_cast<int>(GuideType::Dialog)) return nowIf(IsOnMap(thing) || owns(thing));
  return nowIf(BeginnerGuidance::FindThingOnMap(thing) != nullptr);  // an empty bed
}

// June's hint about the build shop disappears when the player touches something else. What she says may also
// not be true any more, for example when the beds are ripe.
void LessonOffers::Watch(const Vd_game_guideConfig& step)
{
  if (HasTurnedAway(step) || (HasTime() && June()->IsWidgetLost())) {
    if (step.endUIPanel == WindowName::ThingFactoryUI && !wasInWindow_) missed_ = step.guideGroup;
    return GiveWay(step.guideGroup);
  }
  if (HasTime() && SenseOf(step) != Sense::Now) June()->EndLesson();
}

// Whether the player uses something else, or has closed the window of the step. The build shop is also closed
// while the player places a thing.
bool LessonOffers::HasTurnedAway(const Vd_game_guideConfig& step)
{
  constexpr float aMoment = 0.5f;
  wasInWindow_ |= IsInUse(step.endUIPanel);
  const auto lesson = June()->FindStepsByGroup(step.guideGroup);
  const bool isInLesson =
      std::ranges::any_of(lesson, [](const Row& row) { return IsInUse(row->endUIPanel); });
  const bool isAway =
      OpenPanelManager::Instance()->HasOpenWindow() ? !isInLesson : wasInWindow_ && PlayerActivity::IsFree();
  const auto type = static_cast<GuideType>(step.guideType);
  const bool isTalk = type == GuideType::Dialog || type == GuideType::PopupAnim;  // waits for a free moment
  const bool isWaiting = UnpaidThing::IsWaiting() || !PopupProxy::Instance()->IsOver();
  away_ = isAway && !isTalk && !isWaiting ? away_ + Clock::delta : 0;
  return away_ > aMoment;
}

void LessonOffers::GiveWay(int lesson)
{
  constexpr int often = 2;
  June()->EndLesson();
  Refusal& refusal = refused_[lesson];
  refusal.last = Clock::realTime;
  if (++refusal.times >= often) June()->LeaveOut(lesson);
}

// While June only waits to speak, the lesson hasn't begun.
bool LessonOffers::HasBegun(int lesson)
{
  const Row& now = June()->CurrentGuide();
  return now && now->guideGroup == lesson &&
         (now->guideType != static_cast<int>(GuideType::Dialog) || IsInUse(WindowName::Guidance));
}

void LessonOffers::LeaveOutLessonsAbout(const std::string& event)
{
  const int level = UserDataManager::Instance()->UserLevel();
  // More things can be built at each level. But whoever knows a window knows it for ever. The first lessons
  // come one after the other, so nothing is left out before their end.
  const bool isForEver =
      event.starts_with("$UI.") && June()->IsGroupKeyCompleted(VadiriZuz::ConstValue("EndGuidanceGroupID"));
  for (const Row& step : June()->Steps()) {
    const int lesson = step->guideGroup;
    if (!step->endBehaviour.ends_with(event) || !IsOffered(step) || June()->IsGroupKeyCompleted(lesson) ||
        HasBegun(lesson))
      continue;
    if (!isForEver && June()->FindStepsByGroup(lesson).front()->triggerValue > level) continue;
    const Row& now = June()->CurrentGuide();
    if (now && now->guideGroup == lesson) June()->EndLesson();
    June()->LeaveOut(lesson);
  }
}
