/*
 * Builds the answer from which the parts of the session take their state at the start. Own and
 * Place only add records to `ack`, so they must come before Enter, which hands it to the holders.
 * The switch for sending is shared by the whole program and stays off from constructor to
 * destructor.
 */
#include "tests/TestTown.h"

#include "core/news/Proxy.h"
#include "core/news/SessionParts.h"
#include "net/RequestPacker.h"
#include "net/records/profile.h"
#include "platform/scene/Scene.h"

TestTown::TestTown()
{
  ack.profile = std::make_shared<Vo::ModuleProfile>();
  ack.profile->level = 1;
  ack.profilePayment = std::make_shared<Vo::ModulePayment>();
  RequestPacker::CanSendPacket = false;
}

TestTown::~TestTown()
{
  // Drops what has gathered before sending is allowed again, so that nothing of this town reaches
  // a later test.
  RequestPacker::Instance()->Clear();
  RequestPacker::CanSendPacket = true;
  Scene::Clear();
}

void TestTown::Own(int itemDefId, int count)
{
  auto item = std::make_shared<Vo::ModuleItem>();
  item->itemDefId = itemDefId;
  item->count = count;
  const std::string key = std::to_string(itemDefId);
  // A second call for the same item replaces its count: 3 and then 2 gives 2, not 5.
  ack.itemList[key][key] = item;
}

std::shared_ptr<Vo::Building> TestTown::Place(int buildingDefId, const Grid& cell, int layer)
{
  auto building = std::make_shared<Vo::Building>();
  building->buildingDefId = buildingDefId;
  // Ids count from 1 in the order of placing.
  building->decorId = static_cast<int>(ack.buildingList.size()) + 1;
  building->orient = static_cast<int>(PutItemOrient::West);
  building->cutRibbon = true;
  ack.buildingList[building->decorId] = building;
  // All layers of a cell share one ground record, so a building on layer 1 and one on layer 3 can
  // have the same cell.
  auto& ground = ack.groundList[cell.ToServerGridId()];
  if (!ground) ground = std::make_shared<Vo::Ground>();
  ground->gridId = cell.ToServerGridId();
  (layer == 1 ? ground->layer1 : layer == 2 ? ground->layer2 : ground->layer3) = building->decorId;
  return building;
}

void TestTown::Enter()
{
  tables.Use();
  for (IProxy* holder : SessionParts::Holders()) {
    holder->NewOrClear();
    holder->Init(ack);
  }
}
