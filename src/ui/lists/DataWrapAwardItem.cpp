/*
 * Wraps gains as list data in `Datas` and reads the same shared pointers back in `UpdateData` to
 * show them.
 */
#include "ui/lists/DataWrapAwardItem.h"

#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "ui/parts/CustomIcon.h"

REFLECT(DataWrapAwardItem, DataWrapContentItem)

Args DataWrapAwardItem::Datas(const EntityList& gains)
{
  Args datas;
  // Each gain is copied, so the list doesn't depend on how long `gains` lives.
  for (const EntityData& gain : gains) datas.emplace_back(std::make_shared<EntityData>(gain));
  return datas;
}

void DataWrapAwardItem::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  endata = data.As<std::shared_ptr<EntityData>>();
  const auto icon = object()->Get<CustomIcon>();
  // For an empty cell the base has already hidden everything, so the old picture can stay.
  if (!endata || !icon) return;
  icon->SetSpriteName(ID::IIcon(endata->itemDefId));
  icon->SetCountString(std::to_string(endata->count));
}
