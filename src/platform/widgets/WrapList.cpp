/*
 * Keeps a row of lines around the middle of the panel's view by moving far ones a whole row length
 * onward. Sorting finds the panel and direction, collects the children and places them. After
 * that, each clip move runs `WrapContent`, which moves lines, reports their new index and hides
 * those out of view. A line's index is computed from its position and not stored, so a line must
 * be in place before it is reported.
 */
#include "platform/widgets/WrapList.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Reflection.h"
#include "platform/base/Rounding.h"
#include "platform/scene/Guard.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/ScrollView.h"
#include "platform/widgets/Ui.h"

REFLECT(WrapList, Component, itemSize, minIndex, maxIndex, cull, hideInactive, fromEnd, onInitializeItem,
        SortByPlace, SortByName, WrapContent)

void WrapList::Start()
{
  // Sorting comes first, as it fills `children` and finds the panel. `firstTime` is still true in
  // the first `WrapContent`, so that lines which needn't move are reported too.
  SortByPlace();
  WrapContent();
  firstTime = false;
  if (panel_) panel_->onClipMove.AddOnce({this, &WrapList::OnClipMove});
}

void WrapList::OnClipMove(Panel*)
{
  if (enabled()) WrapContent();
}

bool WrapList::FindScroll()
{
  panel_ = object()->GetInParents<Panel>();
  const auto scroll = panel_ ? panel_->object()->Get<ScrollView>() : Ref<ScrollView>();
  if (!scroll) return false;
  isHorizontal_ = scroll->movement == ScrollView::Move::Horizontal;
  scroll->SetList(this);
  return true;
}

void WrapList::TakeChildren()
{
  children.clear();
  for (Object* child : object()->children()) {
    if (!child->isLeaving() && (!hideInactive || child->activeSelf())) children.emplace_back(child);
  }
}

float& WrapList::PlaceOf(Object& line) const
{
  return isHorizontal_ ? line.localPosition.x : line.localPosition.y;
}

void WrapList::SortByPlace()
{
  if (!FindScroll()) return;
  TakeChildren();
  std::stable_sort(children.begin(), children.end(), [this](const auto& a, const auto& b) {
    // Vertical lines sort by falling y, as the list runs downwards. Lines at the same place keep
    // their order.
    return isHorizontal_ ? a->localPosition.x < b->localPosition.x : a->localPosition.y > b->localPosition.y;
  });
  PlaceChildren();
}

void WrapList::SortByName()
{
  if (!FindScroll()) return;
  TakeChildren();
  std::stable_sort(children.begin(), children.end(),
                   [](const auto& a, const auto& b) { return a->name < b->name; });
  PlaceChildren();
}

void WrapList::PlaceChildren()
{
  const std::vector<Ref<Object>> lines = children;  // a copy, as a callback may change the list
  const int count = static_cast<int>(lines.size());
  for (int i = 0; i < count; i++) {
    if (!lines[i]) continue;
    // With four lines of 100 and `fromEnd`, the first gets -300, which is y = 300 in a vertical
    // list, and the last gets 0.
    const auto place = static_cast<float>((fromEnd ? i - (count - 1) : i) * itemSize);
    lines[i]->localPosition = isHorizontal_ ? Vec3(place, 0) : Vec3(0, -place);
    UpdateItem(lines[i].get(), i);
  }
}

void WrapList::WrapContent()
{
  // With an `itemSize` of 0, `round` would be 0 too, and `Wrap` divides by it.
  if ((!panel_ && !FindScroll()) || itemSize <= 0) return;
  // Opposite corners of the view, converted into the list's own coordinates to be comparable with
  // the positions of the lines.
  const auto corners = panel_->worldCorners();
  const Vec3 low = object()->ToLocal(corners[0]), high = object()->ToLocal(corners[2]);
  const float middle = isHorizontal_ ? (low.x + high.x) / 2 : (low.y + high.y) / 2;
  const float viewSize = isHorizontal_ ? high.x - low.x : high.y - low.y;
  // The length of the whole row. Moves are multiples of it, so lines keep their spacing and don't
  // land on each other.
  const float round = static_cast<float>(itemSize * static_cast<int>(children.size()));
  bool isAtEnd = false;
  for (size_t i = 0; i < children.size(); i++) {  // a copy, as a callback may change the list
    const Ref<Object> line = children[i];
    if (!line) continue;
    const bool isOutside = std::abs(PlaceOf(*line) - middle) > round / 2;
    // A line outside is reported only if it really moved, the others only the first time.
    if (isOutside ? Wrap(*line, PlaceOf(*line) - middle, round) : firstTime) {
      UpdateItem(line.get(), static_cast<int>(i));
    }
    // The callback may have destroyed the line.
    if (!line) continue;
    const float distance = PlaceOf(*line) - middle;
    // Measured again after the move: a line still too far away found no entry to show, so the list
    // has reached an end.
    isAtEnd |= isOutside && std::abs(distance) > round / 2;
    if (!cull) continue;
    const bool isShown = IsShown(static_cast<int>(i), distance, viewSize);
    if (isShown || !Ui::IsHeld(*line)) line->SetActive(isShown);
  }
  if (const auto scroll = panel_->object()->Get<ScrollView>()) scroll->restrictWithinPanel = isAtEnd;
}

// Moves a line that is too far from the middle of the view to the other end of the lines, as far as there are
// entries. False when it doesn't move.
bool WrapList::Wrap(Object& line, float distance, float round)
{
  // A reference into the object's position, so adding to it below moves the line.
  float& place = PlaceOf(line);
  const float way = distance < 0 ? round : -round;
  const auto fits = [&](float turns) { return IsInRange(IndexAt(place + way * turns)); };
  // The fewest turns that bring the line within half a row. With five lines of 100 and a distance
  // of 800, (800 - 250) / 500 = 1.1 gives 2 turns, and the line ends at -200. If that index is out
  // of range, fewer turns are tried.
  const float wanted = std::ceil((std::abs(distance) - round / 2) / round);
  float turns = wanted;
  while (turns > 0 && !fits(turns)) turns--;
  // If the list got shorter, the line must move even if it is near enough.
  if (turns == 0 && !fits(0) && fits(wanted + 1)) turns = wanted + 1;
  place += way * turns;
  return turns > 0;
}

bool WrapList::IsInRange(int index) const
{
  return minIndex == maxIndex || (index >= minIndex && index <= maxIndex);
}

bool WrapList::IsShown(int, float distance, float viewSize) const
{
  // One `itemSize` of margin: with a view of 600 and lines of 100, a line is shown while it is
  // less than 400 from the middle.
  return std::abs(distance) < viewSize / 2 + static_cast<float>(itemSize);
}

int WrapList::IndexAt(float place) const
{
  return RoundToInt(place / static_cast<float>(std::max(itemSize, 1)));
}

void WrapList::UpdateItem(Object* item, int index)
{
  onInitializeItem(item, index, IndexAt(PlaceOf(*item)));
}

void WrapList::MoveAllItemsOffset(int moveIndex)
{
  // Lines and panel content move by opposite amounts, so the picture stays while the indices
  // change. With lines of 100, a `moveIndex` of 3 adds 300 to each place and moves the content by
  // -300.
  const auto by = static_cast<float>(moveIndex * itemSize);
  for (const auto& line : children) {
    if (line) PlaceOf(*line) += by;
  }
  if (!panel_) return;
  // The visible entries stay the same, so the callback isn't needed.
  decltype(onInitializeItem) told;
  // Reports made while the content moves go to an empty event. The second swap must be reached in
  // every case, or the list would lose its callback.
  std::swap(told, onInitializeItem);
  Guard(object().get(), [&] { panel_->MoveContent(isHorizontal_ ? Vec3(-by, 0) : Vec3(0, -by)); });
  std::swap(told, onInitializeItem);
}

Bounds WrapList::extent() const
{
  if (minIndex >= maxIndex || !enabled()) return {};
  Bounds line;  // relative to the line's own position
  for (const auto& child : children) {
    const Bounds seen = child && child->activeSelf() ? Ui::WidgetBounds(*child, *object()) : Bounds();
    if (seen.empty()) continue;
    line.Add(seen.min - child->localPosition);
    line.Add(seen.max - child->localPosition);
  }
  // With no visible line to measure, a line counts as one `itemSize` long and centred on its
  // position.
  if (line.empty()) {
    const float half = static_cast<float>(itemSize) / 2;
    line.Add(isHorizontal_ ? Vec2{-half, 0} : Vec2{0, -half});
    line.Add(isHorizontal_ ? Vec2{half, 0} : Vec2{0, half});
  }
  Bounds whole;
  // The two outermost lines are enough, as the others lie between them. With indices -9 to 0 and
  // lines reaching 50 to both sides of their position, a vertical list of 100 spans -950 to 50.
  for (const int index : {minIndex, maxIndex}) {
    const auto place = static_cast<float>(index * itemSize);
    const Vec3 at = isHorizontal_ ? Vec3(place, 0) : Vec3(0, place);
    whole.Add(line.min + at);
    whole.Add(line.max + at);
  }
  return whole;
}
