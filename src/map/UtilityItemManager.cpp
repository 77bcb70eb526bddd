/*
 * Places a copy of the item, never the caller's own: buildings go to the ConstructionManager as a
 * ConstructionItem2, all else to the MapCtrller.
 */
#include "map/UtilityItemManager.h"

#include "building/ConstructionManager.h"
#include "map/ThingKinds.h"

REFLECT(UtilityItemManager, Component)

void UtilityItemManager::Put(const PutItemPtr& item, bool alreadyInMap, const MapCtrller::Done& done,
                             bool sortDepth)
{
  if (!item) return;
  if (ThingKinds::Of(*item).isBuilding) {
    const auto clone = std::make_shared<ConstructionItem2>();
    item->Clone(clone);
    return ConstructionManager::Instance()->Put(clone, alreadyInMap, done, sortDepth);
  }
  // What the town came with needs no leave to stand there.
  MapCtrller::I->PutThing(std::dynamic_pointer_cast<PutItem>(item->Clone({})), !alreadyInMap, done,
                          sortDepth);
  // Buildings have returned above, so they leave the pad as it is.
  MapCtrller::I->SetPredictablePad({});
}
