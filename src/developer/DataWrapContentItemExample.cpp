/*
 * Writes the data of a list cell into its child "Label". The base class handles the update first,
 * and the text then comes from its `HasData` and `Data`.
 */
#include "developer/DataWrapContentItemExample.h"

#include "platform/base/Reflection.h"
#include "platform/widgets/Label.h"

REFLECT(DataWrapContentItemExample, DataWrapContentItem)

void DataWrapContentItemExample::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  const auto label = object()->Find("Label");
  if (label) label->Get<Label>()->SetText(HasData() ? Data().ToText() : "no data");
}
