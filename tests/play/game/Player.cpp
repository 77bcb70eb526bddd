/*
 * Plays the game with one simulated finger: it writes touches to Input and runs frames with
 * Scene::Step until the game shows what is expected. A Target holds finders that are called again
 * whenever a position is needed, so it can be made before its object exists. Tap and the drags
 * first move the camera with Show, then wait in Reach, which also closes windows that opened by
 * themselves, and only then put the finger down. The place of the finger and its grip are static,
 * so Press has to come before MoveTo, and Lift after it. Failures come back as results with a
 * message.
 */
#include "tests/play/game/Player.h"

#include "config/TextOf.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "hud/NewLevelScene.h"
#include "items/goods/PayTap.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/MapStatus.h"
#include "platform/base/Clock.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Ui.h"

namespace {

constexpr double patience = 10;  // seconds for which it waits until something appears
constexpr int finger = 1;
const std::string newLevelWindow = "UI Root/UserLevelUpRewardUI";

Vec2 MiddleOf(const Grid& start, const Grid& end)
{
  // The end cell belongs to the area, so one cell is added to get its far corner. For the single
  // cell (5, 7), this is halfway between the positions of (5, 7) and (6, 8).
  return (start.Position() + (end + Grid(1, 1)).Position()) / 2;
}

ThingOnMapPtr ThingOf(int definition)
{
  // Without a map there is no thing, and the callers treat this like a thing that doesn't exist.
  if (!MapCtrller::I) return {};
  return MapCtrller::I->GetThingOnMap([&](const ThingOnMap& thing) { return thing.DefID == definition; });
}

// Finds a visible object below `parent`. Several may have the same name.
Ref<Object> SeenAt(const Object& parent, const std::string& path)
{
  const size_t end = path.find('/');
  for (Object* child : parent.children()) {
    // If there is no further '/', `end` is npos and substr gives the whole rest of the path.
    if (child->name != path.substr(0, end) || !child->activeInScene()) continue;
    if (end == std::string::npos) return child;
    // When nothing is visible below this child, the loop goes on with the next one of the same
    // name.
    if (const Ref<Object> found = SeenAt(*child, path.substr(end + 1))) return found;
  }
  return {};
}

Ref<Object> Find(const std::string& path)
{
  const size_t end = path.find('/');
  const Ref<Object> top = end == std::string::npos ? Ref<Object>() : Scene::Find(path.substr(0, end));
  const Ref<Object> seen = top ? SeenAt(*top, path.substr(end + 1)) : Ref<Object>();
  // If no visible object matches, the result is whatever Scene::Find gives for the whole path. So
  // callers can't rely on its being visible; Read checks that itself.
  return seen ? seen : Scene::Find(path);
}

// Leave out the edges of the screen, where windows and buttons are.
bool IsWellInView(Vec2 place)
{
  const Vec2 point = MapMath::MapCamera()->WorldToViewport(Vec3(place)).xy();
  // The viewport goes from 0 to 1, so x must lie between 0.15 and 0.85, and y between 0.2 and 0.8.
  return std::abs(point.x - 0.5f) < 0.35f && std::abs(point.y - 0.5f) < 0.3f;
}

// Calculate the point again, as the map may have moved since the touch began. The target needn't have a
// collider.
std::optional<Vec2> PointOf(const Target& target)
{
  // A fixed point comes first, then the place in the town, then the object. A thing in the town
  // has both of the latter, and the middle of its cells counts.
  if (target.point) return Ui::FromReference(*target.point);
  const auto place = target.place ? target.place() : std::nullopt;
  if (place) return MapMath::MapCamera()->WorldToScreen(Vec3(*place)).xy();
  const Ref<Object> object = target.object ? target.object() : Ref<Object>();
  if (!object) return {};
  return Camera::For(*object)->WorldToScreen(object->position()).xy();
}

}  // namespace

Target::Target(const std::string& path) : name(path), object([path] { return Find(path); })
{
}

// Such a target has an object and a place. PutDown recognizes a thing that can be lifted by having
// both.
Target::Target(int definition)
    : name("thing " + std::to_string(definition)),
      object([definition] {
        const auto thing = ThingOf(definition);
        return thing ? thing->Trans : Ref<Object>();
      }),
      place([definition]() -> std::optional<Vec2> {
        const auto thing = ThingOf(definition);
        return thing ? std::optional(MiddleOf(thing->Start, thing->End)) : std::nullopt;
      })
{
}

// A cell has no object, so Reach takes its point from PointOf and doesn't ask Finger::Find.
Target::Target(const Grid& cell)
    : name("cell " + cell.ToString()), place([cell] { return MiddleOf(cell, cell); })
{
}

Target::Target(Vec2 point) : name("the screen"), point(point)
{
}

Target::Target(Ref<Object> thing) : name(thing ? thing->path() : "nothing"), object([thing] { return thing; })
{
  // Moves the camera to a thing in the town.
  const auto camera = thing ? Camera::For(*thing) : Ref<Camera>();
  // Only what the map's camera shows gets a place. Widgets stay without one, so Show doesn't move
  // the camera for them.
  if (camera && camera == MapMath::MapCamera()) {
    place = [thing] { return thing ? std::optional(thing->position().xy()) : std::nullopt; };
  }
}

bool Player::Until(const std::function<bool()>& isSo)
{
  // With 1/16 second per frame, this is 4800 frames.
  const double end = Clock::realTime + 300;
  while (Clock::realTime < end) {
    Scene::Step();
    // The condition is tested after at least one frame, and before offers are closed. So a
    // condition that waits for an offer can still see it.
    if (isSo()) return true;
    CloseOffers();
  }
  return false;
}

void Player::Rest(double seconds)
{
  // With 0 seconds no frame runs at all, which Swipe needs. Unlike Until, this doesn't close
  // offers.
  const double end = Clock::realTime + seconds;
  while (Clock::realTime < end) Scene::Step();
}

Player::Result Player::Sees(const std::string& window)
{
  // Offers aren't closed during this wait, so it can also wait for one of them. If the window is
  // already open, no frame runs.
  const auto* windows = KelEngine::UI::UIModule::Instance();
  const double end = Clock::realTime + patience;
  while (!windows->IsOpen(window) && Clock::realTime < end) Scene::Step();
  if (windows->IsOpen(window)) return testing::AssertionSuccess();
  std::string open;
  for (const auto& [name, state] : windows->Windows()) {
    if (windows->IsOpen(name)) open += " " + name;
  }
  return testing::AssertionFailure() << window << " doesn't open; there are" << open;
}

Player::Result Player::Misses(const std::string& window)
{
  const auto* windows = KelEngine::UI::UIModule::Instance();
  const double end = Clock::realTime + patience;
  while (windows->IsOpen(window) && Clock::realTime < end) Scene::Step();
  return Result(!windows->IsOpen(window)) << window << " stays open";
}

Player::Result Player::Celebrate()
{
  // The window has to be open before the tap and closed before going on. Reach calls this method,
  // and Tap here calls Reach again; that ends because the name of the button starts with
  // `newLevelWindow`.
  if (const Result result = Sees("UserLevelUpRewardUI"); !result) return result;
  if (const Result result = Tap(newLevelWindow + "/Root/Frame/Ok"); !result) return result;
  if (const Result result = Misses("UserLevelUpRewardUI"); !result) return result;
  // At some levels the new flowers are shown next.
  Rest(0.3);
  if (KelEngine::UI::UIModule::Instance()->IsOpen("TheNewFlowerPanel")) {
    if (const Result result = Tap("UI Root/TheNewFlowerPanel/Frame/Ok"); !result) return result;
    if (const Result result = Misses("TheNewFlowerPanel"); !result) return result;
  }
  CloseOffers();
  // Then the town opens, as soon as no other window is open.
  return Result(
             Until([] { return NewLevelScene::IsOver() || OpenPanelManager::Instance()->HasOpenWindow(); }))
         << "the town doesn't open";
}

Player::Result Player::ChooseLanguage(const std::string& arrow)
{
  const std::string frame = "UI Root/SettingPanel/Frame/";
  // The first path is written as std::string because all elements of the braced list need the same
  // type.
  for (const std::string& button : {std::string("UI Root/GameMainUI/TopLeftAnchor/Face"), frame + "Tab2",
                                    frame + "Game/Language/" + arrow}) {
    if (const Result result = Tap(button); !result) return result;
  }
  Rest(1);  // the texts are loaded, and the server is told
  return Tap(frame + "Close");
}

void Player::CloseOffers()
{
  const auto* popups = PopupProxy::Instance();
  for (const std::string window : {"SignInPanel", "ActivitySignPanel", "ActivityLevelGiftPackPanel"}) {
    // A window counts as an offer only while the popups are running and it is the current one. The
    // same window stays open when it was opened in another way.
    const bool isOffered = popups->IsPopupStart && popups->CurrentPanelName() == window;
    if (isOffered && !isCurious) KelEngine::UI::UIModule::Instance()->CloseWindow(window);
  }
}

// Moves the camera until all targets are visible.
void Player::Show(const std::vector<Target>& targets)
{
  Bounds bounds;
  bool isInView = true;
  for (const Target& target : targets) {
    const auto place = target.place ? target.place() : std::nullopt;
    // Targets without a place don't count. If none has one, `isInView` stays true, and the empty
    // bounds aren't used below.
    if (!place) continue;
    bounds.Add(Vec3(*place));
    isInView &= IsWellInView(*place);
  }
  if (isInView || !Focus::I) return;
  Focus::I->StopFocus();
  // One target near the edge is enough to move the camera to the middle of all of them.
  Focus::I->SetPosition(bounds.center());
  Rest(0.5);  // otherwise the next tap could be half of a double tap
}

// Waits until the target doesn't move and a touch would hit it.
Player::Result Player::Reach(const Target& target, Vec2& point)
{
  std::string obstacle = "isn't there";
  Vec2 last(-1, -1);
  // Without this exception, the tap on the button in Celebrate would start Celebrate again.
  const bool isInNewLevelWindow = target.name.starts_with(newLevelWindow);
  for (const double end = Clock::realTime + patience; Clock::realTime < end; Scene::Step()) {
    const bool isNewLevelShown = KelEngine::UI::UIModule::Instance()->IsOpen("UserLevelUpRewardUI");
    if (isNewLevelShown && !isInNewLevelWindow && !isCurious) {
      const Result result = Celebrate();
      // The camera or the target may have changed meanwhile, so the search begins anew, with the
      // full patience.
      return result ? Reach(target, point) : result;
    }
    CloseOffers();
    // A target with an object is left to Finger::Find, which also tells what is in the way.
    // PointOf serves only cells and fixed points here.
    std::optional<Vec2> found = target.object ? std::nullopt : PointOf(target);
    const Ref<Object> object = target.object ? target.object() : Ref<Object>();
    if (object) {
      const auto spot = Finger::Find(*object);
      found = spot.point;
      obstacle = spot.obstacle;
    }
    if (found && (!Ui::TakesTap(*found) || (Focus::I && Focus::I->isFlying()))) {
      found.reset();
      obstacle = "has just come under the finger";
    }
    if (!found) {
      // The calm has to begin again: a point from before the gap must not be compared with a later
      // one.
      last = {-1, -1};
      continue;
    }
    const float calm = static_cast<float>(Screen::height) / 50;
    // The target rests when it moved less than this since the frame before. At a height of 720
    // pixels the limit is 14.4, so a target that moves 20 pixels per frame is still awaited.
    if ((*found - last).length() < calm) {
      point = *found;
      return testing::AssertionSuccess();
    }
    obstacle = "doesn't rest";
    last = *found;
  }
  return testing::AssertionFailure() << target.name << " " << obstacle;
}

Player::Result Player::Tap(const Target& target)
{
  Vec2 point;
  Show({target});
  if (const Result result = Reach(target, point); !result) return result;
  // People hold the finger down for a moment, and it trembles.
  Input::Put(1, point);
  for (int i = 0; i < 2; i++) Scene::Step();
  Input::Put(1, point + Vec2(2, -2));
  // The last movement and the release come without a frame between them. The frames after them let
  // the game react before the caller looks.
  Input::Put(1, {});
  for (int i = 0; i < 3; i++) Scene::Step();
  return testing::AssertionSuccess();
}

Player::Result Player::Pay(const Target& button)
{
  constexpr double calm = 0.8;
  // The old text is removed first, so that a text found after the tap comes from this tap. The
  // second tap follows only if there is a text and PayTap is asking.
  GlobalBubble::I->MsgLabel->SetText("");
  const Result result = Tap(button);
  if (!result || GlobalBubble::I->MsgLabel->text().empty() || !PayTap::IsAsking()) return result;
  Rest(calm);
  return Tap(button);
}

std::string Player::AskWhy(const Target& gray)
{
  // This goes past Reach, so the camera doesn't move and nothing checks what lies at the point. A
  // missing button is reported in the returned text.
  const auto point = PointOf(gray);
  if (!point) return gray.name + " isn't there";
  Until([&] { return Ui::TakesTap(*point); });
  GlobalBubble::I->MsgLabel->SetText("");
  Finger::Tap(*point);
  Rest(0.2);
  return GlobalBubble::I->MsgLabel->text();
}

std::string Player::Read(const Target& place)
{
  // The target needs a finder for an object. A cell or a point has none, and calling the empty
  // function would throw.
  const auto object = place.object();
  const auto labels =
      object && object->activeInScene() ? object->GetInChildren<Label>(false) : std::vector<Ref<Label>>();
  return labels.empty() ? "" : labels.front()->text();
}

Player::Result Player::Answer(const std::string& text, const std::string& button)
{
  const std::string dialog = "UI Root/GlobalBubble/Dialog/Box";
  // `text` may be any part of the label. This waits up to the 300 seconds of Until, not just for
  // `patience`.
  if (!Until([&] { return Read(dialog).find(text) != std::string::npos; }))
    return testing::AssertionFailure() << "the dialog says " << Read(dialog);
  return Tap(dialog + "/" + button);
}

Player::Result Player::Hold(const Target& target, double seconds)
{
  const Result result = Press(target);
  // After a failure the finger isn't down, so there is nothing to lift.
  if (!result) return result;
  Rest(seconds);
  Lift();
  return result;
}

Player::Result Player::Drag(const std::vector<Target>& way, double hold)
{
  // The last 0.2 seconds are 4 frames in which the finger rests before the release.
  return Follow(way, hold, 0.2);
}

Player::Result Player::Swipe(const std::vector<Target>& way)
{
  return Follow(way, 0, 0);
}

Player::Result Player::Follow(const std::vector<Target>& way, double hold, double rest)
{
  Show(way);
  // `way` needs at least one target.
  Result result = PutDown(way[0]);
  if (!result) return result;
  Rest(hold);
  for (size_t i = 1; i < way.size() && result; i++) result = MoveTo(way[i]);
  if (result) Rest(rest);
  // The finger is lifted even when a move failed. Otherwise it would still be down for the next
  // touch.
  Lift();
  return result;
}

Player::Result Player::Press(const Target& target)
{
  // The finger stays down afterwards, until Lift is called.
  Show({target});
  return PutDown(target);
}

Player::Result Player::PutDown(const Target& target)
{
  const Result result = Reach(target, finger_);
  if (!result) return result;
  const bool isThing = target.object && target.place;
  // No frame has run since Reach, so both points belong to the same view. With the finger at (400,
  // 300) and the middle at (390, 280), the grip is (10, 20). MoveTo then brings the finger to
  // (610, 420) for a target at (600, 400).
  grip_ = isThing ? finger_ - *PointOf(target) : Vec2();
  Input::Put(finger, finger_);
  Scene::Step();
  return result;
}

// Moves in small steps, so that nothing on the way is skipped. If a thing was lifted, its middle goes to the
// target, not the finger.
Player::Result Player::MoveTo(const Target& target)
{
  constexpr int steps = 8;
  const auto place = PointOf(target);
  if (!place) return testing::AssertionFailure() << target.name << " isn't there";
  const Vec2 to = MapStatus::Instance()->IsDraging() ? *place + grip_ : *place;
  // `finger_` already holds the end of this move, and the next move starts there.
  const Vec2 from = std::exchange(finger_, to);
  for (int step = 1; step <= steps; step++) {
    Input::Put(finger, from + (to - from) * (static_cast<float>(step) / steps));
    Scene::Step();
  }
  return testing::AssertionSuccess();
}

void Player::Lift()
{
  Input::Put(finger, {});
  for (int i = 0; i < 4; i++) Scene::Step();
}

void Player::Type(const std::string& text)
{
  // This doesn't select a field; the caller has to tap it before.
  Input::Type(text);
  Scene::Step();
}
