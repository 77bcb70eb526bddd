#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "config/GuideProgress.h"
#include "config/data/npcs.h"
#include "core/basics/SingleInstance.h"
#include "items/town/GuideAnswers.h"
#include "net/records/profile.h"
#include "platform/base/Enum.h"

class GuidanceTip;
class GuideTrigger;
class IceNGUIAlphaAnimator;
class IceScalingAnimator;
class InstructorGuidance;
class ThingCtrller;
class ThingOnMap;
struct GuideEventData;
namespace KelEngine {
class KStaticAssetLoader;
}
namespace KelEngine::UI {
class UIController;
}

// How a step is shown. The numbers are those of the table.
ENUM(GuideType, Dialog = 1, Instructor = 2, GUI = 3, PopupAnim = 4, GUIAndInstructor = 5,
     PopupFunctionalGUI = 6, Narrate = 7, AttachEventOntoCar = 8, AttachThingEvent = 9, SpecialTreat = 11)

// The beginner's guide. It leads new players through groups of small steps, which are the rows of
// `Vd_game_guideConfig`. A step shows June, the guide's character, or a window or a thing, and ends when the
// player has done it. The server keeps the finished steps, so the guide goes on there at the next login.
// Features in lower folders use `GuideAnswers` to ask for the progress and to report what the player did.
class BeginnerGuidance : public SingleInstance<BeginnerGuidance> {
  REFLECTED
 public:
  // One step, as a row of the table. Scripts that change a row make a copy first.
  using Row = std::shared_ptr<Vd_game_guideConfig>;
  using Rows = std::vector<Row>;
  enum Trigger { Trigger1 = 1, Trigger2, Trigger3, Trigger4 };  // what starts a group

  Ref<IceScalingAnimator> ScalingAnimator;  // these two animate the mark on the thing to tap
  Ref<IceNGUIAlphaAnimator> AlphaAnimator;

  // --- progress

  // `info` has the finished steps, as the server keeps them; none for a new player.
  void InitData(const std::shared_ptr<Vo::ModuleProfileInfo>& info);
  std::vector<GuideProgress> stringArryToListGuideProgress(const std::vector<std::string>& ary) const;
  int GuideGroup() const { return progress.guideGroup; }
  int StepId() const { return progress.stepId; }
  static bool IsEnable();  // for this player on this device
  void SetIsEnable(bool isOn);
  bool IsCompleted(int group, int step) const;
  bool IsCompleted(const Row& guide) const { return guide && IsCompleted(guide->guideGroup, guide->step); }
  bool isSpecifiedGuideFinished(int group, int step) const { return IsCompleted(group, step); }
  int FindKeyStepIndex(int group) const;  // when this step is done, the whole group counts as done
  bool IsGroupKeyCompleted(int group) const { return IsCompleted(group, FindKeyStepIndex(group)); }
  bool isAnyGroupTouched(int group) const;
  bool isGuildFinished() const;
  bool isFinished() const;
  bool isVisitGuidaFinished() const;
  Rows FindStepsByGroup(int group) const;
  Row GetNextStep(const Row& guide) const;  // in the same group; none after the last step
  bool HasNextStep(const Row& guide) const { return GetNextStep(guide) != nullptr; }  // only for scripts
  Row GetPrevStep(const Row& guide) const;
  static std::string GuideToString(const Row& guide);
  void TellServer(int group, int step);  // reports a finished step

  // --- going from step to step

  void Init();  // call it when the town is loaded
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
  // Whether the current step waits for this button of a window. The player may also do the task in another
  // way.
  static bool IsWaitingFor(const std::string& window, const std::string& button);
  static bool IsEnabled();  // whether a step can be shown now
  static bool CheckUI();
  bool LeadBack();  // shows the player again what to do; false when that isn't needed
  // Whether the player has enough flowers for any letter or product, if the step asks for one in its window.
  static bool HasMaterials(const Row& guide);
  // The tab of the build shop with the thing of the step, if the player looks at another tab.
  Ref<Object> OtherTab() const;

  // --- single lessons, which are the groups of steps

  const Rows& Steps() const { return configs; }
  bool IsTeaching() const;    // whether a step is shown that isn't done
  bool IsWidgetLost() const;  // of this step, as its window is closed
  void BeginLesson(int group);
  void EndLesson();          // for now; the next try doesn't go on with it
  void LeaveOut(int group);  // the player knows it

  // --- what is shown

  void ShowGTip(const Row& guide, const Ref<Object>& target);
  void ResetGTip();
  void HideGuideUI();
  static void ShowMainUI();
  static void HideMainUI();
  static void CloseAnyPopUIIfPossible();
  void RefreshStickyArrow();
  static bool IsEnabledMapControl();  // whether the map reacts to touches
  static void SetIsEnabledMapControl(bool isOn);
  static void ShowUIBefore() { SetIsEnabledMapControl(false); }
  static void SetDisableMapDrag(float timeout);
  static Ref<Object> UIRoot();                     // only for scripts
  static void SetDisableMapContrl(float timeout);  // for this time, taps on the map don't close windows

  // --- what ends a step

  void attachEventDelegate(const Ref<Object>& uiRoot, const Row& guide);
  void attachEventDelegate(const Row& guide, const Ref<Object>& thing, const std::string& eventName,
                           const std::string& methodName);
  // When the event of the row happens on `thing`, this calls the method of `target` with that name. It does
  // nothing if the thing has a trigger already.
  void attachTo(const Row& guide, const Ref<Object>& thing, const Ref<Component>& target,
                const std::string& methodName);
  void RecordTrigger(const Ref<GuideTrigger>& trigger, const Row& guide);
  void DestroyTrigger(const Ref<GuideTrigger>& trigger);      // and all others of its step
  static std::shared_ptr<ThingOnMap> FindThingOnMap(int id);  // for beds it finds an empty one
  static Ref<Object> FindBuilding(int id);
  static Ref<ThingCtrller> FindThingCtrller(int id);  // only for scripts
  static void TriggerUIEvent(const std::string& uiName, GuideUIEventType eventType, const Args& args = {});
  bool IsMsgEventName(const std::string& eventName) const;  // an event of the game, not of one object
  // Goes back one step if the player closes a tool without having dragged it.
  static void HelpToDoBackTrack(const Ref<Object>& item, bool (*isDragged)(const Object& drags));

  // --- for other features

  static inline int SellFlowerDefindId = 0;        // the flower that the player has put on a stand last
  static bool DisablePlantBehaviour();             // true while beds must not react, because of a lesson
  static Ref<Object> WantedCrop();                 // the ripe crop that June asks to tap, if any
  static bool IsCarRelatedGuideFinished();         // the truck appears after that
  static bool IsFlowerSellRelatedGuideFinished();  // other customers come after that
  bool HasFreeBed() const;                         // without a crop, or with a ripe one
  bool IsBackTrack = false;                        // true while the step before is shown again

 private:
  struct StepTriggers {
    Row guide;
    std::vector<Ref<GuideTrigger>> triggers;
  };
  using Hook = std::function<bool(const std::string& window)>;
  static inline float repeatStepTimeout = 45;

  void ReadTable();
  static Rows GroupOf(const Rows& rows, int group);  // in the order of the table
  void Remember(const GuideProgress& position);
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
  void SetRepeatStep(const Row& animation, float seconds = repeatStepTimeout);
  void ForgetStep();
  void ResetAnimators();

  bool IsShown(const Row& guide) const;
  void Present(const Row& guide);
  void RunScript(const Row& guide);
  static void OpenGuidance(const Row& guide, GuideType type, bool needsMask);
  Routine NarrateWhenSeen(Row guide);
  void WaitForWindow(const Row& guide);
  void loadInstructorRelated(const Row& guide, const Ref<Object>& about, const Delegate<void()>& addi);
  Routine guiAndInstructor(Row guide, Delegate<void()> addi);
  Routine PointTheWay(Row guide);
  void popupFunctionalGUI(const Row& guide, const Delegate<void()>& additional);
  void attachThingEvents(const Row& guide);
  static bool Simulate(const std::string& path, const std::string& event, bool selects);

  void attachEventOntoCar(const Row& guide, const Delegate<void()>& additional);
  void BindMsgEvent(const std::string& eventFullName);
  void OnMsgEvent(const std::string& eventType, const Args& args);
  bool Matches(const std::string& entry, const std::string& eventType, const Args& args, bool& isNext);
  void CleanMsgEvent();
  void CleanTriggers(const Row& before = {});  // without `before` it removes all triggers

  // Called by the table, at the end of an event's entry
  bool Goto(const std::shared_ptr<GuideEventData>& data);
  bool HasFlower() const;
  bool NotFlower() const { return !HasFlower(); }
  bool HasEmptyField() const;
  bool NotEmptyField() const { return !HasEmptyField(); }

  // Called by the table when a step begins
  void attachTriggersOnAllFlowers(const Row& guide);
  void attachTriggersOnFieldsWithoutFlowers(const Row& guide);
  void doesGatherNeedBackTrack();
  void doesSowingNeedBackTrack();
  void deferredDialogOrPopupAnim(const Row& guide);
  Routine TalkWhenFree(Row guide, bool isNew = false);
  void accelarateUnmature(const Row& guide);
  void closeBuildingWorkmenIfPossible(const Row& guide);
  void ifTraysAreFullGoOn(const Row& guide);
  Routine WatchTrays(Row guide);
  void ifStandIsSellingGoOn(const Row& guide);
  void ifWorkshopIsUsedGoOn(const Row& guide);
  void ifHouseIsThereGoOn(const Row& guide);
  void sayWhenHouseIsBuilt(const Row& guide);
  Routine WatchHouse(Row guide);
  void ifThereIsNoBlankFieldJumpTo7_1(const Row& guide);
  void followFakeNPCUntilPurchased(const Row& guide);
  void ifLetterIsSentGoOn(const Row& guide);
  void playCarEntranceAnimation(const Row& guide);
  void attachTriggersOnCar(const Row& guide);
  Routine WatchTruck(Row guide);
  void ifPayIsTakenGoOn(const Row& guide);
  void playTrainEntranceAnimation(const Row& guide);
  void findFirstEmptyTrainOrderSlot(const Row& guide);
  void updateChildFindingWithRobotName(const Row& guide);
  Routine PointAtRobot(Row guide);
  void ifThereIsHoneyCombSkipGroup10(const Row& guide);
  void ifThereIsNoFlowerStandSkipGroup12(const Row& guide);
  void thingFactoryUILocateTo(const Row& guide);
  void deferredAndLocating(int defId);
  void ifMarketIsUsedSkipGroup11(const Row& guide);
  void waitTradingShopUIOpenedAndIfNoEmptySlotJumpTo11_10(const Row& guide);
  void ifAdIsDownJumpTo11_9(const Row& guide);
  void OnPositionChanged() {}

  using Things = std::vector<std::shared_ptr<ThingOnMap>>;
  void AttachTriggersOnAll(const Row& guide, Things (*find)());
  void End(const Row& guide);
  void GoOnFrom(int group, int step);
  void Jump(const Row& guide, const char* setting);
  void SkipLesson(const Row& guide);
  void PointAtShelf(const Row& guide);
  static bool IsGuideFinished(const std::string& setting);

  Rows table_, configs;  // in the order of the table, and sorted by group and step
  std::vector<GuideProgress> history;
  GuideProgress progress;

  Row currentGuide, repeatStep;
  int repeatStepCount = 0;
  std::string waitOpenUIName;
  Delegate<void()> waitOpenUICallback;
  Hook func_GUI, func_PopupFunctionalGUI;
  bool IsDialogOrPopupAnimDeferred = false;
  bool isPointingTheWay_ = false;
  int openedFor_ = 0;  // the step for which June has opened the build shop

  std::shared_ptr<KelEngine::KStaticAssetLoader> instructorLoader_, tipLoader_;
  bool isLoadingInstructor = false;
  Ref<InstructorGuidance> InstructorGuide;
  std::function<void()> showInstructor_;  // shows the newest step when June is loaded
  Ref<GuidanceTip> GTip;
  std::vector<StepTriggers> ambushTriggers;
  std::vector<std::string> dicBindEvent;  // the entries of the table for the current step
};
