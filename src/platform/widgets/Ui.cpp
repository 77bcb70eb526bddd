/*
 * Finds the root and camera of the windows, converts screen points into object coordinates and
 * measures widgets. The conversions go through the camera, which itself is looked up from the
 * root. Placing an object, or giving it a collider, builds on the bounds that are collected from
 * its tree of widgets.
 */
#include "platform/widgets/Ui.h"

#include <algorithm>
#include <cmath>

#include "platform/drawing/SceneWalk.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Collider.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Widget.h"

namespace {

// Searches only once and keeps the result while it exists.
template <class T, class Find>
Ref<T> Kept(Ref<T>& kept, Find find)
{
  // A search that finds nothing leaves `kept` empty, so the next call searches again. That lets
  // `root` be asked before its scene is there.
  if (!kept) kept = find();
  return kept;
}

void AddWidgets(const Object& object, const Placement& placement, bool hiddenToo, Bounds& bounds)
{
  // A hidden object ends the walk here, so its children don't count either. A disabled widget is
  // skipped alone, and its children still count.
  if (!hiddenToo && !object.activeSelf()) return;
  for (const auto& component : object.components()) {
    const auto* widget = component->AsRenderer() ? dynamic_cast<const Widget*>(component.get()) : nullptr;
    if (!widget || (!hiddenToo && !widget->enabled())) continue;
    const Rect box = BoxAround(placement, widget->place());
    bounds.Add({box.x, box.y});
    bounds.Add({box.right(), box.top()});
  }
  for (const Object* child : object.children()) {
    if (!child->isLeaving()) AddWidgets(*child, placement * child->placement(), hiddenToo, bounds);
  }
}

Ref<Object> knownRoot;
Ref<Camera> knownCamera;

}  // namespace

Ref<Object> Ui::root()
{
  return Kept(knownRoot, [] { return Scene::FindTag("GuiRoot"); });
}

Object* Ui::WindowOf(const Object& object)
{
  const Object* top = root().get();
  // Climbs until the parent is the root. From the root itself or from outside it, the climb runs
  // past the topmost object and gives none.
  Ref<Object> at = const_cast<Object*>(&object);
  while (at && at->parent().get() != top) at = at->parent();
  // Without a root, the loop stops at the topmost object, which is no window.
  return top ? at.get() : nullptr;
}

Ref<Camera> Ui::camera()
{
  return Kept(knownCamera, [] {
    const auto top = root();
    return top ? Camera::For(*top) : Ref<Camera>();
  });
}

float Ui::activeHeight()
{
  return Screen::uiHeight();
}

float Ui::pixelSize()
{
  return activeHeight() / static_cast<float>(Screen::height);
}

Vec3 Ui::ScreenToParent(Vec2 point, const Object& object)
{
  const auto parent = object.parent();
  // Without a camera, the pixels themselves serve as world coordinates.
  const Vec3 world = camera() ? camera()->ScreenToWorld(Vec3(point)) : Vec3(point);
  const Vec3 local = parent ? parent->ToLocal(world) : world;
  return {local.x, local.y};
}

Vec3 Ui::ScreenToLocal(Vec2 point, const Object& object)
{
  const Vec3 local = object.ToLocal(camera() ? camera()->ScreenToWorld(Vec3(point)) : Vec3(point));
  return {local.x, local.y};
}

Vec2 Ui::FromReference(Vec2 point)
{
  // On a screen 1920 pixels wide, x = 640 becomes 960. Both axes scale on their own, so the shape
  // of the layout isn't kept on other aspect ratios.
  return {point.x * static_cast<float>(Screen::width) / 1280,
          point.y * static_cast<float>(Screen::height) / 720};
}

Bounds Ui::WidgetBounds(const Object& content, const Object& space, bool hiddenToo)
{
  Bounds bounds;
  // Leads from the content through the world into `space`, so the boxes are measured along the
  // axes of `space`.
  const Placement toSpace = space.worldPlacement().Inverse();
  AddWidgets(content, toSpace * content.worldPlacement(), hiddenToo, bounds);
  return bounds;
}

void Ui::FitOnScreen(Object& object, Vec2 screenPoint)
{
  // The object must be at the point before it is measured, as the bounds depend on its position.
  object.localPosition = ScreenToParent(screenPoint, object);
  const auto parent = object.parent();
  const Bounds box = WidgetBounds(object, parent ? *parent : object);
  if (!box.empty()) {
    const Vec2 size(static_cast<float>(Screen::width), static_cast<float>(Screen::height));
    // `low` is the move that brings the box to the left and bottom edges, `high` the one to the
    // right and top edges. If the box spans 900 to 1100 and the screen ends at 1000, high.x is
    // -100 and low.x is -900, so x moves by -100. When the box is larger than the screen, the
    // outer max and min let the left and top edges win.
    const Vec3 low = ScreenToParent({}, object) - box.min, high = ScreenToParent(size, object) - box.max;
    object.localPosition.x += std::max(std::min(0.0f, high.x), low.x);
    object.localPosition.y += std::min(std::max(0.0f, low.y), high.y);
  }
  object.localPosition = {std::round(object.localPosition.x), std::round(object.localPosition.y)};
}

void Ui::AddWidgetCollider(Object& object)
{
  auto collider = object.Get<Collider>();
  if (!collider) collider = object.Add<Collider>();
  // Counts hidden widgets too, so the collider also covers those that are shown later.
  const Bounds box = WidgetBounds(object, object, true);
  collider->shape = Collider::Shape::Box;
  collider->center = box.center();
  collider->size = box.size();
}

int Ui::NextDepth()
{
  // Without a root or panels, the result is 1.
  int highest = 0;
  if (root()) {
    for (const auto& panel : root()->GetInChildren<Panel>(false)) highest = std::max(highest, panel->depth);
  }
  return highest + 1;
}
