#include "guide/BeginnerGuidance.h"

#include <algorithm>

#include "config/ConfigManagerExt.h"
#include "config/VadiriZuz.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/Defer.h"
#include "core/time/TownStay.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIBasePanel.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guide/GuidanceTip.h"
#include "guide/GuideEventData.h"
#include "guide/GuideTrigger.h"
#include "guide/InstructorGuidance.h"
#include "guide/LessonOffers.h"
#include "items/town/GuideEvent.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/MapStatus.h"
#include "map/ground/PlayerActivity.h"
#include "net/GameInitAck.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "ui/drag/UIDragDropRoot.h"
#include "ui/motion/IceNGUIAlphaAnimator.h"
#include "ui/motion/IceScalingAnimator.h"

// The guide table can call only the methods that are listed here.
REFLECT(BeginnerGuidance, Component, ScalingAnimator, AlphaAnimator,
        (TellAndTry, OVERLOAD(TellAndTry, void, const std::vector<int>&)), GoBackTrack, Goto, HasFlower,
        NotFlower, HasEmptyField, NotEmptyField, attachTriggersOnAllFlowers,
        attachTriggersOnFieldsWithoutFlowers, doesGatherNeedBackTrack, doesSowingNeedBackTrack,
        deferredDialogOrPopupAnim, accelarateUnmature, closeBuildingWorkmenIfPossible, ifTraysAreFullGoOn,
        ifStandIsSellingGoOn, ifWorkshopIsUsedGoOn, ifHouseIsThereGoOn, ifLetterIsSentGoOn,
        sayWhenHouseIsBuilt, ifThereIsNoBlankFieldJumpTo7_1, followFakeNPCUntilPurchased,
        playCarEntranceAnimation, attachTriggersOnCar, ifPayIsTakenGoOn, playTrainEntranceAnimation,
        findFirstEmptyTrainOrderSlot, updateChildFindingWithRobotName, ifThereIsHoneyCombSkipGroup10,
        ifThereIsNoFlowerStandSkipGroup12, thingFactoryUILocateTo, ifMarketIsUsedSkipGroup11,
        waitTradingShopUIOpenedAndIfNoEmptySlotJumpTo11_10, ifAdIsDownJumpTo11_9, OnPositionChanged)

using KelEngine::UI::UIModule;

namespace {

REGISTER SessionParts::Step(SessionStep::EnterGuidance, [](const GameInitAck* ack) {
  BeginnerGuidance::Instance()->InitData(ack ? ack->Item("USER_INFO_TYPE_GUIDE_INFO") : nullptr);
});
REGISTER SessionParts::Step(SessionStep::StartGuidance,
                            [](const GameInitAck*) { BeginnerGuidance::Instance()->Init(); });
REGISTER SessionParts::Step(SessionStep::HideGuidance,
                            [](const GameInitAck*) { BeginnerGuidance::Instance()->HideGuideUI(); });
REGISTER SessionParts::Step(SessionStep::CloseGuidance,
                            [](const GameInitAck*) { BeginnerGuidance::Instance()->Dispose(false); });

// A lesson may begin only when all windows that it needs exist.
bool LeadsSomewhere(const BeginnerGuidance::Rows& steps)
{
  return std::ranges::all_of(steps, [](const BeginnerGuidance::Row& row) {
    return row->endUIPanel.empty() || UIModule::Exists(row->endUIPanel);
  });
}

// Ends what the player drags. If the step ended when the player began to drag it, the next step needs it.
void EndDrags()
{
  if (!UIDragDropRoot::root) return;
  const std::vector<Object*> dragged = UIDragDropRoot::root->children();
  for (Object* thing : dragged) {
    const auto triggers = thing->GetAll<GuideTrigger>();
    if (std::ranges::none_of(triggers, [](const auto& each) { return each->EnableStart; }))
      thing->DestroyNow();
  }
}

}  // namespace

// Start and end

void BeginnerGuidance::Init()
{
  if (Session::Mode() == GameMode::Other) Messenger::Broadcast(GuideEvent::FirendHomeEnter);
  if (!IsEnable()) return;
  currentGuide = repeatStep = nullptr;
  repeatStepCount = 0;
  isLoadingInstructor = false;
  CleanGuide();
  if (!Session::Available()) {
    Dispose(true);
    return handleEnterVisit();
  }
  if (isFinished()) return;
  int group = progress.guideGroup;
  if (group == 0) {
    TakeATry(false, {this, &BeginnerGuidance::attachUIOpenEvent});
    return;
  }
  if (TryAccordingToLevel()) return attachUIOpenEvent();
  // If no flower grows, the settings can replace a lesson that needs one by another lesson.
  const auto isFlower = [](const ThingOnMap& thing) { return thing.Type == ThingType::Flower; };
  if (group == VadiriZuz::ConstValue("Guidance_Bug_6586_Group") && MapCtrller::I &&
      !MapCtrller::I->GetThingOnMap(isFlower))
    group = VadiriZuz::ConstValue("Guidance_Bug_6586_Group_Correct");
  const Rows steps = GroupOf(table_, group);
  if (steps.empty()) return attachUIOpenEvent();  // that lesson is gone from the table
  const auto first = [&](auto fits) {
    const auto found = std::find_if(steps.begin(), steps.end(), fits);
    return found == steps.end() ? Row() : *found;
  };
  const Row key = first([](const Row& row) { return row->committedStep; });
  if (LessonOffers::IsOffered(steps.front()) || !key || progress.stepId >= key->step)
    return levelMeetOrForceByTheEndOfLast(steps);
  // The player left the game in the middle of this group.
  const Row midway = first([](const Row& row) { return row->midway; });
  const Row again = midway ? midway : steps.front();
  progress = {again->guideGroup, again->step};
  ShowGuide(again);
  attachUIOpenEvent();
}

void BeginnerGuidance::levelMeetOrForceByTheEndOfLast(const Rows& group)
{
  const int next = group.back()->next;
  if (next == -1) {
    TryAccordingToLevel();
  } else if (const Rows steps = GroupOf(table_, next); !steps.empty()) {
    ShowGuide(steps.front());
  }
  attachUIOpenEvent();
}

void BeginnerGuidance::handleEnterVisit()
{
  if (isVisitGuidaFinished()) return;
  for (const Row& row : configs) {
    if (row->trigger != Trigger3 || row->triggerValue != UserDataManager::Instance()->UserLevel()) continue;
    if (!isAnyGroupTouched(row->guideGroup)) ShowGuide(row);
    return;
  }
}

void BeginnerGuidance::Dispose(bool isInGamePlay)
{
  UIModule::OnOpenEvent -= {this, &BeginnerGuidance::OnUIOpen};
  // If something fails here, the player must still be able to leave the town.
  Guard("the guidance", [&] {
    ForgetStep();
    if (isInGamePlay) return ShowMainUI();
    currentGuide = repeatStep = nullptr;
    CloseAnyPopUIIfPossible();
  });
}

// Stops waiting for the end of the current step and hides everything that points at it.
void BeginnerGuidance::ForgetStep()
{
  func_GUI = func_PopupFunctionalGUI = nullptr;
  waitOpenUIName.clear();
  waitOpenUICallback = {};
  isPointingTheWay_ = false;
  if (std::exchange(IsDialogOrPopupAnimDeferred, false)) UIBasePanel::OnOpenedForGuide = {};
  CleanTriggers();
  CleanMsgEvent();
  ResetAnimators();
  HideGuideUI();
}

void BeginnerGuidance::CleanGuide()
{
  IsBackTrack = false;
  ForgetStep();
  EndDrags();
  Input::multiTouch = true;
  CloseAnyPopUIIfPossible();
  if (Session::Available()) ShowMainUI();
  MapStatus::Instance()->isLocked = false;
}

void BeginnerGuidance::ResetAnimators()
{
  const auto rest = [](const auto& animator) {
    if (!animator || !animator->target) return;
    animator->ResetToInitialState();
    animator->target = {};
  };
  rest(ScalingAnimator);
  rest(AlphaAnimator);
}

// The next step

// These lessons are about the player's own town. When the player is in another one, the lessons begin after
// the return. Before the first of them the player learns to sell flowers, as that lesson wouldn't come again.
// Most lessons wait for a quiet moment: see `LessonOffers`.
BeginnerGuidance::Row BeginnerGuidance::TryAccordingToLevel()
{
  if (!Session::Available() || !IsFlowerSellRelatedGuideFinished()) return nullptr;
  for (const Row& row : configs) {
    const bool isNow = row->trigger == Trigger1 && row->triggerValue != -1 &&
                       row->triggerValue == UserDataManager::Instance()->UserLevel();
    if (!isNow || LessonOffers::IsOffered(row) || IsGroupKeyCompleted(row->guideGroup) ||
        !LeadsSomewhere(GroupOf(configs, row->guideGroup)))
      continue;
    ShowGuide(row);
    return row;
  }
  return nullptr;
}

bool BeginnerGuidance::IsTeaching() const
{
  if (!currentGuide) return false;
  const bool isLast = progress.guideGroup == currentGuide->guideGroup;
  return !isLast || progress.stepId < currentGuide->step || IsDialogOrPopupAnimDeferred ||
         UIModule::Instance()->IsOpen(WindowName::Guidance) ||
         (InstructorGuide && InstructorGuide->isSpeaking());
}

bool BeginnerGuidance::IsWidgetLost() const
{
  return GTip && GTip->isLost();
}

// A scene at its beginning, such as the first train, isn't played again.
void BeginnerGuidance::BeginLesson(int group)
{
  const Rows steps = FindStepsByGroup(group);
  const auto isPast = [this](const Row& row) {
    return row->guideType == static_cast<int>(GuideType::SpecialTreat) && IsCompleted(row);
  };
  const auto first = std::ranges::find_if_not(steps, isPast);
  if (first == steps.end()) return;
  currentGuide = nullptr;  // `ShowGuide` doesn't go back from a later lesson to an earlier one
  attachUIOpenEvent();
  ShowGuide(*first);
}

void BeginnerGuidance::EndLesson()
{
  if (!currentGuide) return;
  const int group = currentGuide->guideGroup;
  progress = {group, FindStepsByGroup(group).back()->step};
  ForgetStep();
  currentGuide = nullptr;
}

BeginnerGuidance::Row BeginnerGuidance::TakeATry(bool comeFromLevelup, const Delegate<void()>& done)
{
  CleanGuide();
  Row shown;
  if (isFinished()) {
    // the guide is finished
  } else if (comeFromLevelup) {
    shown = TryAccordingToLevel();
  } else if (progress.guideGroup == 0 && progress.stepId == 0) {
    ShowGuide(shown = configs.front());
  } else if (const Rows steps = FindStepsByGroup(progress.guideGroup); !steps.empty()) {
    const auto at = std::find_if(steps.begin(), steps.end(),
                                 [this](const Row& row) { return row->step == progress.stepId; });
    if (at == steps.end()) return nullptr;
    if (std::next(at) == steps.end()) {
      shown = GoOnAfter(steps);
    } else {
      ShowGuide(shown = *std::next(at));
    }
  }
  done();
  return shown;
}

// Starts the next group from the table. If there is none, the player's level tells which one comes.
BeginnerGuidance::Row BeginnerGuidance::GoOnAfter(const Rows& group)
{
  // The player looks at a window that June has explained. `LeadBack` goes on when the player has closed it.
  if (group.front()->trigger == Trigger4 && OpenPanelManager::Instance()->HasOpenWindow()) return nullptr;
  if (LessonOffers::IsOffered(group.front())) return nullptr;
  const int next = (*ConfigManagerExt::MaxBy(group, [](const Row& row) { return row->next; }))->next;
  if (next == -1) return TryAccordingToLevel();
  const Rows steps = FindStepsByGroup(next);
  if (steps.empty()) return nullptr;
  ShowGuide(steps.front());
  return steps.front();
}

void BeginnerGuidance::HandleLevelUp()
{
  if (isFinished()) return;
  if (UIModule::Instance()->IsOpen("GMUI")) UIModule::Instance()->CloseWindow("GMUI");
  if (LessonOffers::IsOffered(currentGuide)) return EndLesson();  // it may not be true any more
  // If June still waits with the last level's lesson, that comes first, as it wouldn't come again. The first
  // sale also goes on.
  const bool isInScene = currentGuide &&
                         currentGuide->guideType == static_cast<int>(GuideType::SpecialTreat) &&
                         !IsCompleted(currentGuide);
  if (IsDialogOrPopupAnimDeferred || isInScene) return;
  const Row shown = TakeATry(true);
  CleanTriggers(shown ? shown : TakeATry(false));  // without a new lesson the last one goes on
}

void BeginnerGuidance::PrevStep()
{
  const Row before = GetPrevStep(currentGuide);
  if (!before) return;
  progress = {before->guideGroup, before->step - 1};  // so that `LeadBack` doesn't take it for done
  ShowGuide(before);
}

void BeginnerGuidance::TellAndTry(const std::vector<int>& position)
{
  if (position.size() != 2) return TellAndTry();
  ResetGTip();
  TellServer(position[0], position[1]);
  TakeATry(false);
}

void BeginnerGuidance::TellAndTry()
{
  if (currentGuide) TellAndTry({currentGuide->guideGroup, currentGuide->step});
}

void BeginnerGuidance::GoBackTrack(const std::vector<int>& position)
{
  if (position.size() != 2) return;
  IsBackTrack = false;
  const auto at = std::find_if(table_.begin(), table_.end(), [&](const Row& row) {
    return row->guideGroup == position[0] && row->step == position[1];
  });
  if (at != table_.end() && !(*at)->additionalLogic.empty()) object()->Send((*at)->additionalLogic);
  if (IsBackTrack) {
    if (at != table_.end() && at != table_.begin()) ShowGuide(*std::prev(at));
  } else if (at != table_.end() && std::next(at) != table_.end() && (*std::next(at))->trigger != Trigger1) {
    TellAndTry(position);
  } else {
    TellServer(position[0], position[1]);
    CleanGuide();
  }
}

// If the player doesn't do the step after an animation for some time, the animation is shown once more. It
// doesn't interrupt a player who is doing something else or who has to save coins for it.
void BeginnerGuidance::SetRepeatStep(const Row& animation, float seconds)
{
  const auto repeat = [this, animation] {
    if (repeatStep != animation) return;
    const bool isNext = currentGuide && currentGuide->guideGroup == animation->guideGroup &&
                        currentGuide->step == animation->step + 1;
    if (!isNext) {
      repeatStep = nullptr;
    } else if (IsEnabled() && repeatStepCount == 0) {
      constexpr float later = 5;
      const bool isBusy = Clock::realTime - Input::lastTouch < later;
      if (isBusy || !PlayerActivity::IsFree(currentGuide->endUIPanel) ||
          !LessonOffers::IsPossible(*currentGuide))
        return SetRepeatStep(animation, later);
      repeatStepCount++;
      OpenGuidance(animation, static_cast<GuideType>(animation->guideType), true);
    }
  };
  Defer::Seconds(seconds, {TownStay::Now(), repeat});
}

// Windows

void BeginnerGuidance::attachUIOpenEvent()
{
  UIModule::OnOpenEvent.AddOnce({this, &BeginnerGuidance::OnUIOpen});
  UIModule::OnCloseEvent.AddOnce({this, &BeginnerGuidance::OnUIClose});
}

void BeginnerGuidance::OnUIOpen(KelEngine::UI::UIController* window)
{
  const std::string name = window->UIName;
  TriggerUIEvent(name, GuideUIEventType::Open);
  if (!Session::Available()) return;
  LessonOffers::LeaveOutLessonsAbout("$UI." + name + ".Open");
  RunAwaited();
  // Clear each hook before it runs, as it must run only once, for the next window that opens.
  bool isMain = false;
  if (const Hook hook = std::exchange(func_GUI, {})) isMain = hook(name);
  if (const Hook hook = std::exchange(func_PopupFunctionalGUI, {})) isMain = hook(name);
  // After a change of the language this is a new window, and the widget of the step was in the old one. So
  // show the step again.
  if (currentGuide && currentGuide->endUIPanel == name && GTip && GTip->isLost())
    ShowGuide(Row(currentGuide));
  const bool isGuidanceThere = UIModule::Instance()->IsOpen(WindowName::Guidance) ||
                               UIModule::Instance()->IsLoad(WindowName::Guidance);
  if (!isMain && name == WindowName::GameMainUI && !isGuidanceThere && !LessonOffers::IsOffered(currentGuide))
    TakeATry(false);
  judgeFirstOpen(name);
}

void BeginnerGuidance::RunAwaited()
{
  if (waitOpenUIName.empty() || !UIModule::Instance()->IsOpen(waitOpenUIName)) return;
  waitOpenUIName.clear();
  std::exchange(waitOpenUICallback, {})();
}

// Some windows are explained when they are opened for the first time, or later from a certain level on. But
// first the player does what another lesson shows there.
void BeginnerGuidance::judgeFirstOpen(const std::string& window)
{
  const auto isBusyWith = [&](int group) {
    return currentGuide && currentGuide->endUIPanel == window && currentGuide->guideGroup != group &&
           !IsCompleted(currentGuide);
  };
  for (const Row& row : configs) {
    if (row->trigger != Trigger4 || row->endUIPanel.empty() || row->endUIPanel != window) continue;
    if (UserDataManager::Instance()->UserLevel() < row->triggerValue) continue;
    if (!isAnyGroupTouched(row->guideGroup) && !isBusyWith(row->guideGroup)) ShowGuide(row);
    return;
  }
}

void BeginnerGuidance::OnUIClose(KelEngine::UI::UIController* window)
{
  TriggerUIEvent(window->UIName, GuideUIEventType::Close);
}

bool BeginnerGuidance::CheckUI()
{
  return !UIModule::Instance()->IsOpen(WindowName::SLoginPanel()) &&
         !PopupProxy::Instance()->IsWaitingOrShown(WindowName::UserLevelUpRewardUI);
}

bool BeginnerGuidance::IsEnabled()
{
  return Session::Available() && CheckUI();
}
