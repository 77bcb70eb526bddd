#include "gallery/SampleRows.h"

#include "platform/base/Reflection.h"
#include "ui/CustomIcon.h"
#include "ui/DataWrapContent.h"

REFLECT(SampleRows, Component, count, atlas)
REFLECT(SampleCell, DataWrapContentItem)

void SampleRows::Start()
{
  Args rows;
  for (int i = 0; i < count && atlas && !atlas->images.empty(); i++) {
    const auto& image = atlas->images[static_cast<size_t>(i) % atlas->images.size()];
    rows.emplace_back(Args{image->name, i + 1});
  }
  if (const auto list = object()->Get<DataWrapContent>()) list->SetDatas(rows, true);
}

void SampleCell::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  const Args row = data.As<Args>();
  const auto icon = object()->Get<CustomIcon>();
  if (row.size() < 2 || !icon) return;
  icon->SetSpriteName(row[0].ToText());
  icon->SetCountString(row[1].ToText());
  icon->SetNeedBkground(true);
}
