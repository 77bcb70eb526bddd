// The pages for the data that every town has.

#include "config/ConfigManager.h"
#include "config/data/ground.h"
#include "config/data/items.h"
#include "farm/PlantProxy.h"
#include "farm/TreeProxy.h"
#include "items/goods/DepotProxy.h"
#include "items/goods/ItemLogsProxy.h"
#include "items/goods/ItemProxy.h"
#include "items/town/BlockProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/FriendProxy.h"
#include "items/town/UserDataManager.h"
#include "net/records/town.h"
#include "orders/letters/OrderProxy.h"
#include "tests/play/game/Books.h"

namespace {

REGISTER Books::Page<UserDataManager>("profile", [] { return UserDataManager::Instance()->user; });

// Ids are the keys, so a wrong count is reported under its own path, such as "currencies/" and the
// id.
REGISTER Books::Page<UserDataManager>("currencies", [] {
  std::map<int, int> counts;
  for (const ItemType type : {ItemType::Gem, ItemType::Token, ItemType::CocMoney, ItemType::Coupon}) {
    const int id = static_cast<int>(type);
    counts[id] = UserDataManager::Instance()->GetCurrency(id);
  }
  return counts;
});

REGISTER Books::Page<FriendProxy>("friendCode", [] { return FriendProxy::Instance()->SelfFriendCode(); });

REGISTER Books::Page<ItemProxy>("items", [] {
  std::map<int, int> counts;
  // Keyed by definition, so the order of the list has no effect. An item with count 0 equals one
  // that the other side doesn't have.
  for (const auto& item : ItemProxy::Instance()->ModuleItemList) counts[item->itemDefId] = item->count;
  return counts;
});

REGISTER Books::Page<ItemLogsProxy>("bought", [] {
  std::map<int, int> counts;
  // Goes through the store's table instead of the log, so each item on sale has an entry even if
  // the player never bought it.
  for (const auto* row : ConfigManager::FindAll<Module_item_storeConfig>()) {
    counts[row->itemDefId] = ItemLogsProxy::Instance()->GetCount(row->itemDefId);
  }
  return counts;
});

REGISTER Books::Page<BlockProxy>("land", [] {
  std::map<int, bool> open;
  // A locked block gives false, which counts as nothing. It therefore equals a block that the
  // other side doesn't list.
  for (const auto& block : BlockProxy::Instance()->GetAll())
    open[block->blockConfig->blockId] = block->bUnlock;
  return open;
});

REGISTER Books::Page<BuildingProxy>("buildings", [] {
  // The place is the key, so a building that stands elsewhere on the other side gives differences
  // at both places.
  OrderedMap<std::string, std::shared_ptr<Vo::Building>> standing;
  for (const auto& info : BuildingProxy::Instance()->All()) {
    const int id = info->building->buildingDefId;
    if (ConfigManager::Find(&Vd_ground_resourceConfig::itemDefId, id)) {
      continue;  // it comes with the land, so the server may not list it
    }
    // The layer is part of the key, as things on different layers may start at the same grid cell
    // and would replace each other here.
    standing[info->startGrid.ToServerGridId() + " layer " + std::to_string(info->layer)] = info->building;
  }
  return standing;
});

REGISTER Books::Page<DepotProxy>("depots", [] {
  std::map<int, int> limits;
  for (const int type : {DepotInfo::DEPOT, DepotInfo::FLOWER_DEPOT}) {
    const auto depot = DepotProxy::Instance()->GetDepotByDepotType(type);
    // A depot that doesn't exist yet has the limit 0, so it needs no special case when comparing.
    limits[type] = depot ? depot->depotConfig->itemLimit : 0;
  }
  return limits;
});

REGISTER Books::Page<PlantProxy>("crops", [] {
  // This stays a list: Books matches the records by their ids, so the order of All() doesn't
  // matter.
  std::vector<std::shared_ptr<Vo::Plant>> crops;
  for (const auto& plant : PlantProxy::Instance()->All()) crops.push_back(plant->plant);
  return crops;
});

REGISTER Books::Page<TreeProxy>("trees", [] {
  std::vector<std::shared_ptr<Vo::Tree>> trees;
  for (const auto& info : BuildingProxy::Instance()->All()) {
    // Trees are found through the buildings' start cells. Buildings that aren't trees give null
    // here and are left out.
    if (const auto tree = TreeProxy::Instance()->GetTree(info->startGrid)) trees.push_back(tree->tree);
  }
  return trees;
});

// By the place on the board: when each wait ends, and how many orders were delivered.
REGISTER Books::Page<OrderProxy>("letters", [] {
  std::map<std::string, int> letters;
  const auto board = OrderProxy::Instance()->GetBoardById(OrderProxy::letterBoard, false);
  // Without a board the page is empty, which counts as nothing, instead of failing on the null
  // pointer.
  if (!board) return letters;
  letters["delivered"] = board->FinishedOrderNum;
  for (const auto& order : board->orders) {
    // The value is the second at which the wait ends, or 0 when it is over. If one side was read
    // just before the end and the other just after, Books sees an end time and a 0 and accepts
    // them within 3 seconds.
    letters[std::to_string(order->position())] = order->isCoolDown() ? order->coolDown : 0;
  }
  return letters;
});

}  // namespace
