/*
 * Answers what the map asks about a thing: its kind, picture, layer, orientation and cells. The
 * kind comes from the item id, while layer, orientation and cells come from the building record.
 * Moves and turns are written to that record, so later answers follow them. Without a record the
 * answers fall back to neutral values or to `facing`.
 */
#include "map/things/PutItem.h"

#include "config/AppConst.h"
#include "core/grid/CommonItemID.h"
#include "items/goods/ID.h"
#include "map/things/ThingKinds.h"

std::shared_ptr<UtilityItem> PutItem::Clone(const std::shared_ptr<UtilityItem>& dst) const
{
  auto clone = std::dynamic_pointer_cast<PutItem>(dst);
  if (!clone) clone = std::make_shared<PutItem>();
  clone->itemInfo = itemInfo;
  clone->putGridItemDefId = putGridItemDefId;
  clone->trans = trans;
  // The copy refers to the same record, so moving or turning one of them shows in both.
  clone->buidlingInfo = buidlingInfo;
  clone->facing = facing;
  return clone;
}

ThingType PutItem::type() const
{
  return static_cast<ThingType>(ID::ItemMainType(itemDefId()));
}

int PutItem::subtype() const
{
  return ID::ItemSubType(itemDefId());
}

std::string PutItem::resName() const
{
  // A name set on the item itself wins over the one from its definition.
  if (!mresName.empty() || !buidlingInfo || !buidlingInfo->itemInfo) return mresName;
  const auto* definition = buidlingInfo->itemInfo->itemDef;
  return definition ? definition->resourceId : "";
}

PutItemLayer PutItem::layer() const
{
  const bool isKnown = buidlingInfo && buidlingInfo->buildingConfig;
  return isKnown ? static_cast<PutItemLayer>(buidlingInfo->buildingConfig->layer) : PutItemLayer::None;
}

PutItemOrient PutItem::orient() const
{
  return buidlingInfo ? static_cast<PutItemOrient>(buidlingInfo->building->orient) : facing;
}

void PutItem::MoveTo(const Grid& nStart)
{
  if (buidlingInfo) buidlingInfo->Move(nStart);
}

Grid PutItem::startGrid() const
{
  return buidlingInfo ? buidlingInfo->startGrid : Grid::Zero();
}

Grid PutItem::endGrid() const
{
  return buidlingInfo ? buidlingInfo->endGrid : Grid::Zero();
}

Vec3 PutItem::centerScreenPos() const
{
  // The end cell belongs to the thing, so one is added to reach its far corner: cells (2, 3) to
  // (3, 3) are measured from (2, 3) to (4, 4).
  return Grid::GetCenterScreenPosition(startGrid(), endGrid() + Grid(1, 1));
}

void PutItem::SetOrient(PutItemOrient newOrient)
{
  // Kept even without a record, since `orient` then has nothing else to return.
  facing = newOrient;
  if (!buidlingInfo) return;
  buidlingInfo->Rotate(newOrient);
  OrientChanged = true;
}

PutItemOrient PutItem::Rotate()
{
  using enum PutItemOrient;
  if (!buidlingInfo) return West;
  // Turns to the opposite side: South and North change places, as do West and East. Whatever no
  // test matches, East included, becomes West. `orient` doesn't change before `SetOrient`, so at
  // most one test applies.
  PutItemOrient next = West;
  if (orient() == South) next = North;
  if (orient() == West) next = East;
  if (orient() == North) next = South;
  SetOrient(next);
  return next;
}

bool PutItem::ForFlowerShop() const
{
  return type() == ThingType::Decorations || type() == ThingType::FlowerShopWallAndfloor ||
         (type() == ThingType::Building && subtype() == CommonItemID::FlowerStand_SubType);
}

std::string PutItem::GetAssetPath() const
{
  return "Thing/" + ThingKinds::Of(*this).art + ".prefab" + Kel::AppConst::ExtName;
}
