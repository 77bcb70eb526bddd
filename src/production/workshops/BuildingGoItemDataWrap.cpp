/*
 * Draws the sign of one product, where the arrow's sprite tells whether all its materials are
 * there.
 */
#include "production/workshops/BuildingGoItemDataWrap.h"

#include "platform/base/Reflection.h"
#include "render/SpriteX.h"
#include "ui/dialogs/MaterialRows.h"

REFLECT(BuildingGoItemDataWrap, DataWrapContentItem, Icon, Lock)

void BuildingGoItemDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  info = data.As<BuildingProducePtr>();
  if (!info) return;
  // Just one of the two signs is visible. Both are set each time, so nothing remains from the
  // product shown before.
  const bool isLocked = !info->isUnlock();
  // In the colours of the buttons that take materials.
  Icon->spriteName = MaterialRows::AreAllThere(info->needMaterial) ? "way_down" : "way_down_blue";
  SpriteX::SetGray(Icon, isLocked);
  SpriteX::SetGray(Lock, isLocked);
  Icon->object()->SetActive(!isLocked);
  Lock->object()->SetActive(isLocked);
}
