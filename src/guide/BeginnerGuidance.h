#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "config/GuideProgress.h"
#include "config/data/npcs.h"
#include "core/SingleInstance.h"
#include "items/GuideAnswers.h"
#include "platform/base/Enum.h"

class GuidanceTip;
class GuideTrigger;
class IceNGUIAlphaAnimator;
class IceScalingAnimator;
class InstructorGuidance;
class ThingOnMap;
struct GuideEventData;
namespace KelEngine {
class KStaticAssetLoader;
}
namespace KelEngine::UI {
class UIController;
}

// How a step is shown, as the table tells it.
ENUM(GuideType, Dialog = 1, Instructor = 2, GUI = 3, PopupAnim = 4, GUIAndInstructor = 5,
     PopupFunctionalGUI = 6, Narrate = 7, AttachEventOntoCar = 8, AttachThingEvent = 9, SpecialTreat = 11)

// The guided beginning: it leads new players through groups of small steps, the rows of
// `Vd_game_guideConfig`. A step shows June, a window or a thing, and ends when the player has done it. What
// is done the server keeps, so the way goes on there at the next login. Features below ask it how far the
// player is, and tell it what only they see, by `GuideAnswers`.
class BeginnerGuidance : public SingleInstance<BeginnerGuidance> {
  REFLECTED
 public:
  // A step. Scripts that fill in a place change a copy.
  using Row = std::shared_ptr<Vd_game_guideConfig>;
  using Rows = std::vector<Row>;
  enum Trigger { Trigger1 = 1, Trigger2, Trigger3, Trigger4 };  // what begins a group

  Ref<IceScalingAnimator> ScalingAnimator;  // these two mark what to tap
  Ref<IceNGUIAlphaAnimator> AlphaAnimator;

  // --- how far the player is

  void InitData(const std::string& info);  // what the server keeps
  int GuideGroup() const { return progress.guideGroup; }
  int StepId() const { return progress.stepId; }
  static bool IsEnable();  // for this account on this device
  void SetIsEnable(bool isOn);
  bool IsCompleted(int group, int step) const;
  bool isSpecifiedGuideFinished(int group, int step) const { return IsCompleted(group, step); }
  int FindKeyStepIndex(int group) const;  // once it is done, its group counts as done
  bool IsGroupKeyCompleted(int group) const { return IsCompleted(group, FindKeyStepIndex(group)); }
  bool isAnyGroupTouched(int group) const;
  bool isGuildFinished() const;
  bool isFinished() const;
  bool isVisitGuidaFinished() const;
  Rows FindStepsByGroup(int group) const;
  Row NextStepOf(const Row& guide) const;  // in its group; none after the last
  Row PrevStepOf(const Row& guide) const;
  static std::string GuideToString(const Row& guide);
  void TellServer(int group, int step);  // it is done

  // --- the way from step to step

  void Init();  // the town stands
  void Dispose(bool isInGamePlay);
  void CleanGuide();
  Row TakeATry(bool comeFromLevelup, const Delegate<void()>& done = {});
  void HandleLevelUp();
  void ShowGuide(const Row& coming);
  void NextStep() { TellAndTry(); }
  void PrevStep();
  void TellAndTry(const std::vector<int>& position);
  void TellAndTry();
  void GoBackTrack(const std::vector<int>& position);
  const Row& CurrentGuide() const { return currentGuide; }
  // A step waits until the player presses a button of this name in a window; it may be done without that.
  static bool IsWaitingFor(const std::string& window, const std::string& button);
  static bool IsEnabled();  // a step can be shown just now
  static bool CheckUI();
  bool LeadBack();  // to what the step is about; false when the player hasn't lost it

  // --- what is shown

  void ShowGTip(const Row& guide, const Ref<Object>& target);
  void ResetGTip();
  void HideGuideUI();
  static void ShowMainUI();
  static void HideMainUI();
  static void CloseAnyPopUIIfPossible();
  void RefreshStickyArrow();
  static bool IsEnabledMapControl();  // the map takes touches
  static void SetIsEnabledMapControl(bool isOn);
  static void ShowUIBefore() { SetIsEnabledMapControl(false); }
  static void SetDisableMapDrag(float timeout);
  static void SetDisableMapContrl(float timeout);  // taps on the map close no window

  // --- what ends a step

  void attachEventDelegate(const Ref<Object>& uiRoot, const Row& guide);
  void attachEventDelegate(const Row& guide, const Ref<Object>& thing, const std::string& eventName,
                           const std::string& methodName);
  // `target` hears of the thing, by a method of that name; unless somebody hears of it already.
  void attachTo(const Row& guide, const Ref<Object>& thing, const Ref<Component>& target,
                const std::string& methodName);
  void RecordTrigger(const Ref<GuideTrigger>& trigger, const Row& guide);
  void DestroyTrigger(const Ref<GuideTrigger>& trigger);      // and all of its step
  static std::shared_ptr<ThingOnMap> FindThingOnMap(int id);  // of beds an empty one
  static Ref<Object> FindBuilding(int id);
  static void TriggerUIEvent(const std::string& uiName, GuideUIEventType eventType);
  // A tool that is put away without having been dragged takes its step back.
  static void HelpToDoBackTrack(const Ref<Object>& item, bool (*isDragged)(const Object& drags));

  // --- for other features

  static inline int SellFlowerDefindId = 0;        // what the player has put on a stand last
  static bool DisablePlantBehaviour();             // beds keep still for a lesson
  static bool IsCarRelatedGuideFinished();         // until then there is no truck
  static bool IsFlowerSellRelatedGuideFinished();  // until then no other customers come
  bool IsBackTrack = false;                        // the step before is shown again

 private:
  struct Ambush {
    Row guide;
    std::vector<Ref<GuideTrigger>> triggers;
  };
  using Hook = std::function<bool(const std::string& window)>;

  void ReadTable();
  static Rows GroupOf(const Rows& rows, int group);  // in the order of the rows
  void mark(int group, int step) const;
  bool addFootPrintWhenFinishOneStep(const GuideProgress& position);

  Row TryAccordingToLevel();
  void levelMeetOrForceByTheEndOfLast(const Rows& group);
  Row GoOnAfter(const Rows& group);
  void handleEnterVisit();
  void attachUIOpenEvent();
  void OnUIOpen(KelEngine::UI::UIController* window);
  void OnUIClose(KelEngine::UI::UIController* window);
  void judgeFirstOpen(const std::string& window);
  void RunAwaited();
  void SetRepeatStep(const Row& animation);
  void ForgetStep();
  void ResetAnimators();

  bool IsShown(const Row& guide) const;
  void Present(const Row& guide);
  void RunScript(const Row& guide);
  static void OpenGuidance(const Row& guide, GuideType type, bool needsMask);
  void WaitForWindow(const Row& guide);
  void loadInstructorRelated(const Row& guide, const Ref<Object>& about, const Delegate<void()>& addi);
  Routine guiAndInstructor(Row guide);
  void popupFunctionalGUI(const Row& guide);
  void attachThingEvents(const Row& guide);
  static bool Simulate(const std::string& path, const std::string& event, bool selects);

  void attachEventOntoCar(const Row& guide);
  void BindMsgEvent(const std::string& eventFullName);
  void OnMsgEvent(const std::string& eventType, const Args& args);
  bool Matches(const std::string& entry, const std::string& eventType, const Args& args, bool& isNext);
  void CleanMsgEvent();
  void CleanTriggers(const Row& before = {});  // without one all

  // Named by the table, at the end of a message event
  bool Goto(const std::shared_ptr<GuideEventData>& data);
  bool HasFlower() const;
  bool NotFlower() const { return !HasFlower(); }
  bool HasEmptyField() const;
  bool NotEmptyField() const { return !HasEmptyField(); }

  // Named by the table, run as a step begins
  void attachTriggersOnAllFlowers(const Row& guide);
  void attachTriggersOnFieldsWithoutFlowers(const Row& guide);
  void doesGatherNeedBackTrack();
  void deferredDialogOrPopupAnim(const Row& guide);
  void accelarateUnmature(const Row& guide);
  void closeBuildingWorkmenIfPossible(const Row& guide);
  void ifThereIsNoBlankFieldJumpTo7_1(const Row& guide);
  void followFakeNPCUntilPurchased(const Row& guide);
  void playCarEntranceAnimation(const Row& guide);
  void attachTriggersOnCar(const Row& guide);
  void playTrainEntranceAnimation(const Row& guide);
  void findFirstEmptyTrainOrderSlot(const Row& guide);
  void updateChildFindingWithRobotName(const Row& guide);
  Routine PointAtRobot(Row guide);
  void ifThereIsHoneyCombSkipGroup10(const Row& guide);
  void ifThereIsNoFlowerStandSkipGroup12(const Row& guide);
  void thingFactoryUILocateTo(const Row& guide);
  void waitTradingShopUIOpenedAndIfNoEmptySlotJumpTo11_10(const Row& guide);
  void ifAdIsDownJumpTo11_9(const Row& guide);
  void OnPositionChanged() {}

  using Things = std::vector<std::shared_ptr<ThingOnMap>>;
  void AttachTriggersOnAll(const Row& guide, Things (*find)());
  void End(const Row& guide);
  void Jump(const Row& guide, const char* setting, bool triesOn);
  static bool IsGuideFinished(const std::string& setting);

  Rows table, configs;  // as they stand there, and in order
  std::vector<GuideProgress> history;
  GuideProgress progress;

  Row currentGuide, repeatStep;
  int repeatStepCount = 0;
  std::string waitOpenUIName;
  Delegate<void()> waitOpenUICallback;
  Hook func_GUI, func_PopupFunctionalGUI;
  bool IsDialogOrPopupAnimDeferred = false;

  std::shared_ptr<KelEngine::KStaticAssetLoader> instructorLoader, tipLoader;
  bool isLoadingInstructor = false;
  Ref<InstructorGuidance> InstructorGuide;
  std::function<void()> showInstructor;  // the latest step that waits for him
  Ref<GuidanceTip> GTip;
  std::vector<Ambush> ambushTriggers;
  std::vector<std::string> dicBindEvent;  // as they stand in the table
};
