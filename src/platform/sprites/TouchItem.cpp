/*
 * Sends touches to the item in front under the finger, one held item at a time. Process handles
 * the touches first, then the lifted fingers, then calls onInputUpdate. The held item, the id of
 * its finger and the flag for still being on it belong together: a new touch sets all three, after
 * Release has ended the hold before it. Handlers run through Tell, which skips an empty item.
 */
#include "platform/sprites/TouchItem.h"

#include <algorithm>

#include "platform/base/Reflection.h"
#include "platform/input/HitTest.h"
#include "platform/input/Input.h"
#include "platform/input/TouchCamera.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Scene.h"

REFLECT(TouchItem, Component, onDown, onUp, onRelease, onHoverOver, onHoverOut)

bool TouchItems::enabled = true;
Ref<TouchItem> TouchItems::pressed;
Event<> TouchItems::onInputUpdate;

namespace {

int heldBy = 0;          // number of the finger
bool isStillOn = false;  // the finger is still on the object

Ref<TouchItem> TopItem(Vec2 point)
{
  const auto touchCamera = TouchCamera::main();
  const auto camera = touchCamera ? touchCamera->object()->Get<Camera>() : Ref<Camera>();
  if (!camera) return {};
  // The filter turns down colliders whose object has no TouchItem or one that is switched off.
  const auto top = HitTest::Top(*camera, point, [](const Collider& collider) {
    const auto item = collider.object()->Get<TouchItem>();
    return item && item->isOn();
  });
  return top ? top->object()->Get<TouchItem>() : Ref<TouchItem>();
}

void Tell(const Ref<TouchItem>& item, Event<> TouchItem::*event)
{
  if (item) Guard(item->object().get(), [&] { ((*item).*event)(); });
}

void Release()
{
  // Emptied before the handlers run, so they already find nothing pressed, and a second Release
  // tells nobody.
  const Ref<TouchItem> item = std::exchange(TouchItems::pressed, {});
  if (isStillOn) Tell(item, &TouchItem::onUp);
  Tell(item, &TouchItem::onRelease);
  if (isStillOn) Tell(item, &TouchItem::onHoverOut);
}

}  // namespace

std::vector<Ref<Collider>> TouchItems::At(const Camera& camera, Vec2 screenPoint)
{
  return HitTest::At(camera, screenPoint);
}

void TouchItems::Process()
{
  for (size_t i = 0; i < Input::touches.size(); i++) {
    const Touch touch = Input::touches[i];
    // `enabled` holds back only new touches. A finger that already holds an item can still leave
    // it and be lifted.
    if (enabled && touch.hasBegun) {
      Release();  // another finger may rest on something
      pressed = TopItem(touch.position);
      heldBy = touch.id;
      isStillOn = true;
      if (pressed) pressed->touchPosition = touch.position;
      Tell(pressed, &TouchItem::onHoverOver);
      Tell(pressed, &TouchItem::onDown);
    } else if (pressed && touch.id == heldBy && touch.delta != Vec2()) {
      pressed->touchPosition = touch.position;
      // Leaving is final: a finger that slides back causes no new onDown. The item stays in
      // `pressed`, so it still gets onRelease later, but no second onUp or onHoverOut.
      if (isStillOn && TopItem(touch.position) != pressed) {
        isStillOn = false;
        Tell(pressed, &TouchItem::onUp);
        Tell(pressed, &TouchItem::onHoverOut);
      }
    }
  }
  for (size_t i = 0; i < Input::lifted.size(); i++) {
    if (Input::lifted[i].id == heldBy) Release();
  }
  Guard(nullptr, [] { onInputUpdate(); });
}

void TouchItems::Clear()
{
  enabled = true;
  pressed = {};
  onInputUpdate.clear();
}
