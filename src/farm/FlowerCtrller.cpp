#include "farm/FlowerCtrller.h"

#include "common/CommonItemID.h"
#include "platform/base/Reflection.h"

REFLECT(FlowerCtrller, ThingCtrller, m_sprite)

std::string FlowerPutItem::resName() const
{
  return subtype() == CommonItemID::FieldFlower_SubType ? "40010000" : "40020000";
}

void FlowerCtrller::SetItem(const PutItemPtr& item)
{
  ThingCtrller::SetItem(item);
  if (std::dynamic_pointer_cast<FlowerPutItem>(item)) StartRoutine(Grow());
}

Routine FlowerCtrller::Grow()
{
  const auto plant = std::static_pointer_cast<FlowerPutItem>(Item())->plantInfo;
  for (int shown = -1; shown < 2;) {
    const int percent = plant->ProgressTime() * 100 / std::max(plant->cropConfig->growth, 1);
    const int stage = percent < 31 ? 0 : percent > 99 ? 2 : 1;
    if (stage != shown)
      m_sprite->SetSprite("a" + std::to_string(Item()->itemDefId()) + "_" + std::to_string(stage));
    shown = stage;
    co_await Seconds(1);
  }
}
