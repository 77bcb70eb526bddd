/*
 * Fills whichever kinds of list sit on the same object with numbered pictures from an atlas, and
 * can fill them a second time with another number of rows. Each row is an Args of picture name and
 * count, which SampleCell reads back in that order.
 */
#include "gallery/SampleRows.h"

#include "platform/base/Reflection.h"
#include "ui/lists/DataWrapContent.h"
#include "ui/lists/PageGridList.h"
#include "ui/parts/CustomIcon.h"

REFLECT(SampleRows, Component, count, scrolledTo, refilledWith, atlas)
REFLECT(SampleCell, DataWrapContentItem)

void SampleRows::Start()
{
  Fill(count, true);
  // A negative number means that there is no second filling.
  if (refilledWith >= 0) CallLater(0.5f, {this, [this] { Fill(refilledWith, false); }});
}

void SampleRows::Fill(int wanted, bool fromBegin)
{
  Args rows;
  for (int i = 0; i < wanted && atlas && !atlas->images.empty(); i++) {
    // Pictures repeat when there are more rows than images: with 5 images, row 6 shows image 1 and
    // the count 7.
    const auto& image = atlas->images[static_cast<size_t>(i) % atlas->images.size()];
    rows.emplace_back(Args{image->name, i + 1});
  }
  // If the list is too short for the wanted row, this stays an empty value.
  const Value first = scrolledTo < wanted ? rows[static_cast<size_t>(scrolledTo)] : Value();
  if (const auto list = object()->Get<DataWrapContent>()) {
    list->SetDatas(rows, fromBegin);
    // Wait until the cells exist, then jump.
    if (fromBegin && scrolledTo > 0) CallLater(0.1f, {this, [list, first] { list->JumpToData(first); }});
  }
  if (const auto pages = object()->Get<PageGridList>()) {
    pages->SetDatas(rows);
    pages->JumpToData(first);
  }
  if (const auto grid = object()->Get<GridList>()) grid->SetDatas(rows);
}

void SampleCell::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  const Args row = data.As<Args>();
  const auto icon = object()->Get<CustomIcon>();
  // A row without both parts, or a cell without an icon, keeps what the base class has set.
  if (row.size() < 2 || !icon) return;
  icon->SetSpriteName(row[0].ToText());
  icon->SetCountString(row[1].ToText());
  icon->SetNeedBkground(true);
}
