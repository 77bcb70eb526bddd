/*
 * Keeps the covered cells in step with the start cell and the orientation: the constructor and
 * `Rotate` both go through `Move`, which works out the last cell anew. The orientation lives only
 * in the server's record, so `building` must not be null.
 */
#include "items/town/BuildingInfo.h"

#include "core/grid/StringX.h"

BuildingInfo::BuildingInfo(const Row* row, ItemInfoPtr item, std::shared_ptr<Vo::Building> record,
                           std::shared_ptr<Vo::Ground> cell)
    : building(std::move(record)),
      buildingConfig(row),
      itemInfo(std::move(item)),
      ground(std::move(cell)),
      layer(row ? row->layer : static_cast<int>(PutItemLayer::Building))
{
  // A cell id that can't be read falls back to the default `Grid`.
  Move(StringX::ToGrid(ground->gridId).value_or(Grid()));
}

void BuildingInfo::Move(const Grid& start)
{
  startGrid = start;
  endGrid = EndOf(buildingConfig, start, static_cast<PutItemOrient>(building->orient));
}

void BuildingInfo::Rotate(PutItemOrient orient)
{
  // The record must change first because `Move` reads the orientation from it.
  building->orient = static_cast<int>(orient);
  Move(startGrid);
}

Grid BuildingInfo::EndOf(const Row* row, const Grid& start, PutItemOrient orient)
{
  if (!row || row->areas.size() < 2) return start;
  return start.GetEndGridByOrient(row->areas[0], row->areas[1], orient);
}
