/*
 * Brings a child of this object to the middle of the scroll view and repeats this after each drag
 * while enabled. `Recenter` works out where the scrolling would end and picks the nearest active
 * child there. `NextPage` may replace it with a neighbor, and `CenterOn` starts the spring and
 * reports the child. `mCenteredObject` connects one drag with the next, since a page is turned
 * only when the nearest child is still the centered one. `CenterOn` moves nothing until
 * `mScrollView` is set, which `FindScroll` does.
 */
#include "ui/lists/UICenterOnChild.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "platform/scene/Object.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/SpringMove.h"
#include "platform/widgets/WrapList.h"

REFLECT(UICenterOnChild, Component, springStrength, nextPageThreshold, bRecenterOnEnable)

namespace {

Vec3 Middle(const Panel& panel)
{
  const auto corners = panel.worldCorners();
  // Corners 0 and 2 are diagonally opposite, so the point halfway between them is the middle.
  return (corners[0] + corners[2]) * 0.5f;
}

}  // namespace

void UICenterOnChild::OnEnable()
{
  if (!mScrollView) return;
  mScrollView->centering = this;
  if (bRecenterOnEnable) Recenter();
}

void UICenterOnChild::OnDisable()
{
  // Another component may have taken over the scroll view in the meantime, so only the own entry
  // is cleared.
  if (mScrollView && mScrollView->centering == this) mScrollView->centering = {};
}

bool UICenterOnChild::FindScroll()
{
  // This early return also ensures that the callbacks below are added once; otherwise one drag
  // would center several times.
  if (mScrollView) return true;
  mScrollView = object()->GetInParents<ScrollView>();
  if (!mScrollView) {
    SetEnabled(false);
    return false;
  }
  mScrollView->centering = this;
  const Delegate<void()> onDragFinished(this, &UICenterOnChild::OnDragFinished);
  mScrollView->onDragFinished += onDragFinished;
  for (const auto& bar : {mScrollView->horizontalBar, mScrollView->verticalBar}) {
    if (bar) bar->onDragFinished += onDragFinished;
  }
  return true;
}

void UICenterOnChild::OnDragFinished()
{
  // The callbacks stay registered when the component is disabled, so the check has to be here.
  if (enabled()) Recenter();
}

void UICenterOnChild::Recenter()
{
  if (!FindScroll()) return;
  const auto panel = mScrollView->panel();
  if (!panel || object()->childCount() == 0) return;
  // The point where the scrolling would stop by itself.
  Vec3 momentum = mScrollView->momentum * mScrollView->momentumAmount;
  // The momentum is subtracted because content that moves to the right brings what lies left of
  // the middle into view.
  const Vec3 center = Middle(*panel), picking = center - SpringDampen(momentum, 9, 2) * 0.01f;

  std::vector<Ref<Object>> pages;
  // The order of `pages` matters, because `NextPage` takes the neighbors in it as the previous and
  // the next page.
  if (const auto grid = object()->Get<GridLayout>()) {
    pages = grid->GetChildList();
  } else {
    for (Object* child : object()->children()) pages.emplace_back(child);
  }
  std::erase_if(pages, [](const auto& page) { return !page->activeInScene(); });
  // The call without a target clears `mCenteredObject` and still informs `onCenter`.
  if (pages.empty()) return CenterOn({}, center);
  const Ref<Object> nearest =
      *std::min_element(pages.begin(), pages.end(), [&](const auto& a, const auto& b) {
        return (a->position() - picking).length() < (b->position() - picking).length();
      });
  CenterOn(NextPage(pages, nearest), center);
}

// When the finger has moved far enough and the same page is still the nearest, this returns the next page.
Ref<Object> UICenterOnChild::NextPage(const std::vector<Ref<Object>>& pages, const Ref<Object>& nearest) const
{
  // After the last finger has left the screen `touches` is empty, and the way it moved is read
  // from `lifted`.
  const auto& fingers = Input::touches.empty() ? Input::lifted : Input::touches;
  const float threshold = std::abs(nextPageThreshold);
  // A threshold of 0 turns this off. If another child is the nearest, the drag has already changed
  // the page and must not skip one more.
  if (threshold <= 0 || fingers.empty() || nearest != mCenteredObject) return nearest;
  const Vec2 way = fingers[0].position - fingers[0].start;
  const float delta = mScrollView->movement == ScrollView::Move::Horizontal ? way.x
                      : mScrollView->movement == ScrollView::Move::Vertical ? way.y
                                                                            : way.length();
  const bool goesRound = static_cast<bool>(object()->Get<WrapList>());
  // `nearest` comes from `pages`, so `place` is never `end()` and can be used without a check.
  const auto place = std::find(pages.begin(), pages.end(), nearest);
  // With a threshold of 50, a finger that moved 80 to the right leads to the previous page, and 80
  // to the left to the next. At either end the page stays, unless a `WrapList` lets it go round.
  if (delta > threshold) {
    if (place != pages.begin()) return *std::prev(place);
    return goesRound ? pages.back() : pages.front();
  }
  if (delta < -threshold) {
    if (std::next(place) != pages.end()) return *std::next(place);
    return goesRound ? pages.front() : pages.back();
  }
  return nearest;
}

void UICenterOnChild::CenterOn(const Ref<Object>& target, Vec3 panelCenter)
{
  const auto panel = mScrollView ? mScrollView->panel() : Ref<Panel>();
  mCenteredObject = panel ? target : Ref<Object>();
  if (mCenteredObject) {
    const auto space = panel->object();
    // Both points are converted to the panel's own space, so that their difference fits
    // `localPosition`. A child 300 to the right of the middle moves the panel 300 to the left.
    // Axes that can't scroll are set to 0 below.
    Vec3 offset = space->ToLocal(target->position()) - space->ToLocal(panelCenter);
    if (!mScrollView->canMoveHorizontally()) offset.x = 0;
    if (!mScrollView->canMoveVertically()) offset.y = 0;
    offset.z = 0;
    const auto spring = SpringMove::Begin(panel, space->localPosition - offset, springStrength);
    if (onFinished) spring->onFinished = onFinished;
  }
  if (onCenter) onCenter(mCenteredObject.get());
}

void UICenterOnChild::CenterOn(const Ref<Object>& target)
{
  CenterBeside(target, 0);
}

void UICenterOnChild::LeftOn(const Ref<Object>& target)
{
  CenterBeside(target, -0.25f);
}

void UICenterOnChild::RightOn(const Ref<Object>& target)
{
  CenterBeside(target, 0.25f);
}

void UICenterOnChild::CenterBeside(const Ref<Object>& target, float widths)
{
  const auto panel = mScrollView ? mScrollView->panel() : Ref<Panel>();
  if (!panel) return;
  const auto corners = panel->worldCorners();
  // In a panel 800 wide, -0.25 gives a point 200 left of the middle, which is the center of the
  // left half, and the target comes to rest there.
  CenterOn(target, Middle(*panel) + Vec3(std::abs(corners[2].x - corners[0].x) * widths, 0));
}
