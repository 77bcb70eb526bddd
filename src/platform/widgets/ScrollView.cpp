#include "platform/widgets/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/SpringMove.h"
#include "platform/widgets/Ui.h"

REFLECT(ScrollView, Component, movement, contentPivot, restrictWithinPanel, dragEnabled, momentumAmount,
        horizontalBar, verticalBar, centering, onDragStarted, onDragFinished, onMomentumMove, onStoppedMoving,
        ResetPosition)

namespace {

constexpr float glideDamping = 9;
constexpr float springStrength = 13;
constexpr float slowest = 2;  // units a second

}  // namespace

Ref<Panel> ScrollView::panel() const
{
  return object()->Get<Panel>();
}

void ScrollView::Start()
{
  for (const auto& bar : {horizontalBar, verticalBar}) {
    if (bar) bar->onChange.AddOnce({this, &ScrollView::OnBarChanged});
  }
  UpdateBars();
}

Bounds ScrollView::bounds() const
{
  return Ui::WidgetBounds(*object(), *object());
}

bool ScrollView::canMoveHorizontally() const
{
  return movement != Move::Vertical && panel() && bounds().size().x > panel()->clipRegion.z + 0.5f;
}

bool ScrollView::canMoveVertically() const
{
  return movement != Move::Horizontal && panel() && bounds().size().y > panel()->clipRegion.w + 0.5f;
}

void ScrollView::ResetPosition()
{
  if (!panel()) return;
  DisableSpring();
  momentum = {};
  const Bounds content = bounds();
  if (content.empty()) return;
  const Vec2 offset = PivotOffset(contentPivot);
  const Rect view = panel()->clipRect();
  const Vec3 size = content.size();
  const Vec2 from{content.min.x + size.x * offset.x, content.min.y + size.y * offset.y};
  const Vec2 to{view.x + view.width * offset.x, view.y + view.height * offset.y};
  Vec3 by(to - from);
  if (movement == Move::Vertical) by.x = 0;
  if (movement == Move::Horizontal) by.y = 0;
  panel()->MoveContent(by);
  UpdateBars();
}

void ScrollView::UpdatePosition()
{
  OnBarChanged();
}

void ScrollView::MoveRelative(Vec3 by)
{
  if (!panel()) return;
  panel()->MoveContent({by.x, by.y});
  UpdateBars();
}

// How far the content must go so that no side of the view is bare; smaller content keeps its pivot side.
Vec2 ScrollView::Overhang(const Bounds& content) const
{
  if (content.empty()) return {};
  const Rect view = panel()->clipRect();
  const Vec2 offset = PivotOffset(contentPivot);
  const auto along = [](float low, float high, float viewLow, float viewHigh, float pivot) {
    const float size = high - low, viewSize = viewHigh - viewLow;
    if (size <= viewSize) return viewLow + (viewSize - size) * pivot - low;
    if (low > viewLow) return viewLow - low;
    return high < viewHigh ? viewHigh - high : 0.0f;
  };
  return {along(content.min.x, content.max.x, view.x, view.right(), offset.x),
          along(content.min.y, content.max.y, view.y, view.top(), offset.y)};
}

bool ScrollView::RestrictWithinBounds(bool instant, bool horizontal, bool vertical)
{
  if (!panel()) return false;
  Vec3 by(Overhang(bounds()));
  if (!horizontal || movement == Move::Vertical) by.x = 0;
  if (!vertical || movement == Move::Horizontal) by.y = 0;
  if (by.length() < 0.1f) return false;
  if (instant) {
    MoveRelative(by);
    momentum = {};
  } else {
    const Vec3 target = object()->localPosition + by;
    SpringMove::Begin(panel(), {std::round(target.x), std::round(target.y), target.z}, springStrength);
  }
  return true;
}

void ScrollView::DisableSpring()
{
  if (const auto spring = object()->Get<SpringMove>()) spring->SetEnabled(false);
}

void ScrollView::Press(bool isPressed)
{
  if (!dragEnabled || !enabled()) return;
  if (isPressed) {
    momentum = {};
    DisableSpring();
  } else if (isDragging_) {
    isDragging_ = false;
    if (restrictWithinPanel && !centering) RestrictWithinBounds(false);
    onDragFinished();
  }
  isPressed_ = isPressed;
}

void ScrollView::Drag(Vec2 delta)
{
  if (!dragEnabled || !enabled() || !panel()) return;
  if (!isDragging_) {
    isDragging_ = true;
    onDragStarted();
  }
  Vec3 by(delta * Ui::pixelSize());
  if (!canMoveHorizontally()) by.x = 0;
  if (!canMoveVertically()) by.y = 0;
  if (Clock::delta > 0) momentum = Lerp(momentum, by * (100 / momentumAmount / Clock::delta), 0.67f);
  // Beyond the edge it follows by half.
  const Vec2 beyond = restrictWithinPanel ? Overhang(bounds()) : Vec2();
  if (beyond.x != 0) by.x /= 2;
  if (beyond.y != 0) by.y /= 2;
  MoveRelative(by);
}

void ScrollView::LateUpdate()
{
  if (momentum == Vec3()) return;
  // Under a resting finger the speed dies down too.
  Vec3 speed = momentum * (momentumAmount / 100);
  const Vec3 way = SpringDampen(speed, glideDamping, Clock::delta);
  momentum = speed * (100 / momentumAmount);
  if (isPressed_) return;
  MoveRelative(way);
  if (restrictWithinPanel && !centering && RestrictWithinBounds(false)) momentum = {};
  onMomentumMove();
  if (speed.length() >= slowest) return;
  momentum = {};
  onStoppedMoving();
}

void ScrollView::UpdateBars()
{
  if (isUpdatingBars_ || !panel() || (!horizontalBar && !verticalBar)) return;
  isUpdatingBars_ = true;
  const Bounds content = bounds();
  const Rect view = panel()->clipRect();
  const float wide = content.size().x - view.width, high = content.size().y - view.height;
  if (horizontalBar) horizontalBar->SetValue(wide > 0.5f ? (view.x - content.min.x) / wide : 0);
  if (verticalBar) verticalBar->SetValue(high > 0.5f ? (content.max.y - view.top()) / high : 0);
  isUpdatingBars_ = false;
}

void ScrollView::OnBarChanged()
{
  if (isUpdatingBars_ || !panel()) return;
  const Bounds content = bounds();
  const Rect view = panel()->clipRect();
  const float wide = content.size().x - view.width, high = content.size().y - view.height;
  Vec3 by;
  if (horizontalBar && wide > 0.5f) by.x = view.x - horizontalBar->value() * wide - content.min.x;
  if (verticalBar && high > 0.5f) by.y = view.top() + verticalBar->value() * high - content.max.y;
  isUpdatingBars_ = true;
  panel()->MoveContent(by);
  isUpdatingBars_ = false;
}
