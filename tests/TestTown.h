#pragma once

#include <memory>
#include <string>

#include "map/Grid.h"
#include "net/GameInitAck.h"
#include "net/Proxy.h"
#include "net/RequestPacker.h"
#include "net/SessionParts.h"
#include "platform/scene/Scene.h"
#include "tests/config/GameData.h"

// A small town of one's own, for tests of what is owned and what stands:
//   TestTown town;
//   town.Own(40010001, 3);
//   town.Place(24010001, {10, 10});
//   town.Enter();
// What it asks of the server is never sent.
class TestTown {
 public:
  GameData tables;
  GameInitAck ack;

  TestTown()
  {
    ack.profile = std::make_shared<Vo::ModuleProfile>();
    ack.profile->level = 1;
    ack.profilePayment = std::make_shared<Vo::ModulePayment>();
    RequestPacker::CanSendPacket = false;
  }
  ~TestTown()
  {
    RequestPacker::Instance()->Clear();
    RequestPacker::CanSendPacket = true;
    Scene::Clear();
  }

  void Own(int itemDefId, int count)
  {
    auto item = std::make_shared<Vo::ModuleItem>();
    item->itemDefId = itemDefId;
    item->count = count;
    const std::string key = std::to_string(itemDefId);
    ack.itemList[key][key] = item;
  }
  std::shared_ptr<Vo::Building> Place(int buildingDefId, const Grid& cell, int layer = 3)
  {
    auto building = std::make_shared<Vo::Building>();
    building->buildingDefId = buildingDefId;
    building->decorId = static_cast<int>(ack.buildingList.size()) + 1;
    building->orient = static_cast<int>(PutItemOrient::West);
    building->cutRibbon = true;
    ack.buildingList[std::to_string(building->decorId)] = building;
    auto& ground = ack.groundList[cell.ToServerGridId()];
    if (!ground) ground = std::make_shared<Vo::Ground>();
    ground->gridId = cell.ToServerGridId();
    (layer == 1 ? ground->layer1 : layer == 2 ? ground->layer2 : ground->layer3) = building->decorId;
    return building;
  }
  void Enter()
  {
    tables.Use();
    for (IProxy* holder : SessionParts::Holders()) {
      holder->NewOrClear();
      holder->Init(ack);
    }
  }
};
