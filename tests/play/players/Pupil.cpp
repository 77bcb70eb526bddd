/*
 * Plays the beginner lessons by tapping, dragging and letting time pass. HearsMore runs the scene
 * until the guide has a step to do; Obeys then calls Try again and again until the text of the
 * step changes; Try picks by guide type whether to listen, tap a thing or use a window. A closed
 * window is reached by going back through earlier steps, so OpenWindow and UseWindow may call each
 * other. The state lives in the guide, the open windows and the scene, and is read anew on each
 * call. Obeys needs a current step, so HearsMore must have returned true before it.
 */
#include "tests/play/players/Pupil.h"

#include <algorithm>

#include "catalogue/VerticalToggle.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guide/GuidanceTip.h"
#include "guide/InstructorGuidance.h"
#include "map/ground/MapCtrller.h"
#include "orders/letters/TrackProxy.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Ui.h"

using KelEngine::UI::UIModule;

namespace {

const std::string root = "UI Root/", page = root + "Guidance/Dialog/Page",
                  ok = root + "Guidance/Animation/Ok",
                  buildButton = root + "GameMainUI/BottomLeftAnchor/Build",
                  closeShop = root + "ThingFactoryUI/LeftAnchor/Frame/Close";

BeginnerGuidance* June()
{
  return BeginnerGuidance::Instance();
}

// Start (2, 4) and End (4, 8) give the sum (6, 12) and so the cell (3, 6).
Grid MiddleOf(const ThingOnMap& thing)
{
  const Grid sum = thing.Start + thing.End;
  return {sum.X() / 2, sum.Y() / 2};
}

}  // namespace

std::string Pupil::Step()
{
  // IsOver is asked first because it also covers a missing row, which has no text.
  return IsOver() ? "" : BeginnerGuidance::GuideToString(June()->CurrentGuide());
}

// A step that was done before may be asked for again.
bool Pupil::IsOver()
{
  const Row& step = June()->CurrentGuide();
  // The order matters: the row is tested before it is dereferenced for IsBuilt. A lesson that
  // isn't built counts as over, so HearsMore waits past it instead of failing.
  if (!BeginnerGuidance::IsEnable() || !step || !IsBuilt(*step)) return true;
  if (!June()->IsCompleted(step)) return false;
  // From here on the step is completed. A treat without a window needs no tap, so it is over at
  // once.
  const bool goesOnByItself =
      static_cast<GuideType>(step->guideType) == GuideType::SpecialTreat && step->endUIPanel.empty();
  // Other completed steps are over only when the guide's own group and step number agree with the
  // row and nothing is on show. An open dialog or a visible instructor means that the step is
  // being asked for again.
  const bool isReported = June()->GuideGroup() == step->guideGroup && June()->StepId() == step->step;
  const auto instructor = Scene::FindComponent<InstructorGuidance>();
  const bool isSpeaking = UIModule::Instance()->IsOpen(WindowName::Guidance) ||
                          (instructor && instructor->object()->activeInScene());
  return goesOnByItself || (isReported && !isSpeaking);
}

// False for lessons about features that don't exist yet.
bool Pupil::IsBuilt(const Vd_game_guideConfig& step)
{
  // An empty field asks for nothing. Otherwise the script must be a method that reflection finds
  // on the guide, and the window must be known to UIModule.
  const bool hasScript = step.additionalLogic.empty() || June()->typeInfo().FindMethod(step.additionalLogic);
  return hasScript && (step.endUIPanel.empty() || UIModule::Exists(step.endUIPanel));
}

bool Pupil::HearsMore(double patience) const
{
  // On a busy machine the town may take long to load.
  const auto isReady = [] { return !IsOver() || UIModule::Instance()->IsOpen(WindowName::GameMainUI); };
  game_.Until(isReady);
  // The patience is counted from here, so time spent on loading doesn't shorten it. The scene
  // moves on after each check, and a step that is already waiting is found without a frame in
  // between.
  for (const double end = Clock::realTime + patience; Clock::realTime < end; Scene::Step()) {
    if (!IsOver()) return true;
  }
  return false;
}

Player::Result Pupil::Obeys() const
{
  constexpr int attempts = 3;
  const std::string asked = Step();
  Player::Result result = testing::AssertionSuccess();
  // A failed try doesn't end the loop, as the step may still change in the ten seconds after it.
  // What counts is the change of the text, not the result of Try; that result only supplies the
  // message if all three tries were in vain.
  for (int i = 0; i < attempts; i++) {
    result = Try();
    for (const double end = Clock::realTime + 10; Clock::realTime < end; Scene::Step()) {
      if (Step() != asked) return testing::AssertionSuccess();
    }
  }
  // A slash would mean a folder in a file name, so "2/3" becomes "stuck at 2-3". The text must
  // contain a slash, as replace throws when find returns npos.
  Game::TakePicture("stuck at " + std::string(asked).replace(asked.find('/'), 1, "-"));
  return testing::AssertionFailure() << "there is no way on from " << asked << ": " << result.message();
}

Player::Result Pupil::Try() const
{
  // Keeps its own row, so that the whole try works on one step even if a tap moves the guide on.
  const Row step = June()->CurrentGuide();
  switch (static_cast<GuideType>(step->guideType)) {
    case GuideType::Dialog:
    case GuideType::PopupAnim:
      return Listen();
    case GuideType::Instructor:
    case GuideType::AttachEventOntoCar:
    case GuideType::AttachThingEvent: {
      if (step->relayOnBuildingBehaviour == "OnClickThing") return game_.Tap(ThingOf(step));
      game_.Pass(3600);  // something must become ripe or finished first
      // Without a parentLevel there is nothing to tap, and the time that has passed must be
      // enough. Obeys then waits for the change.
      return step->parentLevel == 0 ? testing::AssertionSuccess() : game_.Tap(ThingOf(step));
    }
    default:
      return UseWindow(step);
  }
}

Player::Result Pupil::Listen() const
{
  // Some texts wait until the player has closed the next window.
  if (!UIModule::Instance()->IsOpen(WindowName::Guidance)) {
    UIModule::Instance()->CloseWindow(WindowName::MinePanel);  // it hides the build button
    // The shop may still be open from an earlier step. Opening and closing it here serves only to
    // bring up the waiting text.
    if (!UIModule::Instance()->IsOpen(WindowName::ThingFactoryUI)) {
      if (const auto result = game_.Tap(buildButton); !result) return result;
    }
    if (const auto result = game_.Tap(closeShop); !result) return result;
    if (const auto result = game_.Sees(WindowName::Guidance); !result) return result;
  }
  // Dialogs and animations share the Guidance window. When the page is hidden it is the animation,
  // which has its own button. The page must exist even then, as the result of Find is used
  // unchecked.
  if (!Scene::Find(page)->activeInScene()) return game_.Tap(ok);
  if (const auto result = game_.Tap(page); !result) return result;
  return game_.Tap(page);  // the first tap only shows the whole text
}

Player::Result Pupil::UseWindow(const Row& step) const
{
  if (step->endUIPanel.empty()) return testing::AssertionSuccess();  // the next step begins by itself
  if (!UIModule::Instance()->IsOpen(step->endUIPanel)) {
    if (const auto result = OpenWindow(step); !result) return result;
  }
  if (step->endTargetDisplay.empty()) return testing::AssertionSuccess();
  const std::string widget = root + step->endTargetDisplay;
  if (step->endUIPanel == WindowName::TradingSystemSellGoodsUI) {  // what is sold is chosen first
    if (const auto result = game_.Tap(root + step->endUIPanel + "/Frame/List/View/Grid/0"); !result)
      return result;
    game_.Rest(0.5);
    return game_.Tap(widget);
  }
  // Three numbers or fewer mean a tap, four or more a drag.
  const bool isDragged = step->tipUiPositions.size() > 3;  // the hand shows the way
  return isDragged ? DragWidget(step, widget) : game_.Tap(widget);
}

// By the thing or the button that June has shown before.
Player::Result Pupil::OpenWindow(const Row& step) const
{
  if (step->endUIPanel == WindowName::ThingFactoryUI) {
    if (const auto result = game_.Tap(buildButton); !result) return result;
    if (const auto result = game_.Sees(step->endUIPanel); !result) return result;
    const auto tabs = Scene::FindComponents<VerticalToggle>();
    // The tabs are searched after the window was seen. The first one whose weight occurs in the
    // path of the wanted widget is taken.
    const auto tab = std::ranges::find_if(
        tabs, [&](const auto& one) { return step->endTargetDisplay.find(one->weight) != std::string::npos; });
    return tab == tabs.end() ? testing::AssertionFailure() << "no tab" : game_.Tap(*tab);
  }
  // A step inside the wanted window can't be the one that opens it, so rows with the same
  // endUIPanel don't count.
  const auto isButton = [&](const Row& row) {
    return row->endBehaviour.starts_with("OnClick") && !row->endUIPanel.empty() &&
           row->endUIPanel != step->endUIPanel;
  };
  // Goes back to the nearest row that taps a thing or a button elsewhere. If step 5 needs window
  // B, step 4 works inside B and step 3 taps a button in window A, then step 3 is done again, and
  // UseWindow first opens A if that is closed.
  Row before = June()->GetPrevStep(step);
  while (before && before->relayOnBuildingBehaviour.empty() && !isButton(before))
    before = June()->GetPrevStep(before);
  if (!before) return testing::AssertionFailure() << "nobody shows the way to " << step->endUIPanel;
  if (const auto result = isButton(before) ? UseWindow(before) : game_.Tap(ThingOf(before)); !result)
    return result;
  return game_.Sees(step->endUIPanel);
}

Player::Result Pupil::DragWidget(const Row& step, const std::string& widget) const
{
  if (step->endUIPanel == WindowName::ThingFactoryUI) {
    game_.Rest(1.5);  // the hand looks for a free place, and the camera moves there
    return Put(widget, EndOfHand());
  }
  if (step->endUIPanel == WindowName::BuildingWorkmenPanel)
    return game_.Drag({widget, root + "BuildingWorkmenPanel/CenterAnchor/SlotList/children_2"}, 0.1);
  // One stroke leads from the widget through the middle of each bed: two beds make a path of three
  // points.
  auto way = Beds();
  way.insert(way.begin(), widget);
  return game_.Drag(way);
}

// Holds the finger while the camera moves to the place.
Player::Result Pupil::Put(const std::string& icon, const Grid& place) const
{
  return game_.Drag({icon, Vec2(800, 300), place, place, place}, 0);
}

Target Pupil::ThingOf(const Row& step)
{
  const auto& values = step->tagPositionValues;
  // The first tag value wins unless it is 0. With parentLevel 7, the values {12} give 12, while
  // {0} and an empty list give 7.
  const int shown = values.empty() ? 0 : values[0];
  const auto thing = BeginnerGuidance::FindThingOnMap(shown != 0 ? shown : step->parentLevel);
  const bool isTruck = static_cast<GuideType>(step->guideType) == GuideType::AttachEventOntoCar;
  // The truck also stands in when no thing is found on the map.
  return isTruck || !thing ? Target(TrackProxy::Instance()->GetTruck()) : Target(MiddleOf(*thing));
}

std::vector<Target> Pupil::Beds()
{
  std::vector<Target> beds;
  for (const auto& bed :
       MapCtrller::I->GetThingsOnMap([](const ThingOnMap& thing) { return thing.Subtype == 2101; }))
    beds.emplace_back(MiddleOf(*bed));
  return beds;
}

Grid Pupil::EndOfHand()
{
  const auto tip = Scene::FindComponent<GuidanceTip>();
  // The target is local to the hand's object, so it goes to world space, through the camera of the
  // windows to the screen, and from there to a cell of the map. The hand must be in the scene, as
  // the tip isn't checked.
  const Vec3 end = tip->object()->ToWorld(tip->Drag->TargetPosition);
  return MapCtrller::I->ScreenPosToGrid(Ui::camera()->WorldToScreen(end).xy());
}
