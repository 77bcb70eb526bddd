// Shows the steps of the beginner's guide, in each way that the table knows.

#include "catalogue/ThingFactoryUI.h"
#include "catalogue/UnpaidThing.h"
#include "config/AppConst.h"
#include "config/VadiriZuz.h"
#include "config/data/npcs.h"
#include "core/news/Session.h"
#include "core/time/Defer.h"
#include "core/time/TownStay.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guide/BeginnerGuidance.h"
#include "guide/GuidanceTip.h"
#include "guide/GuideTrigger.h"
#include "guide/InstructorGuidance.h"
#include "guide/LessonOffers.h"
#include "items/town/BuildingProxy.h"
#include "map/ground/MapStatus.h"
#include "map/ground/PlayerActivity.h"
#include "platform/assets/Template.h"
#include "platform/base/Text.h"
#include "platform/input/Input.h"
#include "platform/input/TouchCamera.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Ui.h"

using KelEngine::KStaticAssetLoader;
using KelEngine::UI::UIModule;

namespace {

bool IsOpen(const std::string& window)
{
  return !window.empty() && UIModule::Instance()->IsOpen(window);
}

bool IsCovered(const std::string& window)
{
  return OpenPanelManager::Instance()->IsCovered(window);
}

void CloseIfOpen(const std::string& window)
{
  if (IsOpen(window)) UIModule::Instance()->CloseWindow(window);
}

// Whether the player cut the ribbon, for which this step waits, just before leaving the game.
bool IsBehind(const Vd_game_guideConfig& guide)
{
  const auto building = BuildingProxy::Instance()->GetBuildingByBuildingDefId(guide.parentLevel);
  return guide.relayOnBuildingBehaviour == "OnWaitThing" && building && building->building->cutRibbon;
}

// Calls `place` with the layout, or with none when it can't be loaded.
void LoadPart(const std::string& layout, std::shared_ptr<KStaticAssetLoader>& loader,
              const std::function<void(const Template*)>& place)
{
  if (const auto before = std::exchange(loader, nullptr)) before->Release();
  const auto hand = [place](bool isOk, const AssetPtr& asset) {
    const auto found = isOk ? std::dynamic_pointer_cast<Template>(asset) : nullptr;
    place(found.get());
  };
  loader = KStaticAssetLoader::Load(layout + Kel::AppConst::ExtName, {TownStay::Now(), hand},
                                    KelEngine::LoaderMode::Async);
}

}  // namespace

void BeginnerGuidance::ShowGuide(const Row& coming)
{
  const Row before = currentGuide;
  CleanGuide();
  if (!coming || !IsEnable() || !CheckUI()) return;
  const int group = coming->guideGroup;
  // The other lessons are about the player's own town.
  if (!Session::Available() && group != VadiriZuz::ConstValue("VisitGuidanceGroupID")) return;
  if (before && group < before->guideGroup && IsCompleted(group, 1)) return;
  if (coming->step == 1 && IsGroupKeyCompleted(group)) return;
  currentGuide = coming;
  Present(coming);
  if (!IsShown(coming)) return;  // a script has already started another step
  for (const std::string& entry : Text::Split(currentGuide->endBehaviour, "|")) BindMsgEvent(entry);
  RunAwaited();
  if (!before || before->guideType != static_cast<int>(GuideType::PopupAnim)) return;
  if (repeatStep != before) {
    repeatStep = before;
    repeatStepCount = 0;
  }
  SetRepeatStep(before);
}

bool BeginnerGuidance::IsShown(const Row& guide) const
{
  return guide && currentGuide && currentGuide->indexId == guide->indexId;
}

void BeginnerGuidance::RunScript(const Row& guide)
{
  if (guide->additionalLogic.empty() || guide->endBehaviour == GuideTrigger::backTrack) return;
  object()->Send(guide->additionalLogic, guide);
}

void BeginnerGuidance::Present(const Row& guide)
{
  const auto type = static_cast<GuideType>(guide->guideType);
  const Delegate<void()> script(this, [this, guide] { RunScript(guide); });
  switch (type) {
    case GuideType::Dialog:
    case GuideType::PopupAnim:
      if (guide->trigger == Trigger1 && !LessonOffers::Instance()->HasTime()) {  // June comes by herself
        IsDialogOrPopupAnimDeferred = true;
        StartRoutine(TalkWhenFree(guide, true));
        break;
      }
      script();
      if (IsShown(guide) && !IsDialogOrPopupAnimDeferred) OpenGuidance(guide, type, false);
      break;
    case GuideType::Instructor:
      if (IsBehind(*guide)) return End(guide);
      ShowMainUI();
      CloseIfOpen(guide->endUIPanel);
      loadInstructorRelated(guide, {}, script);
      break;
    case GuideType::GUI:
      script();
      if (IsShown(guide)) WaitForWindow(guide);
      break;
    case GuideType::GUIAndInstructor:
      StartRoutine(guiAndInstructor(guide, script));
      break;
    case GuideType::PopupFunctionalGUI:
      popupFunctionalGUI(guide, script);
      break;
    case GuideType::Narrate:
      script();
      if (guide->endUIPanel.empty() || !IsShown(guide)) break;
      waitOpenUIName = guide->endUIPanel;
      waitOpenUICallback = {this, [this, guide] { StartRoutine(NarrateWhenSeen(guide)); }};
      break;
    case GuideType::AttachEventOntoCar:
      CloseIfOpen(guide->endUIPanel);
      attachEventOntoCar(guide, script);
      break;
    case GuideType::AttachThingEvent:
      attachThingEvents(guide);
      break;
    case GuideType::SpecialTreat:
      Defer::Frames(1, {TownStay::Now(), [this, guide] {
                          if (IsShown(guide)) attachEventDelegate(Ui::root(), currentGuide);
                        }});
      script();
      break;
  }
}

void BeginnerGuidance::OpenGuidance(const Row& guide, GuideType type, bool needsMask)
{
  UIModule::Instance()
      ->GetWindow(WindowName::Guidance)
      ->SetPanelMode(PanelMode::Cover, needsMask, true)
      ->Open({type, guide});
}

// Waits until the player has closed what lies over the window, for example a list of what is missing. The
// player may have changed their mind there, so the step before is shown again. If it is done, it ends by
// itself.
Routine BeginnerGuidance::NarrateWhenSeen(Row guide)
{
  constexpr float pause = 0.5f;
  const Ref<TownStay> stay = TownStay::Now();
  co_await EndOfFrame();
  const bool wasCovered = IsCovered(guide->endUIPanel);
  do {
    while (stay && IsCovered(guide->endUIPanel)) co_await EndOfFrame();
    co_await Seconds(pause);
  } while (stay && IsCovered(guide->endUIPanel));  // one question can follow another
  if (!stay || !IsShown(guide)) co_return;
  if (wasCovered) co_return PrevStep();
  IsOpen(guide->endUIPanel) ? OpenGuidance(guide, GuideType::Narrate, false) : End(guide);
}

void BeginnerGuidance::WaitForWindow(const Row& guide)
{
  const Hook hook = [this, guide](const std::string& window) {
    if (window == guide->endUIPanel && Ui::root()) attachEventDelegate(Ui::root(), currentGuide);
    return window == WindowName::GameMainUI;
  };
  if (IsOpen(guide->endUIPanel)) {
    hook(guide->endUIPanel);
  } else {
    func_GUI = hook;
  }
}

// An event "OnSelect#true" is sent with the flag true. Returns whether the widget exists.
bool BeginnerGuidance::Simulate(const std::string& path, const std::string& event, bool selects)
{
  const auto widget = Ui::root() ? Ui::root()->Find(path) : Ref<Object>();
  if (!widget) return false;
  const auto parts = Text::Split(event, "#");
  if (parts.size() < 2) {
    widget->Send(event);
    return true;
  }
  const bool isTrue = Text::EqualsIgnoringCase(parts[1], "true");
  if (!isTrue && !Text::EqualsIgnoringCase(parts[1], "false")) return false;
  widget->Send(parts[0], isTrue);
  if (selects && event.starts_with("OnSelect")) Ui::Select(widget);
  return true;
}

Routine BeginnerGuidance::guiAndInstructor(Row guide, Delegate<void()> addi)
{
  constexpr float pause = 0.5f;
  const Ref<TownStay> stay = TownStay::Now();
  addi();
  // The last lesson may have ended in another window, and the player still looks at what it has shown.
  while (stay && IsShown(guide) && !IsOpen(guide->endUIPanel) && !PlayerActivity::IsFree())
    co_await Seconds(pause);
  if (!stay || !IsShown(guide)) co_return;
  if (!IsOpen(guide->endUIPanel))
    UIModule::Instance()->GetWindow(guide->endUIPanel)->SetPanelMode(PanelMode::PopUp, true, true)->Open();
  while (stay && !IsOpen(guide->endUIPanel)) co_await EndOfFrame();
  const auto& events = guide->endSimulations;
  for (size_t i = 0; stay && i + 1 < events.size(); i += 2) {
    if (Simulate(events[i], events[i + 1], false)) co_await EndOfFrame();
  }
  if (!stay || !IsShown(guide)) co_return;
  attachEventDelegate(Ui::root(), guide);
  ShowMainUI();
  // Steps without a text for the map show their text in the window.
  if (!guide->guideDialogue.empty()) loadInstructorRelated(guide, {}, {});
}

void BeginnerGuidance::popupFunctionalGUI(const Row& guide, const Delegate<void()>& additional)
{
  const bool isForShop = guide->endUIPanel == WindowName::ThingFactoryUI;
  const bool wasOpened = isForShop && std::exchange(openedFor_, guide->indexId) == guide->indexId;
  // The player has closed it, or may be going to do something else.
  if (!IsOpen(guide->endUIPanel) && (wasOpened || LessonOffers::IsOffered(guide))) {
    isPointingTheWay_ = true;
    additional();
    if (IsShown(guide)) StartRoutine(PointTheWay(guide));
    return;
  }
  const Hook hook = [this, guide](const std::string& window) {
    if (window == guide->endUIPanel && Ui::root()) {
      const auto& events = guide->endSimulations;
      for (size_t i = 0; i + 1 < events.size(); i += 2) Simulate(events[i], events[i + 1], true);
      attachEventDelegate(Ui::root(), guide);
    }
    return window == WindowName::GameMainUI;
  };
  SetDisableMapContrl(0.5f);  // the tap that started this step must not close the window
  if (IsOpen(guide->endUIPanel)) {
    hook(guide->endUIPanel);
  } else {
    func_PopupFunctionalGUI = hook;
    UIModule::Instance()
        ->GetWindow(guide->endUIPanel)
        ->SetPanelMode(PanelMode::PopUp, true, true)
        ->SetIsBackgroundClickToClose(false)
        ->Open();
  }
  additional();
}

void BeginnerGuidance::attachThingEvents(const Row& guide)
{
  const Ref<Object> thing = FindBuilding(guide->parentLevel);
  if (!thing) return;
  for (const std::string& entry : Text::Split(guide->endBehaviour, "|")) {
    const auto parts = Text::Split(entry, "#");
    if (!IsMsgEventName(entry) && parts.size() > 1) attachEventDelegate(guide, thing, parts[0], parts[1]);
  }
}

// Shows the step again, which also opens its window. If the window opens only after a tap on a thing, the
// step with that tap is shown. June may have been interrupted by a new level.
bool BeginnerGuidance::LeadBack()
{
  if (!currentGuide || !IsEnabled()) return false;
  if (LessonOffers::IsOffered(currentGuide) && !OtherTab()) return false;
  if (InstructorGuide && InstructorGuide->isSpeaking()) return InstructorGuide->LeadBack();
  if (currentGuide->trigger == Trigger4) {
    // The player has closed the window that was explained. Go on with the lesson that this has interrupted.
    LeaveOut(currentGuide->guideGroup);
    currentGuide = nullptr;
    return TakeATry(false) != nullptr;
  }
  Row guide = currentGuide;
  const bool isDone =
      IsCompleted(guide) && progress.guideGroup == guide->guideGroup && progress.stepId == guide->step;
  if (isDone || (IsOpen(guide->endUIPanel) && !OtherTab())) return false;
  switch (static_cast<GuideType>(guide->guideType)) {
    case GuideType::SpecialTreat:
      if (guide->endUIPanel.empty()) return false;
      [[fallthrough]];
    case GuideType::GUI:
    case GuideType::Narrate:
      while (guide && guide->relayOnBuildingBehaviour != "OnClickThing") guide = GetPrevStep(guide);
      break;
    case GuideType::Instructor:
    case GuideType::AttachEventOntoCar:
    case GuideType::GUIAndInstructor:
      break;
    case GuideType::PopupFunctionalGUI:
      if (guide->endUIPanel != WindowName::ThingFactoryUI) break;
      if (std::exchange(isPointingTheWay_, true)) return false;
      StartRoutine(PointTheWay(guide));
      return true;
    default:
      return false;
  }
  if (guide) ShowGuide(guide);
  return guide != nullptr;
}

Ref<Object> BeginnerGuidance::OtherTab() const
{
  const std::string window = WindowName::ThingFactoryUI;
  if (!currentGuide || currentGuide->endUIPanel != window || !IsOpen(window) || IsCovered(window) ||
      UnpaidThing::IsWaiting())
    return {};
  const auto shop = UIModule::Instance()->GetUIBase(window)->object()->Get<ThingFactoryUI>();
  return shop ? shop->TabTo(currentGuide->parentLevel) : nullptr;
}

// The player has closed the build shop or chosen another tab, so June doesn't take the player back. She only
// shows the shop's button or the tab, until the player touches something.
Routine BeginnerGuidance::PointTheWay(Row guide)
{
  const Ref<TownStay> stay = TownStay::Now();
  const Ref<Object> tab = OtherTab();
  const auto hint = std::make_shared<Vd_game_guideConfig>(*guide);
  hint->endUIPanel = tab ? WindowName::ThingFactoryUI : WindowName::GameMainUI;
  if (tab || !LessonOffers::IsOffered(guide)) hint->tipUiGuide = "guide_build";
  const bool isSmall = tab && !tab->Get<VerticalToggle>();
  constexpr double beside = 70, besideTheShop = 290;  // the shop's close button is near its small tabs
  hint->tipUiPositions = {isSmall ? besideTheShop : beside, 0, 0};
  hint->isTipUiFlip = true;
  ShowGTip(hint, tab ? tab : Ui::root()->Find("GameMainUI/BottomLeftAnchor/Build"));
  while (stay && IsShown(guide) && OtherTab() == tab && PlayerActivity::IsFree(tab ? hint->endUIPanel : ""))
    co_await EndOfFrame();
  if (!stay || !IsShown(guide)) co_return;
  isPointingTheWay_ = false;
  // If the shop is closed, the hand has no widget. So `OnUIOpen` shows the step again, with the right tab.
  ShowGTip(guide, IsOpen(guide->endUIPanel) ? Ui::root()->Find(guide->endTargetDisplay) : nullptr);
  // The player may have tapped this tab. If it has small tabs, June goes on with the one for her thing.
  if (!tab || isSmall) co_return;
  while (stay && IsShown(guide) && Input::IsTouched()) co_await EndOfFrame();
  const Ref<Object> next = stay && IsShown(guide) ? OtherTab() : nullptr;
  if (next && next != tab && !std::exchange(isPointingTheWay_, true)) StartRoutine(PointTheWay(guide));
}

// June on the map

void BeginnerGuidance::loadInstructorRelated(const Row& guide, const Ref<Object>& about,
                                             const Delegate<void()>& addi)
{
  showInstructor_ = [this, guide, about, addi, isStep = IsShown(guide)] {
    if (isStep && !IsShown(guide)) return;  // the player has already gone on
    InstructorGuide->Detonate(guide, about);
    addi();
  };
  if (InstructorGuide) return std::exchange(showInstructor_, {})();
  // It is being loaded; the newest step will be shown then.
  if (std::exchange(isLoadingInstructor, true)) return;
  const auto place = [this](const Template* layout) {
    isLoadingInstructor = false;
    const auto town = Scene::Find("MapRoot");
    if (layout && town && !InstructorGuide)
      InstructorGuide = layout->root->Clone(town)->Get<InstructorGuidance>();
    const auto show = std::exchange(showInstructor_, {});
    if (InstructorGuide && show) show();
  };
  LoadPart("BeginnerGuidance/InstructorGuidance.prefab", instructorLoader_, place);
}

// The mask

void BeginnerGuidance::ShowGTip(const Row& guide, const Ref<Object>& target)
{
  const bool isWanted =
      !guide->tipUiGuide.empty() || !guide->tipUiPositions.empty() || !guide->fretwork.empty();
  if (!isWanted) return ResetGTip();
  // Some steps also show something in the town.
  if (!guide->tagPositionValues.empty() && InstructorGuide) InstructorGuide->LightPlaces(guide);
  if (GTip) return GTip->Set(guide, target, InstructorGuide);
  const auto place = [this, guide, target](const Template* layout) {
    if (!layout || !Ui::root() || GTip) return;
    GTip = layout->root->Clone(Ui::root())->Get<GuidanceTip>();
    if (IsShown(guide)) GTip->Set(guide, target, InstructorGuide);
  };
  LoadPart("Views/GuidanceTip.prefab", tipLoader_, place);
}

void BeginnerGuidance::ResetGTip()
{
  if (GTip) GTip->Reset();
}

void BeginnerGuidance::HideGuideUI()
{
  ResetGTip();
  showInstructor_ = nullptr;
  if (InstructorGuide) InstructorGuide->Close();
}

void BeginnerGuidance::RefreshStickyArrow()
{
  if (InstructorGuide && !isFinished()) InstructorGuide->RefreshStickyArrow();
}

// Windows and the map

void BeginnerGuidance::ShowMainUI()
{
  if (!IsOpen(WindowName::GameMainUI)) UIModule::Instance()->GetWindow(WindowName::GameMainUI)->Open();
}

void BeginnerGuidance::HideMainUI()
{
  CloseIfOpen(WindowName::GameMainUI);
}

void BeginnerGuidance::CloseAnyPopUIIfPossible()
{
  CloseIfOpen(WindowName::Guidance);
}

Ref<Object> BeginnerGuidance::UIRoot()
{
  return Ui::root();
}

bool BeginnerGuidance::IsEnabledMapControl()
{
  return !MapStatus::Instance()->isOverUI;
}

void BeginnerGuidance::SetIsEnabledMapControl(bool isOn)
{
  MapStatus::Instance()->ChangeUIMaskStatus(isOn ? MapEvent::HoverMapErea : MapEvent::HoverUIErea);
  if (!isOn) Input::multiTouch = true;
}

void BeginnerGuidance::SetDisableMapDrag(float timeout)
{
  const Ref<TouchCamera> camera = TouchCamera::main();
  if (!camera) return;
  camera->SetEnabled(false);
  Defer::Seconds(timeout, {camera.get(), [camera] { camera->SetEnabled(true); }});
}

void BeginnerGuidance::SetDisableMapContrl(float timeout)
{
  MapStatus::Instance()->isLocked = true;
  Defer::Seconds(timeout, [] { MapStatus::Instance()->isLocked = false; });
}
