/*
 * Arranges an object's children as a table. Reposition collects and sorts them, then uses
 * PlaceCells if a cell size is given, or PlaceBySize, which measures their widgets. Both build the
 * table from the top left, with rows going towards negative y, and end with MoveToPivot, which
 * shifts all children by a share of the total size. It runs at the start, on a direct call, or in
 * the next Update after `repositionNow` was set.
 */
#include "platform/widgets/GridLayout.h"

#include <algorithm>

#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"

REFLECT(GridLayout, Component, cellWidth, cellHeight, perLine, arrange, sort, compare, pivot, padding,
        hideInactive, repositionNow, Reposition)

void GridLayout::Update()
{
  if (repositionNow) Reposition();
}

std::vector<Ref<Object>> GridLayout::GetChildList() const
{
  std::vector<Ref<Object>> children;
  for (Object* child : object()->children()) {
    // Children that are leaving take no cell, even if they are still in the list.
    if (!child->isLeaving() && (!hideInactive || child->activeSelf())) children.emplace_back(child);
  }
  // A stable sort keeps children with equal keys in their existing order, so they don't swap
  // places between calls.
  const auto sortBy = [&](auto isBefore) { std::stable_sort(children.begin(), children.end(), isBefore); };
  switch (sort) {
    case Sort::Name:
      sortBy([](const auto& a, const auto& b) { return a->name < b->name; });
      break;
    case Sort::X:
      sortBy([](const auto& a, const auto& b) { return a->localPosition.x < b->localPosition.x; });
      break;
    case Sort::Y:
      // The greater y comes first, as it is higher on the screen.
      sortBy([](const auto& a, const auto& b) { return a->localPosition.y > b->localPosition.y; });
      break;
    case Sort::Custom:
      // `compare` must be set and give a consistent order, as std::stable_sort requires.
      sortBy([&](const auto& a, const auto& b) { return compare(a.get(), b.get()) < 0; });
      break;
    case Sort::None:
      break;
  }
  return children;
}

void GridLayout::Reposition()
{
  // Cleared first, so a request made by `compare` during this pass isn't lost.
  repositionNow = false;
  const auto children = GetChildList();
  // One size is enough. With only cellWidth set, a vertical step is 0.
  if (cellWidth > 0 || cellHeight > 0) {
    PlaceCells(children);
  } else {
    PlaceBySize(children);
  }
}

void GridLayout::PlaceCells(const std::vector<Ref<Object>>& children)
{
  int line = 0, inLine = 0, longest = 0;
  for (const auto& child : children) {
    // The line is changed just before a child needs it, so a full last line isn't followed by an
    // empty one that would count in the size.
    if (perLine > 0 && inLine >= perLine) {
      inLine = 0;
      line++;
    }
    const auto along = static_cast<float>(inLine++), across = static_cast<float>(line);
    longest = std::max(longest, inLine - 1);
    const bool isHorizontal = arrange == Arrange::Horizontal;
    child->localPosition = {(isHorizontal ? along : across) * cellWidth,
                            -(isHorizontal ? across : along) * cellHeight, child->localPosition.z};
  }
  // These are steps between cell middles, not numbers of cells. Five children with 3 per line give
  // 2 and 1, so horizontal cells of 100 by 50 span 200 by 50.
  const auto length = static_cast<float>(longest), lines = static_cast<float>(line);
  MoveToPivot(children, arrange == Arrange::Horizontal ? Vec2{length * cellWidth, lines * cellHeight}
                                                       : Vec2{lines * cellWidth, length * cellHeight});
}

// Makes a table. Each column is as wide as its widest child, and each row as high as its highest.
void GridLayout::PlaceBySize(const std::vector<Ref<Object>>& children)
{
  const size_t count = children.size();
  const size_t length = perLine > 0 ? static_cast<size_t>(perLine) : std::max<size_t>(count, 1);
  std::vector<Bounds> boxes;
  std::vector<float> widths, heights;
  // With 3 per line, child 3 is in column 0, row 1 if horizontal, and in column 1, row 0 if
  // vertical.
  const auto columnOf = [&](size_t i) { return arrange == Arrange::Horizontal ? i % length : i / length; };
  const auto rowOf = [&](size_t i) { return arrange == Arrange::Horizontal ? i / length : i % length; };
  for (size_t i = 0; i < count; i++) {
    // The box of the child's widgets, relative to the child.
    const Bounds box = Ui::WidgetBounds(*children[i], *children[i]);
    boxes.push_back(box);
    widths.resize(std::max(widths.size(), columnOf(i) + 1));
    heights.resize(std::max(heights.size(), rowOf(i) + 1));
    const Vec3 scale = children[i]->localScale;
    widths[columnOf(i)] = std::max(widths[columnOf(i)], box.size().x * scale.x + 2 * padding.x);
    heights[rowOf(i)] = std::max(heights[rowOf(i)], box.size().y * scale.y + 2 * padding.y);
  }
  for (size_t i = 0; i < count; i++) {
    float left = 0, top = 0;
    for (size_t column = 0; column < columnOf(i); column++) left += widths[column];
    for (size_t row = 0; row < rowOf(i); row++) top -= heights[row];
    const Vec3 scale = children[i]->localScale;
    // The way from the child's position to the top left corner of its box. Taking it off aligns
    // the box and not the position: with min.x -20, scale 2, left 100 and padding 5, the child
    // goes to 145 and its box starts at 105. An empty box aligns the position itself.
    const Vec3 corner = boxes[i].empty() ? Vec3() : Vec3(boxes[i].min.x * scale.x, boxes[i].max.y * scale.y);
    children[i]->localPosition = {left + padding.x - corner.x, top - padding.y - corner.y,
                                  children[i]->localPosition.z};
  }
  Vec2 size;
  for (const float width : widths) size.x += width;
  for (const float height : heights) size.y += height;
  MoveToPivot(children, size);
}

void GridLayout::MoveToPivot(const std::vector<Ref<Object>>& children, Vec2 size)
{
  if (pivot == Pivot::TopLeft) return;
  const Vec2 offset = PivotOffset(pivot);
  // For a size of 200 by 50 and an offset of 0.5, 0.5, the children move 100 left and 25 up, which
  // centres the table on the object.
  const Vec3 by{-size.x * offset.x, size.y * (1 - offset.y)};
  for (const auto& child : children) child->localPosition += by;
}
