#pragma once

#include "net/records/Vo.h"
#include "server/core/GameData.h"

// The records of a town whose things a release has removed. The game doesn't show them. So they must free
// their places when the player arrives. `id` is the field with the id of the thing, `key` the column of the
// table with all ids:
//   Removed(world.data, town.state.plantList, &Vo::Plant::seedId, &Vd_plant_cropConfig::seedId)
template <class Record, class Row>
Vo::MapOf<Record> Removed(const GameData& data, const Vo::MapOf<Record>& records, int Record::*id,
                          int Row::*key)
{
  Vo::MapOf<Record> removed;
  for (const auto& [place, record] : records) {
    if (!data.Find(key, (*record).*id)) removed[place] = record;
  }
  return removed;
}
