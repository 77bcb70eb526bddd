#include "map/UtilityItemManager.h"

#include "building/ConstructionManager.h"

REFLECT(UtilityItemManager, Component)

void UtilityItemManager::Put(const PutItemPtr& item, bool alreadyInMap, const MapCtrller::Done& done,
                             bool sortDepth)
{
  using enum ThingType;
  if (!item) return;
  switch (item->type()) {
    case Field:  // Not built yet: beds and trees have controllers of their own
    case Trees:
    case OutdoorDecorations:
    case Decorations:
    case Warehouse:
    case Manufacturing:
    case FlowerArrangementWorkbench:
    case Building: {
      const auto clone = std::make_shared<ConstructionItem2>();
      item->Clone(clone);
      return ConstructionManager::Instance()->Put(clone, alreadyInMap, done, sortDepth);
    }
    default:
      MapCtrller::I->PutThing(std::dynamic_pointer_cast<PutItem>(item->Clone({})), true, done, sortDepth);
      MapCtrller::I->SetPredictablePad({});
  }
}
