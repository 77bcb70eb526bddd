/*
 * Keeps the production of buildings in a map by cell and fills it on demand from the building on
 * that cell and its config. Records of single products are resolved here, from building to cell to
 * slot, while the data of a whole kind goes to the handler of that kind. Collecting starts from
 * the finished products of all slots, sorted by their end, and takes the first one that passes the
 * goods check.
 */
#include "production/making/BuildingWorkmenProxy.h"

#include <algorithm>

#include "core/grid/StringX.h"
#include "core/news/SessionParts.h"
#include "items/goods/EntityManager.h"
#include "items/town/BuildingProxy.h"
#include "items/town/FeatureAnswers.h"
#include "net/records/making.h"
#include "platform/scene/Guard.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/WorkmenUtility.h"

REGISTER SessionParts::Holder(HolderPlace::Workmen, [] { return BuildingWorkmenProxy::Automatic(); });
REGISTER FeatureAnswers::Answer(FeatureAnswers::MoveBuilding,
                                [](const std::string& from, const std::string& to, int building) {
                                  BuildingWorkmenProxy::Instance()->MoveBuilding(from, to, building);
                                });

void BuildingWorkmenProxy::Init(const GameInitAck& ack)
{
  for (const int kind :
       {WorkmenUtility::BuildingWorkmen, WorkmenUtility::FlowerMakeTable, WorkmenUtility::Mine})
    Guard("production", [&] { ParseServerInfo(kind, ack); });
}

void BuildingWorkmenProxy::ParseServerInfo(int type, const GameInitAck& ack)
{
  if (auto* const parser = WorkmenUtility::GetServerDataHandler(type)) parser->ParseServerInfo(ack);
}

// An entry is replaced only when the building and its config are found. If not, the result is
// empty and an old entry stays in the map, even with `bCreate`. After a replacement, whoever still
// holds the old pointer works on an object that the map no longer knows.
BuildingWorkmenInfoPtr BuildingWorkmenProxy::GetBuildingWorkmenInfo(const std::string& grid, bool bCreate)
{
  const auto known = dicWorkmenInfo.find(grid);
  if (known != dicWorkmenInfo.end() && !bCreate) return known->second;
  const auto cell = StringX::ToGrid(grid);
  const auto building = cell ? BuildingProxy::Same(mode)->GetBuidlingByGrid(*cell, 0) : nullptr;
  const auto config =
      building ? WorkmenUtility::GetWorkmenConfig(building->building->buildingDefId) : nullptr;
  if (!config) return {};
  return dicWorkmenInfo[grid] = BuildingWorkmenInfo::Make(config, building);
}

std::vector<BuildingWorkmenInfoPtr> BuildingWorkmenProxy::workmenList() const
{
  // The map sorts its keys as text, so "12x7" comes before "9x1".
  std::vector<BuildingWorkmenInfoPtr> all;
  for (const auto& [grid, info] : dicWorkmenInfo) all.push_back(info);
  return all;
}

SlotPtr BuildingWorkmenProxy::AddProduceToSlot(const std::string& gridId, int produceId, int slotId)
{
  const auto info = GetBuildingWorkmenInfo(gridId);
  const SlotPtr slot = info ? info->slotQueue->AddProduceToSlot(produceId, slotId) : nullptr;
  // The count of the recipe goes up only when a slot really took the product.
  if (slot) info->AddProduceCount(produceId, 1);
  return slot;
}

void BuildingWorkmenProxy::MoveBuilding(const std::string& startgrid, const std::string& endgrid,
                                        int buildingdefId)
{
  // The definition must match too, so that a move of another kind of building doesn't carry off
  // this entry.
  const auto from = dicWorkmenInfo.find(startgrid);
  if (from == dicWorkmenInfo.end() || from->second->myBuidlingInfo->building->buildingDefId != buildingdefId)
    return;
  // Keep the pointer before erasing, since `erase` makes `from` invalid. The object itself moves
  // on unchanged, so its slots and products survive. An entry that was already at `endgrid` is
  // replaced.
  const auto moved = from->second;
  dicWorkmenInfo.erase(from);
  dicWorkmenInfo[endgrid] = moved;
}

// Each step needs the one before: the record names the building, the building gives the cell, the
// cell gives the production, and that gives the slot. If one is missing, the result is empty and
// no slot changes.
Args BuildingWorkmenProxy::ParseServerProduceInfo(const Value& produceinfo)
{
  const auto record = WorkmenUtility::GetProductServerInfo(produceinfo);
  const auto building =
      record ? BuildingProxy::Same(mode)->GetBuildingInfoByDecorId(record->decorId()) : nullptr;
  const auto info = building ? GetBuildingWorkmenInfo(building->ground->gridId) : nullptr;
  const SlotPtr slot = info ? info->slotQueue->GetSlotInfoBySlotId(record->slotid()) : nullptr;
  if (!slot) return {};
  slot->ServerProduceInfo(record);
  return {info, slot};
}

void BuildingWorkmenProxy::ParseServerProduceArr(const Value& producearr)
{
  // A value of any other type than `BuildingProduceArr` goes to the handler of the flower tables.
  const int kind = producearr.Is<std::shared_ptr<Vo::BuildingProduceArr>>() ? WorkmenUtility::BuildingWorkmen
                                                                            : WorkmenUtility::FlowerMakeTable;
  if (auto* const parser = WorkmenUtility::GetServerDataHandler(kind))
    parser->ParseServerProduceArr(producearr);
}

int BuildingWorkmenProxy::ProduceQueueIndex(const BuildingInfoPtr& binfo, const SlotProducePtr& produce) const
{
  // -1 stands for a missing building, a missing product or a kind without a handler.
  if (!binfo || !produce) return -1;
  auto* const parser = WorkmenUtility::GetServerDataHandler(produce->produceConfig->config->kind());
  return parser ? parser->ProduceQueueIndex(*binfo, *produce) : -1;
}

std::vector<SlotProducePtr> BuildingWorkmenProxy::GetDoneProduces(
    const BuildingWorkmenInfoPtr& workmenInfo) const
{
  std::vector<SlotProducePtr> done;
  if (!workmenInfo) return done;
  for (const SlotPtr& slot : workmenInfo->slotQueue->slots) {
    // Leave out products that the server hasn't confirmed yet: they can't be collected.
    std::ranges::copy_if(slot->doneProduces(), std::back_inserter(done),
                         [](const auto& product) { return product->produceInfo() != nullptr; });
  }
  // Ends of 50, 90 and 70 become 90, 70, 50. The sort is stable, so products with the same end
  // keep the order of their slots.
  std::ranges::stable_sort(done, std::greater(), &BuildingWorkmenSlotProduceInfo::endTime);
  return done;
}

bool BuildingWorkmenProxy::CanHarvestProduce(const SlotProducePtr& produce) const
{
  return produce && EntityManager::Instance()->Checks(produce->produces);
}

SlotProducePtr BuildingWorkmenProxy::GetCanHarvestProduce(const BuildingWorkmenInfoPtr& workmenInfo) const
{
  const auto done = GetDoneProduces(workmenInfo);
  // The check runs product by product and stops at the first that passes, so a refused product
  // doesn't block the ones that ended earlier.
  const auto found =
      std::ranges::find_if(done, [this](const auto& product) { return CanHarvestProduce(product); });
  return found == done.end() ? nullptr : *found;
}
