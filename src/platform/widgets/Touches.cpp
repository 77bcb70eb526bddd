// Passes the touches of a frame to the widgets.
#include <algorithm>
#include <vector>

#include "platform/base/Clock.h"
#include "platform/drawing/Screen.h"
#include "platform/input/HitTest.h"
#include "platform/input/Input.h"
#include "platform/widgets/ButtonScale.h"
#include "platform/widgets/DragScroll.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Ui.h"

Event<Object*, bool> Ui::onHover, Ui::onPress;
Event<Object*> Ui::onDragStart, Ui::onGrayTap;
Vec2 Ui::lastEventPosition;
Ref<Object> Ui::hovered, Ui::selected;
Delegate<void(Object&, const Delegate<void()>&)> Ui::aroundClick;
bool Ui::controllerInput = true;

namespace {

constexpr float doubleClickTime = 0.25f;
constexpr float doubleTapReach = 40;  // units; two taps of a finger never hit exactly the same point
constexpr float tooltipTime = 1;

// The state of a finger that touches widgets.
struct Hold {
  int finger = 0;
  Ref<Object> pressed;
  Ref<Object> under;  // the object that is under the finger now
  bool isDragging = false;
  Ref<Object> gray;         // a gray object that was touched instead
  Ref<ScrollView> view;     // the list that moves with the finger
  bool isTooEarly = false;  // the tap was meant for something else, see `Ui::TakesTap`
  bool isSecond = false;    // of a double tap on this object
};
std::vector<Hold> holds;
size_t current = 0;  // the one that is being handled

Ref<Object> lastClicked;
bool wasSecondClick = false;
bool isSecondTap = false;  // the value of `Hold::isSecond` for the touch that has ended last
double lastClickTime = -1;
double restingSince = 0;
Ref<Object> tipped;

// Some widgets are larger than the screen.
Ref<Object> ObjectAt(Vec2 point)
{
  const auto camera = Screen::Contains(point) ? Ui::camera() : Ref<Camera>();
  const auto top = camera ? HitTest::Top(*camera, point) : Ref<Collider>();
  return top ? top->object() : Ref<Object>();
}

// The last tap that counted, also if it hit no widget.
struct {
  double time = -1;  // also of taps that were ignored after it
  Vec2 place;
  Ref<Object> object;
} lastTap;

// On a slow machine two taps can seem farther apart than they were, so this frame's time is left out.
bool IsDoubleTapAt(Vec2 point)
{
  return lastTap.time >= 0 && Clock::time - Clock::delta - lastTap.time < Ui::doubleTapTime &&
         (point - lastTap.place).length() * Ui::pixelSize() <= doubleTapReach;
}

// An object that has just begun to show something else, and since when the player sees it.
struct News {
  Ref<Object> object;
  double pause = 0, time = 0;
  bool isSeen = false;
};
std::vector<News> news;

// The player sees something new only in the next frame. If its window opens slowly, that is much later.
void WatchNews()
{
  for (News& each : news) {
    if (each.isSeen || Clock::time == each.time) continue;
    each.time = Clock::time;
    each.isSeen = true;
  }
  std::erase_if(news, [](const News& each) { return Clock::time - each.time > Ui::longSeen; });
}

Ref<Object> GrayAt(Vec2 point)
{
  const auto camera = Ui::camera();
  return camera ? HitTest::GrayAt(*camera, point) : Ref<Object>();
}

bool IsIn(Ref<Object> widget, const Object& object)
{
  while (widget && widget.get() != &object) widget = widget->parent();
  return static_cast<bool>(widget);
}

bool IsNew(const Ref<Object>& widget)
{
  return std::ranges::any_of(news, [&](const News& each) {
    return Clock::time - each.time < each.pause && each.object && IsIn(widget, *each.object);
  });
}

// The list that a finger or the mouse wheel moves at this point. `touched` is the object that gets the touch.
Ref<ScrollView> ViewAt(const Ref<Object>& touched, Vec2 point)
{
  Ref<ScrollView> found;
  for (Ref<Object> at = touched; at; at = at->parent()) {
    const auto drag = at->Get<DragScroll>();
    if (drag && !drag->enabled()) return {};
    if (!found && drag) found = drag->scrollView;
    if (!found) found = at->Get<ScrollView>();
    if (found && !found->dragEnabled) found = {};
  }
  if (found) return found;
  // Between the rows of a list the touch goes to something behind the list.
  const Ref<Object> root = touched ? Ui::root() : Ref<Object>();
  if (!root) return {};
  const auto behind = touched->GetInParents<Panel>();
  for (const auto& view : root->GetInChildren<ScrollView>(false)) {
    const auto panel = view->enabled() && view->dragEnabled ? view->panel() : Ref<Panel>();
    const bool isInFront = panel && (!behind || panel->depth > behind->depth);
    if (isInFront && panel->clipRect().Contains(Ui::ScreenToLocal(point, *panel->object()).xy())) return view;
  }
  return {};
}

void Send(const Ref<Object>& object, const char* message, const Value& argument = {})
{
  if (object) object->Send(message, argument);
}

void Hover(const Ref<Object>& object, bool isOver)
{
  if (!object) return;
  Send(object, "OnHover", isOver);
  if (object) Ui::onHover(object.get(), isOver);
}

void Press(const Ref<Object>& object, bool isPressed)
{
  if (!object) return;
  Send(object, "OnPress", isPressed);
  if (object) Ui::onPress(object.get(), isPressed);
}

// The object that knows that the pointer is over it. While a finger is down, that can only be the pressed
// object.
Ref<Object> told;

void HoverOver(const Ref<Object>& object)
{
  Ui::hovered = object;
  if (object == told) return;
  const Ref<Object> before = std::exchange(told, object);
  Hover(before, false);
  Hover(object, true);
}

void Begin(const Touch& touch)
{
  Ref<Object> object = ObjectAt(touch.position);
  const Ref<ScrollView> view = ViewAt(object, touch.position);
  const bool onlyStops = view && view->isGliding();
  if (onlyStops) object = view->object();
  holds.push_back({touch.id, object, object, false, onlyStops ? Ref<Object>() : GrayAt(touch.position), view,
                   !onlyStops && !Ui::TakesTap(touch.position),
                   object == lastTap.object && IsDoubleTapAt(touch.position)});
  current = holds.size() - 1;
  if (view) view->Press(true);
  Ui::Select(object);
  if (!object) return;
  HoverOver(object);
  Press(object, true);
}

void MoveUnder(Hold& hold, const Touch& touch)
{
  const Ref<Object> before = std::exchange(hold.under, ObjectAt(touch.position));
  if (hold.under == before) return;
  HoverOver(hold.under == hold.pressed ? hold.pressed : Ref<Object>());
  Ui::hovered = hold.under;
  if (!hold.isDragging) return;
  Send(before, "OnDragOut", hold.pressed);
  Send(hold.under, "OnDragOver", hold.pressed);
}

void Move(Hold& hold, const Touch& touch)
{
  // If the pressed object was hidden, it is only told that the press has ended. Its list still moves.
  if (hold.pressed && !hold.pressed->activeInScene()) Press(std::exchange(hold.pressed, {}), false);
  if (hold.view && !hold.view->isOn()) hold.view = {};
  if ((!hold.pressed && !hold.view) || touch.delta == Vec2()) return;
  if (!hold.isDragging && touch.isDrag) {
    hold.isDragging = true;
    const Ref<Object> started = hold.pressed;
    Send(started, "OnDragStart");
    if (started) Ui::onDragStart(started.get());
  }
  // The call may have changed `hold.pressed`, as another object can take over the touch.
  if (hold.isDragging) Send(hold.pressed, "OnDrag", touch.delta);
  if (hold.isDragging && hold.view) hold.view->Drag(touch.delta);
  MoveUnder(hold, touch);
}

// A pressed button shrinks, but a finger at its edge is still meant for it.
bool IsAtEdge(const Ref<Object>& pressed, Vec2 point)
{
  const auto button = pressed ? pressed->Get<ButtonScale>() : Ref<ButtonScale>();
  const auto camera = Ui::camera();
  if (!button || !button->isOn() || !camera) return false;
  const Vec2 middle = camera->WorldToScreen(pressed->position()).xy();
  return ObjectAt(middle + (point - middle) * button->pressed) == pressed;
}

void End(const Hold& hold, const Touch& touch)
{
  const bool isTap = !hold.isDragging && !touch.isDrag, isForGray = hold.gray && isTap;
  // A tap is meant for the place where the finger came down. Since then it may have trembled.
  const Vec2 place = isTap ? touch.start : touch.position;
  Ui::lastEventPosition = place;
  const Ref<Object> pressed = hold.pressed;
  const Ref<Object> under = isTap && IsAtEdge(pressed, place) ? pressed : ObjectAt(place);
  if (hold.view) hold.view->Press(false);
  if (pressed) {
    Ui::hovered = under;
    Press(pressed, false);
    if (hold.isDragging) {
      Send(under, "OnDrop", pressed);
      Send(pressed, "OnDragEnd");
    } else if (isTap && under == pressed && pressed && !isForGray && !hold.isTooEarly) {
      Ui::Click(pressed);
      const bool isSecond =
          !wasSecondClick && lastClicked == pressed && Clock::time - lastClickTime < doubleClickTime;
      if (isSecond) Send(pressed, "OnDoubleClick");
      wasSecondClick = isSecond;
      lastClicked = pressed;
      lastClickTime = Clock::time;
    }
  }
  if (isForGray && hold.gray && !hold.isTooEarly) Ui::onGrayTap(hold.gray.get());
  // A button answers each tap, also one that it doesn't take yet.
  const bool isIgnored = isTap && hold.isTooEarly && pressed && under == pressed;
  if (isIgnored && pressed->Get<ButtonScale>()) Ui::onGrayTap(pressed.get());
  if (isTap && !hold.isTooEarly) lastTap = {Clock::time, place, under};
  if (isTap) lastTap.time = Clock::time;  // whoever taps on and on hasn't looked at what has come
  const bool isMouse = touch.id < 0;
  const bool isHeld = told && Ui::IsHeld(*told);  // by another finger
  if (!isMouse && !isHeld) HoverOver({});
}

// When the pointer rests, the object under it is asked to show its tip.
void Rest()
{
  if (Input::hasMouseMoved || !Input::touches.empty()) {
    restingSince = Clock::time;
    if (tipped) Send(std::exchange(tipped, {}), "OnTooltip", false);
  } else if (!tipped && Ui::hovered && Clock::time - restingSince > tooltipTime) {
    tipped = Ui::hovered;
    Send(tipped, "OnTooltip", true);
  }
}

// The mouse wheel moves the list under the pointer.
void TurnWheel()
{
  if (Input::wheel == 0) return;
  const Ref<Object> under = ObjectAt(Input::mousePosition);
  // The pointer may rest, but since it came here a click or a new window can have changed what lies under it.
  if (under && Input::touches.empty()) Ui::onHover(under.get(), true);
  const auto view = ViewAt(under, Input::mousePosition);
  if (view) view->Turn(Input::wheel);
}

}  // namespace

void Ui::ProcessTouches()
{
  const auto find = [](const Touch& touch) {
    return std::find_if(holds.begin(), holds.end(),
                        [&](const Hold& hold) { return hold.finger == touch.id; });
  };
  for (size_t i = 0; i < Input::touches.size(); i++) {
    const Touch touch = Input::touches[i];
    lastEventPosition = touch.position;
    const auto hold = find(touch);
    if (hold == holds.end()) {
      Begin(touch);
    } else {
      current = static_cast<size_t>(hold - holds.begin());
      Move(*hold, touch);
    }
  }
  for (size_t i = 0; i < Input::lifted.size(); i++) {
    const Touch touch = Input::lifted[i];
    lastEventPosition = touch.position;
    const auto hold = find(touch);
    if (hold == holds.end()) continue;
    const Hold ended = *hold;
    holds.erase(hold);
    current = holds.size();
    isSecondTap = ended.isSecond;
    End(ended, touch);
  }
  // So that `TakeTouch` in the rest of this frame uses a touch that still exists.
  if (current >= holds.size()) current = 0;
  for (Touch& touch : Input::touches) {
    const auto hold = find(touch);
    touch.target = hold == holds.end() ? nullptr : hold->pressed.get();
  }
  WatchNews();
  if (Input::hasMouseMoved && Input::touches.empty()) HoverOver(ObjectAt(Input::mousePosition));
  Rest();
  TurnWheel();
  if (controllerInput && Input::KeyDown("Return")) Send(selected, "OnSubmit");
}

void Ui::Click(const Ref<Object>& object)
{
  if (!object) return;
  const Delegate<void()> react = [&] { Send(object, "OnClick"); };
  aroundClick ? aroundClick(*object, react) : react();
}

bool Ui::TakesTap(Vec2 point)
{
  WatchNews();
  const Ref<Object> object = ObjectAt(point);
  if (IsNew(object)) return false;
  const bool isSame = lastTap.object && object == lastTap.object;
  return isSame || !IsDoubleTapAt(point) || ObjectAt(lastTap.place) == lastTap.object;
}

double Ui::SeenFor(const Ref<Object>& object)
{
  double shortest = longSeen;
  for (const News& each : news) {
    if (each.object && IsIn(object, *each.object)) shortest = std::min(shortest, Clock::time - each.time);
  }
  return shortest;
}

void Ui::ShowsNew(Object& object, double pause)
{
  std::erase_if(news, [&](const News& each) { return each.object == &object; });
  news.push_back({&object, pause, Clock::time});
  if (pause == 0) return;
  // A finger that is on it already was meant for what was there before.
  for (Hold& hold : holds) hold.isTooEarly = hold.isTooEarly || IsIn(hold.pressed, object);
}

bool Ui::IsDoubleTap()
{
  return Input::Released() ? isSecondTap : IsDoubleTapAt(lastEventPosition);
}

bool Ui::IsHeld(const Object& object)
{
  return std::any_of(holds.begin(), holds.end(),
                     [&](const Hold& hold) { return IsIn(hold.pressed, object); });
}

void Ui::Select(Ref<Object> object)
{
  if (object == selected) return;
  const Ref<Object> before = std::exchange(selected, object);
  Send(before, "OnSelect", false);
  Send(object, "OnSelect", true);
}

void Ui::TakeTouch(Ref<Object> object)
{
  if (current >= holds.size()) return;
  holds[current].isDragging = true;
  if (const auto view = std::exchange(holds[current].view, {})) view->Press(false);
  if (holds[current].pressed != object) Press(std::exchange(holds[current].pressed, object), false);
}

void Ui::Clear()
{
  holds.clear();
  hovered = told = selected = lastClicked = tipped = {};
  onHover.clear();
  onPress.clear();
  onDragStart.clear();
  onGrayTap.clear();
  aroundClick = {};
  controllerInput = true;
  news.clear();
  lastTap = {};
  lastClickTime = -1;  // the clock starts again in the next test
  wasSecondClick = false;
}
