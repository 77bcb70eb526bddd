/*
 * Scrolls content by moving the panel on the same object, whose visible region stays in place.
 * Dragging, the wheel, momentum and the bars all end in `Panel::MoveContent`, while a `SpringMove`
 * brings the content to a fixed goal. Momentum and spring exclude each other: whatever starts one
 * of them here ends the other. `LateUpdate` lets the content glide, updates the bars, and pulls
 * the content back or reports the end when it stops. `isUpdatingBars_` keeps content and bars from
 * answering each other's changes.
 */
#include "platform/widgets/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/SpringMove.h"
#include "platform/widgets/Ui.h"
#include "platform/widgets/WrapList.h"

REFLECT(ScrollView, Component, movement, contentPivot, restrictWithinPanel, dragEnabled, momentumAmount,
        onDragStarted, onDragFinished, onMomentumMove, onStoppedMoving, ResetPosition,
        OPTIONAL(horizontalBar, verticalBar, centering))

namespace {

constexpr float glideDamping = 9;
constexpr float springStrength = 13;
constexpr float slowest = 2;   // units in a second
constexpr float slack = 0.5f;  // smaller differences don't count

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
  const Bounds lines = list_ ? list_->extent() : Bounds();
  if (lines.empty()) return Ui::WidgetBounds(*object(), *object());
  // The extent is in the coordinates of the list, but `clipRect` is in those of this object, so
  // the corners are converted before the two are compared.
  const Placement toView = object()->worldPlacement().Inverse() * list_->object()->worldPlacement();
  Bounds content;
  content.Add(toView * lines.min);
  content.Add(toView * lines.max);
  return content;
}

bool ScrollView::canMoveHorizontally() const
{
  return movement != Move::Vertical && panel() && bounds().size().x > panel()->clipRect().width + slack;
}

bool ScrollView::canMoveVertically() const
{
  return movement != Move::Horizontal && panel() && bounds().size().y > panel()->clipRect().height + slack;
}

void ScrollView::ResetPosition()
{
  if (!panel()) return;
  // A running spring or momentum would move the content away again.
  DisableSpring();
  momentum = {};
  const Bounds content = bounds();
  if (content.empty()) return;
  const Vec2 offset = PivotOffset(contentPivot);
  const Rect view = panel()->clipRect();
  const Vec3 size = content.size();
  // The same point is taken in the content and in the view: with a pivot at the top, their upper
  // edges meet.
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
  // Here the bars lead: the content goes where their values say, and momentum and spring end.
  OnBarChanged();
}

void ScrollView::MoveRelative(Vec3 by)
{
  if (!panel()) return;
  panel()->MoveContent({by.x, by.y});
  UpdateBars();
}

// How far the content must move to fill the view. Smaller content is placed by its pivot.
Vec2 ScrollView::Overhang(const Bounds& content) const
{
  if (content.empty()) return {};
  const Rect view = panel()->clipRect();
  const Vec2 offset = PivotOffset(contentPivot);
  const auto along = [](float low, float high, float viewLow, float viewHigh, float pivot) {
    // In a view from -100 to 100, content from -150 to 60 must move by 40, and content from -80 to
    // 130 by -20. Content of size 100 with a pivot of 0.5 is placed from -50 to 50.
    const float size = high - low, viewSize = viewHigh - viewLow;
    if (size <= viewSize) return viewLow + (viewSize - size) * pivot - low;
    if (low > viewLow) return viewLow - low;
    return high < viewHigh ? viewHigh - high : 0.0f;
  };
  Vec2 by{along(content.min.x, content.max.x, view.x, view.right(), offset.x),
          along(content.min.y, content.max.y, view.y, view.top(), offset.y)};
  if (movement == Move::Vertical) by.x = 0;
  if (movement == Move::Horizontal) by.y = 0;
  return by;
}

bool ScrollView::RestrictWithinBounds(bool instant, bool horizontal, bool vertical)
{
  if (!panel()) return false;
  Vec3 by(Overhang(bounds()));
  if (!horizontal) by.x = 0;
  if (!vertical) by.y = 0;
  if (by.length() < 0.1f) return false;
  if (instant) {
    MoveRelative(by);
    momentum = {};
  } else {
    SpringMove::Begin(panel(), object()->localPosition + by, springStrength);
  }
  return true;
}

void ScrollView::DisableSpring()
{
  if (const auto spring = object()->Get<SpringMove>()) spring->SetEnabled(false);
}

bool ScrollView::isSpringing() const
{
  const auto spring = object()->Get<SpringMove>();
  // `DisableSpring` leaves the component on the object, so its presence alone doesn't mean
  // movement.
  return spring && spring->enabled();
}

bool ScrollView::isGliding() const
{
  constexpr float visible = 12;
  // Estimates the way that is left. A speed of 90 with a damping of 9 still covers about 10 units,
  // which no longer counts as visible.
  const Vec3 left = isSpringing() ? object()->Get<SpringMove>()->target - object()->localPosition
                                  : momentum * (momentumAmount / 100 / glideDamping);
  return left.length() > visible;
}

void ScrollView::Press(bool isPressed)
{
  // Only a press is refused. A release must get through, or `isPressed_` would stay set when
  // `dragEnabled` is switched off in between.
  if (isPressed && (!dragEnabled || !enabled())) return;
  isPressed_ = isPressed;
  if (isPressed) {
    isCaught_ = momentum != Vec3() || isSpringing();
    momentum = {};
    DisableSpring();
  } else {
    // This is cleared before the `||` below, which skips its second operand after a drag. A touch
    // that only stopped the content also reports an end.
    const bool wasCaught = std::exchange(isCaught_, false);
    if (std::exchange(isDragging_, false) || wasCaught) onDragFinished();
  }
}

void ScrollView::Drag(Vec2 delta)
{
  if (!dragEnabled || !enabled() || !panel()) return;
  if (!isDragging_) {
    isDragging_ = true;
    onDragStarted();
  }
  const Bounds content = bounds();
  const Rect view = panel()->clipRect();
  Vec3 by(delta * Ui::pixelSize());
  if (movement == Move::Vertical || content.size().x <= view.width + slack) by.x = 0;
  if (movement == Move::Horizontal || content.size().y <= view.height + slack) by.y = 0;
  if (Clock::delta > 0 && momentumAmount > 0) {
    // Scaled so that `Glide` gets units in a second: 10 units in 0.02 seconds are a speed of 500.
    // The newest movement counts for about two thirds, which smooths uneven frames.
    momentum = Lerp(momentum, by * (100 / momentumAmount / Clock::delta), 0.67f);
  }
  // Outside the edge the content moves only half as far as the finger.
  const Vec2 beyond = restrictWithinPanel ? Overhang(content) : Vec2();
  if (std::abs(beyond.x) > slack) by.x /= 2;
  if (std::abs(beyond.y) > slack) by.y /= 2;
  MoveRelative(by);
}

void ScrollView::Turn(float notches)
{
  if (!dragEnabled || !enabled() || !panel()) return;
  constexpr float unitsANotch = 120;
  Vec3 way;
  if (canMoveVertically()) {
    way.y = -notches * unitsANotch;
  } else if (canMoveHorizontally()) {
    way.x = notches * unitsANotch;
  } else {
    return;
  }
  // If it is still moving from the last turn, add the rest of that movement, but not beyond the edge.
  if (isSpringing()) way += object()->Get<SpringMove>()->target - object()->localPosition;
  // The bounds are shifted to the goal, and the goal is corrected by their overhang. So a turn
  // ends at the edge even without `restrictWithinPanel`.
  Bounds there = bounds();
  there.min += way;
  there.max += way;
  momentum = {};
  SpringMove::Begin(panel(), object()->localPosition + way + Vec3(Overhang(there)), springStrength);
}

void ScrollView::LateUpdate()
{
  if (momentum != Vec3()) Glide();
  UpdateBars();
  const bool isMoving = isDragging_ || isCaught_ || momentum != Vec3() || isSpringing();
  // Goes on only in the frame in which a movement has ended.
  if (!std::exchange(isMoving_, isMoving) || isMoving) return;
  // If it stops outside, it moves back.
  isMoving_ = restrictWithinPanel && !centering && RestrictWithinBounds(false);
  // If a spring has just started, the report waits until that has ended too.
  if (!isMoving_) onStoppedMoving();
}

void ScrollView::Glide()
{
  // While a finger rests on it, it also loses speed.
  Vec3 speed = momentum * (momentumAmount / 100);
  // This also lowers `speed`, from which the new momentum is calculated.
  const Vec3 way = SpringDampen(speed, glideDamping, Clock::delta);
  // With a `momentumAmount` of 0 the speed is 0 too, so the division isn't reached.
  momentum = speed.length() < slowest ? Vec3() : speed * (100 / momentumAmount);
  if (isPressed_) return;
  MoveRelative(way);
  // Beyond the edge the spring takes over from the momentum.
  if (restrictWithinPanel && !centering && RestrictWithinBounds(false)) momentum = {};
  onMomentumMove();
}

// Messages about the finger won't come any more. If the content is outside, it moves back when the view is
// shown again.
void ScrollView::OnDisable()
{
  // `isMoving_` keeps its value. If it was set, the next `LateUpdate` finds that the movement has
  // ended and pulls the content back.
  isPressed_ = isDragging_ = isCaught_ = false;
  momentum = {};
}

void ScrollView::UpdateBars()
{
  if (isUpdatingBars_ || !panel() || (!horizontalBar && !verticalBar)) return;
  const Bounds content = bounds();
  const Rect view = panel()->clipRect();
  const float wide = content.size().x - view.width, high = content.size().y - view.height;
  // `SetValue` calls `OnBarChanged` through `onChange`. Without the flag that would move the
  // content and end its momentum.
  isUpdatingBars_ = true;
  Guard(object().get(), [&] {
    // A bar is only visible when there is more content than fits.
    if (horizontalBar) {
      horizontalBar->object()->SetActive(wide > slack);
      // Content of 500 in a view of 200 has 300 hidden. If 75 of them are on the left, the value
      // is 0.25.
      horizontalBar->SetValue(wide > slack ? (view.x - content.min.x) / wide : 0);
    }
    if (verticalBar) {
      verticalBar->object()->SetActive(high > slack);
      // Counted from the top, as in a vertical `ProgressBar`. Beyond the edges `SetValue` limits
      // the result to 0 or 1.
      verticalBar->SetValue(high > slack ? (content.max.y - view.top()) / high : 0);
    }
  });
  isUpdatingBars_ = false;
}

void ScrollView::OnBarChanged()
{
  if (isUpdatingBars_ || !panel()) return;
  const Bounds content = bounds();
  const Rect view = panel()->clipRect();
  const float wide = content.size().x - view.width, high = content.size().y - view.height;
  Vec3 by;
  // The reverse of `UpdateBars`: a value of 0.25 with 300 hidden puts the left edge of the content
  // 75 to the left of the view. A direction without a bar, or without hidden content, stays as it
  // is.
  if (horizontalBar && wide > slack) by.x = view.x - horizontalBar->value() * wide - content.min.x;
  if (verticalBar && high > slack) by.y = view.top() + verticalBar->value() * high - content.max.y;
  momentum = {};
  DisableSpring();
  isUpdatingBars_ = true;
  Guard(object().get(), [&] { panel()->MoveContent(by); });
  isUpdatingBars_ = false;
}
