/*
 * Fills a list from the active children of its object and lets its cells go round only while that
 * is enabled.
 */
#include "ui/lists/UIWrapContentVoidable.h"

#include <algorithm>

#include "platform/base/Reflection.h"

REFLECT(UIWrapContentVoidable, WrapList)

void UIWrapContentVoidable::WrapContent()
{
  if (m_IsEnabled) WrapList::WrapContent();
}

void UIWrapContentVoidable::ResetChildList(bool resetPosition)
{
  if (!FindScroll()) return;
  children.clear();
  for (Object* child : object()->children()) {
    if (!child->isLeaving() && (!hideInactive || child->activeInScene())) children.emplace_back(child);
  }
  // A copy, so that the loop stays valid if an update changes `children`.
  const auto lines = children;
  for (size_t i = 0; i < lines.size(); i++) {
    if (lines[i]) UpdateItem(lines[i].get(), static_cast<int>(i));
  }
  // Items got their numbers in the order of the object's children; from here on the list is in the
  // order on the screen, from the left or from the top.
  std::stable_sort(children.begin(), children.end(), [this](const auto& a, const auto& b) {
    return isHorizontal_ ? a->localPosition.x < b->localPosition.x : a->localPosition.y > b->localPosition.y;
  });
  if (resetPosition) PlaceChildren();
}
