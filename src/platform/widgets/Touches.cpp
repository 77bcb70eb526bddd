// How the touches of a frame reach the widgets.
#include <algorithm>
#include <vector>

#include "platform/base/Clock.h"
#include "platform/drawing/Screen.h"
#include "platform/input/HitTest.h"
#include "platform/input/Input.h"
#include "platform/widgets/Ui.h"

Event<Object*, bool> Ui::onHover, Ui::onPress;
Event<Object*> Ui::onDragStart;
Vec2 Ui::lastEventPosition;
Ref<Object> Ui::hovered, Ui::selected;
Delegate<int()> Ui::touchCount;
bool Ui::controllerInput = true;

namespace {

constexpr float dragDistance = 12;  // units that a finger may tremble
constexpr float doubleClickTime = 0.25f;
constexpr float tooltipTime = 1;

// What a finger is doing to the widgets.
struct Hold {
  int finger = 0;
  Ref<Object> pressed, over;
  bool isDragging = false;
};
std::vector<Hold> holds;
size_t current = 0;  // the one whose messages run

Ref<Object> lastClicked;
float lastClickTime = 0;
float restingSince = 0;
Ref<Object> tipped;

Ref<Object> ObjectAt(Vec2 point)
{
  const auto camera = Ui::camera();
  if (!camera) return {};
  const auto hits = HitTest::At(*camera, point);
  return hits.empty() ? Ref<Object>() : hits.front()->object();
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

void HoverOver(const Ref<Object>& object)
{
  if (object == Ui::hovered) return;
  const Ref<Object> before = std::exchange(Ui::hovered, object);
  Hover(before, false);
  Hover(object, true);
}

void Begin(const Touch& touch)
{
  const Ref<Object> object = ObjectAt(touch.position);
  holds.push_back({touch.id, object, object, false});
  current = holds.size() - 1;
  Ui::Select(object);
  if (!object) return;
  HoverOver(object);
  Send(object, "OnPress", true);
  if (object) Ui::onPress(object.get(), true);
}

void Move(Hold& hold, const Touch& touch)
{
  if (!hold.pressed || touch.delta == Vec2()) return;
  if (!hold.isDragging) {
    if ((touch.position - touch.start).length() * Ui::pixelSize() <= dragDistance) return;
    hold.isDragging = true;
    Send(hold.pressed, "OnDragStart");
    if (hold.pressed) Ui::onDragStart(hold.pressed.get());
  }
  Send(hold.pressed, "OnDrag", touch.delta);
  const Ref<Object> under = ObjectAt(touch.position);
  if (under == hold.over) return;
  const Ref<Object> before = std::exchange(hold.over, under);
  Send(before, "OnDragOut", hold.pressed);
  Send(under, "OnDragOver", hold.pressed);
}

void End(const Hold& hold, const Touch& touch)
{
  const Ref<Object> pressed = hold.pressed;
  if (pressed) {
    const Ref<Object> under = ObjectAt(touch.position);
    Send(pressed, "OnPress", false);
    if (pressed) Ui::onPress(pressed.get(), false);
    if (hold.isDragging) {
      Send(under, "OnDrop", pressed);
      Send(pressed, "OnDragEnd");
    } else if (under == pressed && pressed) {
      Send(pressed, "OnClick");
      const bool isSecond = lastClicked == pressed && Clock::time - lastClickTime < doubleClickTime;
      if (isSecond) Send(pressed, "OnDoubleClick");
      lastClicked = isSecond ? Ref<Object>() : pressed;
      lastClickTime = Clock::time;
    }
  }
  const bool isMouse = touch.id < 0;
  if (!isMouse) HoverOver({});
}

// A resting pointer asks for the tip of what lies under it.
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

}  // namespace

void Ui::ProcessTouches()
{
  for (const Touch& touch : std::vector<Touch>(Input::touches)) {
    lastEventPosition = touch.position;
    const auto hold =
        std::find_if(holds.begin(), holds.end(), [&](const Hold& h) { return h.finger == touch.id; });
    if (hold == holds.end()) {
      Begin(touch);
    } else {
      current = static_cast<size_t>(hold - holds.begin());
      Hold moved = *hold;
      Move(moved, touch);
      // A message may have handed the touch on to another object.
      if (current >= holds.size()) continue;
      if (holds[current].pressed == moved.pressed) holds[current] = moved;
    }
  }
  for (const Touch& touch : std::vector<Touch>(Input::lifted)) {
    lastEventPosition = touch.position;
    const auto hold =
        std::find_if(holds.begin(), holds.end(), [&](const Hold& h) { return h.finger == touch.id; });
    if (hold == holds.end()) continue;
    const Hold ended = *hold;
    holds.erase(hold);
    End(ended, touch);
  }
  for (Touch& touch : Input::touches) {
    const auto hold =
        std::find_if(holds.begin(), holds.end(), [&](const Hold& h) { return h.finger == touch.id; });
    touch.target = hold == holds.end() ? nullptr : hold->pressed.get();
  }
  if (Input::hasMouseMoved && Input::touches.empty()) HoverOver(ObjectAt(Input::mousePosition));
  Rest();
  if (controllerInput && Input::KeyDown("Return")) Send(selected, "OnSubmit");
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
  holds[current].pressed = object;
  holds[current].isDragging = true;
}

void Ui::Clear()
{
  holds.clear();
  hovered = selected = lastClicked = tipped = {};
  onHover.clear();
  onPress.clear();
  onDragStart.clear();
  touchCount = {};
  controllerInput = true;
}
