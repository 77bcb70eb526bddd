#pragma once

#include "platform/base/Event.h"
#include "platform/base/Vector.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Object.h"

// The interface as a whole: its root and camera, conversions between its spaces, and the touches of its
// widgets.
//
// A touch goes to the topmost collider under it. That object gets messages, which an `EventListener` hands on
// and every other component may list too: OnPress(bool), OnHover(bool), OnSelect(bool), OnDragStart(),
// OnDrag(delta), OnDragEnd(), OnDragOver(object), OnDragOut(object), OnDrop(object), OnClick(),
// OnDoubleClick(), OnTooltip(bool), OnSubmit().
struct Ui {
  static Ref<Object> root();                      // none before the main scene is loaded
  static Object* WindowOf(const Object& object);  // what stands directly below the root; none outside it
  static Ref<Camera> camera();
  static float activeHeight();  // units that the root shows from its lower to its upper edge
  static float pixelSize();     // units a screen pixel

  static Event<Object*, bool> onHover, onPress;  // of any widget, after its own messages
  static Event<Object*> onDragStart;
  static Event<Object*> onGrayTap;  // of what is gray and switched off; what lies below isn't clicked then
  static Vec2 lastEventPosition;
  static Ref<Object> hovered;  // what lies under the pointer or finger, also while that drags something
  static Ref<Object> selected;
  static void Select(Ref<Object> object);
  // The running touch goes on with this object, as a drag: it gets the moves and the end. The one that had it
  // hears OnPress(false).
  static void TakeTouch(Ref<Object> object);
  static bool IsHeld(const Object& object);  // a finger is on it or on something below it
  // The touch that has just begun follows a click at the same place so soon that it means what stood there.
  static bool IsSecondClick();
  static Delegate<int()> touchCount;  // what counts as the number of fingers; unset: all that are there
  static bool controllerInput;        // keys and game pads
  static void ProcessTouches();       // each frame, before anything of the map
  static void Clear();

  static Vec3 ScreenToParent(Vec2 point, const Object& object);
  static Vec3 ScreenToLocal(Vec2 point, const Object& object);
  static Vec2 FromReference(Vec2 point);  // a point of the 1280 x 720 layout on this screen, in pixels
  static Bounds WidgetBounds(const Object& content, const Object& space, bool hiddenToo = false);
  // Its pivot goes to the point, then it is moved left and up until it lies on the screen.
  static void FitOnScreen(Object& object, Vec2 screenPoint);
  static void AddWidgetCollider(Object& object);  // a box around its widgets
  static int NextDepth();                         // above every open panel
};
