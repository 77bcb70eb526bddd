#pragma once

#include "platform/base/Event.h"
#include "platform/base/Vector.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Object.h"

// The root and the camera of all windows, conversions between coordinates, and the touches of widgets.
//
// A touch goes to the front collider at its point. The object gets messages. `EventListener` passes them to
// callbacks, and other components can have them in their REFLECT list: OnPress(bool), OnHover(bool),
// OnSelect(bool), OnDragStart(), OnDrag(delta), OnDragEnd(), OnDragOver(object), OnDragOut(object),
// OnDrop(object), OnClick(), OnDoubleClick(), OnTooltip(bool), OnSubmit().
//
// A drag that begins inside a `ScrollView` moves its content, also when it begins on a button. `TakeTouch`
// ends that, and a `DragScroll` can change it.
struct Ui {
  static Ref<Object> root();  // none before the main scene is loaded
  // The window with this object, directly below the root; none outside.
  static Object* WindowOf(const Object& object);
  static Ref<Camera> camera();
  static float activeHeight();  // height of the screen in units of windows
  static float pixelSize();     // units for one pixel of the screen

  // For all widgets, after their own messages. `onHover` is also called each time the mouse wheel turns.
  static Event<Object*, bool> onHover, onPress;
  static Event<Object*> onDragStart;
  static Event<Object*> onGrayTap;  // a tap on a gray or new object that does nothing, see `TakesTap`
  static void Click(const Ref<Object>& object);  // as if the player had tapped it
  // Called for each click instead of the widget's reaction. It must call `react`.
  static Delegate<void(Object&, const Delegate<void()>& react)> aroundClick;
  static Vec2 lastEventPosition;
  static Ref<Object> hovered;  // the object under the pointer or finger, also during a drag
  static Ref<Object> selected;
  static void Select(Ref<Object> object);
  // The running touch continues on this object as a drag, which moves no list. The old object gets
  // OnPress(false).
  static void TakeTouch(Ref<Object> object);
  static bool IsHeld(const Object& object);  // whether a finger presses it or an object below it
  // Whether a touch that begins at this point can be a tap. Nothing takes a tap before the player can have
  // seen it, nor the second half of a double tap whose first half has hit something else. So a button that
  // players tap again and again must stay shown between the taps.
  static bool TakesTap(Vec2 point);
  // Call this when an object asks a question, or begins to show something else, and when a window opens in
  // which a single tap on this button pays, uses or gives away something. Then nothing in it takes a tap for
  // so many seconds, and `SeenFor` begins anew.
  static void ShowsNew(Object& object, double pause = timeToSee);
  static constexpr double timeToSee = 0.4;
  // For how many seconds the player has seen what this object shows now, at most `longSeen`.
  static double SeenFor(const Ref<Object>& object);
  static constexpr double longSeen = 5;
  // Whether a touch that begins now comes so soon after a tap at the same place that it may be the second
  // half of a double tap. When a touch ends: whether it was such a half, on the same object as the first one.
  static bool IsDoubleTap();
  static constexpr double doubleTapTime = 0.4;  // between its halves
  static bool controllerInput;                  // keys and game pads
  static void ProcessTouches();                 // called each frame, before the map's touches
  static void Clear();

  static Vec3 ScreenToParent(Vec2 point, const Object& object);
  static Vec3 ScreenToLocal(Vec2 point, const Object& object);
  // Converts a point of a 1280 x 720 layout into pixels of this screen.
  static Vec2 FromReference(Vec2 point);
  static Bounds WidgetBounds(const Object& content, const Object& space, bool hiddenToo = false);
  // Moves the object's pivot to the point, and then just far enough that the whole object is on the screen.
  static void FitOnScreen(Object& object, Vec2 screenPoint);
  static void AddWidgetCollider(Object& object);  // adds a collider around its widgets
  static int NextDepth();                         // in front of all open panels
};
