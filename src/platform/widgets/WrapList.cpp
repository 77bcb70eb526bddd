#include "platform/widgets/WrapList.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Reflection.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/ScrollView.h"
#include "platform/widgets/Ui.h"

REFLECT(WrapList, Component, itemSize, minIndex, maxIndex, cull, hideInactive, fromEnd, onInitializeItem,
        SortByPlace, SortByName, WrapContent)

void WrapList::Start()
{
  SortByPlace();
  WrapContent();
  if (panel_) panel_->onClipMove.AddOnce({this, &WrapList::OnClipMove});
  firstTime = false;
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
  return true;
}

void WrapList::TakeChildren()
{
  children.clear();
  for (Object* child : object()->children()) {
    if (!hideInactive || child->activeSelf()) children.emplace_back(child);
  }
}

void WrapList::SortByPlace()
{
  if (!FindScroll()) return;
  TakeChildren();
  std::stable_sort(children.begin(), children.end(), [this](const auto& a, const auto& b) {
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
  const int count = static_cast<int>(children.size());
  for (int i = 0; i < count; i++) {
    const auto place = static_cast<float>((fromEnd ? i - (count - 1) : i) * itemSize);
    children[i]->localPosition = isHorizontal_ ? Vec3(place, 0) : Vec3(0, -place);
    UpdateItem(children[i].get(), i);
  }
}

void WrapList::WrapContent()
{
  if (!panel_ && !FindScroll()) return;
  const auto scroll = panel_->object()->Get<ScrollView>();
  const auto corners = panel_->worldCorners();
  const Vec3 low = object()->ToLocal(corners[0]), high = object()->ToLocal(corners[2]);
  const Vec3 center = (low + high) / 2;
  const float reach = static_cast<float>(itemSize * static_cast<int>(children.size())) / 2;
  const float viewSize = isHorizontal_ ? high.x - low.x : high.y - low.y;
  bool isAtEnd = false;
  for (size_t i = 0; i < children.size(); i++) {
    Object& child = *children[i];
    const auto place = [&]() -> float& {
      return isHorizontal_ ? child.localPosition.x : child.localPosition.y;
    };
    const float middle = isHorizontal_ ? center.x : center.y;
    float distance = place() - middle;
    if (std::abs(distance) > reach) {
      const float before = place();
      place() += distance < 0 ? 2 * reach : -2 * reach;
      if (IsInRange(IndexOf(child))) {
        UpdateItem(&child, static_cast<int>(i));
        distance = place() - middle;
      } else {
        place() = before;
        isAtEnd = true;
      }
    } else if (firstTime) {
      UpdateItem(&child, static_cast<int>(i));
    }
    if (cull) Cull(child, distance, viewSize);
  }
  if (scroll) scroll->restrictWithinPanel = isAtEnd;
}

bool WrapList::IsInRange(int index) const
{
  return minIndex == maxIndex || (index >= minIndex && index <= maxIndex);
}

int WrapList::IndexOf(const Object& item) const
{
  const float place = isHorizontal_ ? item.localPosition.x : item.localPosition.y;
  return static_cast<int>(std::lround(place / static_cast<float>(itemSize)));
}

void WrapList::Cull(Object& child, float distance, float viewSize)
{
  const bool isInView = std::abs(distance) < (viewSize + static_cast<float>(itemSize)) / 2;
  const bool isPressed = Ui::selected && Ui::selected.get() == &child;
  if (isInView || !isPressed) child.SetActive(isInView);
}

void WrapList::UpdateItem(Object* item, int index)
{
  onInitializeItem(item, index, IndexOf(*item));
}

void WrapList::MoveAllItemsOffset(int moveIndex)
{
  const auto by = static_cast<float>(moveIndex * itemSize);
  const Vec3 way = isHorizontal_ ? Vec3(by, 0) : Vec3(0, by);
  for (const auto& child : children) child->localPosition += way;
  if (panel_) panel_->MoveContent(-way);
}
