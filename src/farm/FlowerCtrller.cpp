#include "farm/FlowerCtrller.h"

#include "core/CommonItemID.h"
#include "map/ThingKinds.h"
#include "platform/base/Reflection.h"

REFLECT(FlowerCtrller, ThingCtrller, m_sprite)

namespace {

// A bed, and what grows on it.
std::vector<PutItemPtr> BedAndCrop(const BuildingInfoPtr& building)
{
  const auto bed = std::make_shared<PutItem>();
  bed->itemInfo = building->itemInfo;
  bed->buidlingInfo = building;
  const auto plant = PlantProxy::Automatic()->GetPlant(building->startGrid);
  if (!plant) return {bed};
  const auto crop = std::make_shared<FlowerPutItem>();
  crop->itemInfo = plant->itemInfo;
  crop->buidlingInfo = building;
  crop->plantInfo = plant;
  return {bed, crop};
}

// Not built yet: beds have a controller of their own
const ThingKinds::Kind beds(ThingType::Field, {.items = BedAndCrop, .isBuilding = true});

}  // namespace

std::shared_ptr<UtilityItem> FlowerPutItem::Clone(const std::shared_ptr<UtilityItem>& dst) const
{
  const auto clone = CloneAs<FlowerPutItem>(dst);
  clone->plantInfo = plantInfo;
  return clone;
}

std::string FlowerPutItem::resName() const
{
  if (!plantInfo) return "";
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
