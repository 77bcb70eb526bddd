/*
 * Maps a long list of data onto a few lines of cells that are used again. `InitGridAttribute`
 * connects the scroll view with the `AttriWrapContent` and registers `OnUpdateItem`, which fills a
 * line when it gets another place. `SetDatas` stores the data, adjusts the limits and the
 * position, and then refreshes the cells. Positions are measured from `panelInitclipOffset`:
 * scrolling towards the end lowers `clipOffset.y` in a vertical list and raises `clipOffset.x` in
 * a horizontal one.
 */
#include "ui/lists/DataWrapContent.h"

#include <algorithm>
#include <cstdlib>

#include "platform/base/Reflection.h"
#include "platform/input/Collider.h"
#include "platform/scene/Guard.h"
#include "platform/widgets/DragScroll.h"
#include "platform/widgets/Panel.h"
#include "ui/lists/IAttriWrapContentImp.h"
#include "ui/lists/WrapScrollViewEventHandler.h"
#include "ui/parts/Utility.h"

REFLECT(DataWrapContent, Component)

DataWrapContent::DataWrapContent() = default;
// Defined here because the header only declares `WrapScrollViewEventHandler`, and `unique_ptr`
// needs the complete type to delete it.
DataWrapContent::~DataWrapContent() = default;

void DataWrapContent::Start()
{
  InitGridAttribute();
}

// Pass on an attribute that was set before the cells existed.
void DataWrapContent::Update()
{
  if (!mbHaveInit && !mUpateAttributeParam.empty()) UpdateAttribute(mUpateAttributeParam);
  mbHaveInit = true;
  Component::Update();
}

bool DataWrapContent::InitGridAttribute()
{
  const auto grid = object()->Get<AttriWrapContent>();
  mScroll = Utility::FindComponent<ScrollView>(object());
  // If the first call fails here, `mImp` stays null, and the methods that need the cells return
  // early.
  if (!grid || !grid->Imp() || !mScroll || !mScroll->panel()) return false;
  mbHorizontal = grid->movement == AttriWrapContent::Movement::Horizontal;
  mImp = grid->Imp();
  mColLimit = std::max(grid->ColLimit, 1);
  mRowLimit = std::max(grid->RowLimit, 1);
  wrapEventHandler = std::make_unique<WrapScrollViewEventHandler>(*this);
  GetScrollViewInitPosition();
  // The direction, the limits and `mImp` must be set before this, because `OnUpdateItem` uses them
  // to find the data of a line.
  mImp->AddUpdateCallBack({this, &DataWrapContent::OnUpdateItem});
  UpdateWrapContentMinMax();
  mImp->SetEnable(true);
  return true;
}

void DataWrapContent::GetScrollViewInitPosition()
{
  // Taken only once. A later call on a scrolled list would otherwise take the current position for
  // the beginning.
  if (!std::exchange(mbGetInitPosition, true)) panelInitclipOffset = mScroll->panel()->clipOffset;
}

void DataWrapContent::SetDatas(const Args& data, bool resetScrollView)
{
  mDatas = data;
  // Before the start the data are only kept; `InitGridAttribute` later takes their number from
  // `mDatas`.
  if (!mImp) return;
  UpdateWrapContentMinMax();
  if (resetScrollView) {
    ResetScrollView({});
  } else {
    StayInView();
  }
  // Lines that didn't move got no callback and still show old data. This comes after the
  // scrolling, so that each cell already knows its final line.
  UpdateAllItem();
}

void DataWrapContent::UpdateDatas(const Args& data)
{
  // `SetDatas` replaces `mDatas` and may scroll, so the old entries and the old position are saved
  // first.
  const Args before = mDatas;
  const float scrolled = mScroll ? panelInitclipOffset.y - mScroll->panel()->clipOffset.y : 0;
  // The number of lines that are completely out of view at the top: 250 scrolled at a height of
  // 100 gives 2.
  const int height = object()->Get<AttriWrapContent>()->CellHeight,
            line = static_cast<int>(scrolled) / height;
  SetDatas(data, false);
  if (line < 1) return;
  // The first visible entry may have been removed. Then look for the next one.
  for (size_t i = static_cast<size_t>(line * PerLine()); i < before.size(); i++) {
    const auto found = std::ranges::find_if(data, [&](const Value& one) { return one.IsSame(before[i]); });
    if (found == data.end()) continue;
    const int moved = static_cast<int>(found - data.begin()) / PerLine() - static_cast<int>(i) / PerLine();
    if (moved != 0) ResetScrollView({0, scrolled + static_cast<float>(moved * height)});
    return;
  }
}

// The size of all lines together, along the way in which the list scrolls.
float DataWrapContent::Length() const
{
  const auto grid = object()->Get<AttriWrapContent>();
  // Rounded up: 7 entries at 3 per line need 3 lines, and an empty list needs none.
  const int count = static_cast<int>(mDatas.size()), lines = (count + PerLine() - 1) / PerLine();
  return static_cast<float>(lines * (mbHorizontal ? grid->CellWidth : grid->CellHeight));
}

// If the list got shorter, scroll to its end.
void DataWrapContent::StayInView()
{
  const auto panel = mScroll->panel();
  const Vec2 scrolled = panelInitclipOffset - panel->clipOffset;
  const float length = Length();
  if (mbHorizontal) {
    // Acts only when the view has passed the last line completely; a smaller gap is left for
    // `CloseGap`. With a length of 800 and a view of 500 the offset is -300 here and 300 in a
    // vertical list. A list that fits into the view gets 0.
    if (-scrolled.x >= length) ResetScrollView({std::min(panel->clipRegion.z - length, 0.0f), 0});
  } else if (scrolled.y >= length) {
    ResetScrollView({0, std::max(length - panel->clipRegion.w, 0.0f)});
  }
}

// If all lines are visible, the list can't be dragged.
void DataWrapContent::UpdateWrapContentMinMax()
{
  if (!mImp || mColLimit < 0) return;
  const int count = static_cast<int>(mDatas.size());
  const Vec4 view = mScroll->panel()->clipRegion;
  // The number of entries can also allow dragging: with limits of 5 and 2 the list can be dragged
  // from 10 entries on, whatever its length.
  const bool isLonger = (mbHorizontal ? view.z : view.w) < Length();
  if (const auto drag = object()->Get<DragScroll>())
    drag->SetEnabled(isLonger || count >= mRowLimit * mColLimit);
  if (const auto collider = object()->Get<Collider>()) collider->SetEnabled(count > 0);
  mImp->UpdateAttri(count);
}

Value DataWrapContent::GetData(int rowIndex, int colIndex) const
{
  // Row 2, column 1 at 3 per line is index 7. Places after the last entry get an empty `Value`,
  // which tells the cell that it has no data.
  const int index = colIndex + rowIndex * PerLine();
  return index >= 0 && index < static_cast<int>(mDatas.size()) ? mDatas[index] : Value();
}

void DataWrapContent::ForEachCell(
    const std::function<void(DataWrapContentItem& cell, int place)>& visit) const
{
  if (!mImp) return;
  for (const auto& line : mImp->GetGameObjects()) {
    for (size_t i = 0; i < line.size(); i++) {
      const auto cell = line[i] ? line[i]->Get<DataWrapContentItem>() : Ref<DataWrapContentItem>();
      if (cell) Guard(cell->object().get(), [&] { visit(*cell, static_cast<int>(i)); });
    }
  }
}

void DataWrapContent::UpdateAllItem()
{
  // `RealIndex()` is the data line that the cell remembers from its last full update, so only the
  // data change and not the place.
  ForEachCell([this](auto& cell, int place) { cell.UpdateData(GetData(cell.RealIndex(), place)); });
}

void DataWrapContent::OnUpdateItem(Object* go, int index, int realIndex)
{
  if (!mImp) return;
  const int line = mbHorizontal ? realIndex : std::abs(realIndex);
  const auto cells = mImp->getGameObjectsByIndex(index);
  for (size_t i = 0; i < cells.size(); i++) {
    const auto cell = cells[i] ? cells[i]->Get<DataWrapContentItem>() : Ref<DataWrapContentItem>();
    if (!cell) continue;
    Guard(cell->object().get(),
          [&] { cell->UpdateData(GetData(line, static_cast<int>(i)), go, index, line); });
  }
}

void DataWrapContent::ResetScrollView(Vec2 offsetFromBegin)
{
  if (!mImp || !mScroll) return;
  mScroll->DisableSpring();
  // Takes back what was scrolled and adds the new offset. If `clipOffset.y` went from 0 to -250
  // and the offset is 100, the list moves by -150 and ends 100 from its beginning.
  const Vec2 way = mScroll->panel()->clipOffset - panelInitclipOffset + offsetFromBegin;
  mImp->ResetChildrenPosition();
  mScroll->MoveRelative(Vec3(way));
}

void DataWrapContent::CloseGap()
{
  if (mScroll && !mScroll->isDragging()) mScroll->RestrictWithinBounds(false);
}

void DataWrapContent::JumpToData(const Value& data)
{
  if (!mImp || data.isNone() || mbHorizontal) return;
  const auto found =
      std::find_if(mDatas.begin(), mDatas.end(), [&](const Value& other) { return other.IsSame(data); });
  if (found == mDatas.end()) return;
  const int row = static_cast<int>(found - mDatas.begin()) / mColLimit;
  const auto top = static_cast<float>(row * object()->Get<AttriWrapContent>()->CellHeight);
  const auto panel = mScroll->panel();
  const float scrolled = panelInitclipOffset.y - panel->clipOffset.y, seen = panel->clipRegion.w;
  // Nothing moves while the upper edge of the row is in view. Otherwise the row goes to the top,
  // but not beyond the end of the list: a row at 900 in a length of 1000 with a view of 400 gives
  // 600.
  if (scrolled <= top && top < scrolled + seen) return;
  ResetScrollView({0, std::min(top, std::max(Length() - seen, 0.0f))});
}

void DataWrapContent::UpdateAttribute(const Args& params)
{
  mUpateAttributeParam = params;
  ForEachCell([&](auto& cell, int) { cell.UpdateAttribute(params); });
}
