#include "server/orders/Orders.h"

#include <algorithm>
#include <cmath>

#include "config/data/buildings.h"
#include "config/data/ground.h"
#include "config/data/items.h"
#include "platform/base/Random.h"
#include "server/net/Refused.h"

namespace {

// When each letter was last drawn for a town: the number of the draw.
struct DrawnLetters {
  Vo::IntMap draws;
  int last = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(DrawnLetters, draws, last)

struct Amount {
  const std::string& entityId;
  double base, increase;  // `increase` is added for each level above the order's level
};

Vo::IntMap Counted(std::initializer_list<Amount> amounts, int levels)
{
  Vo::IntMap counts;
  for (const Amount& amount : amounts) {
    if (amount.entityId.empty()) continue;
    counts[amount.entityId] = static_cast<int>(std::lround(amount.base + amount.increase * levels));
  }
  return counts;
}

}  // namespace

void Orders::Begin()
{
  for (const auto& board : data_.Rows<Vd_order_boardConfig>()) {
    town_.state.orderBoardList[board.orderBoardId] =
        std::make_shared<Vo::OrderBoard>(Vo::OrderBoard{town_.userId(), board.orderBoardId, 0, 0});
  }
  for (const int id : data_.constants().firstOrders) {
    if (const auto* row = data_.Find(&Vd_orderConfig::orderId, id)) Put(*row);
  }
}

int Orders::LevelsAbove(const Vd_orderConfig& row) const
{
  return std::max(town_.state.profile->level - row.orderLevel, 0);
}

Vo::IntMap Orders::GoodsFor(const Vd_orderConfig& row) const
{
  return Counted({{row.targetId_1, row.baseCount_1, row.increaseValue_1},
                  {row.targetId_2, row.baseCount_2, row.increaseValue_2},
                  {row.targetId_3, row.baseCount_3, row.increaseValue_3},
                  {row.targetId_4, row.baseCount_4, row.increaseValue_4},
                  {row.targetId_5, row.baseCount_5, row.increaseValue_5},
                  {row.targetId_6, row.baseCount_6, row.increaseValue_6}},
                 LevelsAbove(row));
}

Vo::Order& Orders::Put(const Vd_orderConfig& chosen)
{
  const Vd_orderConfig& row = Fillable(chosen);
  auto order = std::make_shared<Vo::Order>();
  order->userId = town_.userId();
  order->position = chosen.orderType;
  order->orderId = chosen.orderId;
  order->target = GoodsFor(row);
  order->reward = Counted({{row.rewardId_1, row.rewardBaseCount_1, row.rewardIncreaseValue_1},
                           {row.rewardId_2, row.rewardBaseCount_2, row.rewardIncreaseValue_2},
                           {row.rewardId_3, row.rewardBaseCount_3, row.rewardIncreaseValue_3},
                           {row.rewardId_4, row.rewardBaseCount_4, row.rewardIncreaseValue_4},
                           {row.rewardId_5, row.rewardBaseCount_5, row.rewardIncreaseValue_5},
                           {row.rewardId_6, row.rewardBaseCount_6, row.rewardIncreaseValue_6}},
                          LevelsAbove(row));
  town_.state.orderList[chosen.orderType] = order;
  auto& drawn = town_.Private<DrawnLetters>();
  drawn.draws[chosen.orderId] = ++drawn.last;
  return *order;
}

// Whether the player's level is high enough for all goods of this order.
bool Orders::CanFill(const Vd_orderConfig& row) const
{
  const int level = town_.state.profile->level;
  const auto isOpen = [&](const std::string& entityId) {
    if (entityId.empty()) return true;
    const auto* thing = data_.Find(&Module_item_defConfig::itemDefId, Town::ItemOf(entityId));
    return thing && thing->unlockLv <= level;
  };
  return row.orderLevel <= level && isOpen(row.targetId_1) && isOpen(row.targetId_2) &&
         isOpen(row.targetId_3) && isOpen(row.targetId_4) && isOpen(row.targetId_5) && isOpen(row.targetId_6);
}

// A letter from a house comes only after the house was opened. Most letters name no house.
bool Orders::HasSender(const Vd_orderConfig& row) const
{
  return row.icon.empty() || std::ranges::any_of(town_.state.buildingList, [&](const auto& entry) {
           const Vo::Building& building = *entry.second;
           return building.cutRibbon && std::to_string(building.buildingDefId) == row.icon;
         });
}

bool Orders::IsFirstOfHouse(const Vd_orderConfig& row) const
{
  const auto& draws = town_.Private<DrawnLetters>().draws;
  return !row.icon.empty() && std::ranges::none_of(data_.Rows<Vd_orderConfig>(), [&](const auto& other) {
    return other.icon == row.icon && draws.contains(other.orderId);
  });
}

// Whether the town has a workshop for each of these goods that is made in one.
bool Orders::HasWorkshops(const Vd_orderConfig& row) const
{
  const auto isOpen = [this](int workshop) {
    return std::ranges::any_of(town_.state.buildingList, [&](const auto& entry) {
      return entry.second->cutRibbon && entry.second->buildingDefId == workshop;
    });
  };
  const auto canMake = [&](int item) {
    bool isMade = false;
    for (const auto& workshop : data_.Rows<Vd_building_workmenConfig>()) {
      for (const int id : workshop.produceLists) {
        const auto* recipe = data_.Find(&Vd_building_produceConfig::produceId, id);
        if (!recipe || Town::ItemOf(recipe->productId_1) != item) continue;
        if (isOpen(workshop.workmenId)) return true;
        isMade = true;
      }
    }
    return !isMade;
  };
  return std::ranges::all_of(GoodsFor(row), canMake, [](const auto& one) { return Town::ItemOf(one.first); });
}

// If the player can't make the goods for a house's order yet, the order asks for the goods of an earlier one.
const Vd_orderConfig& Orders::Fillable(const Vd_orderConfig& chosen) const
{
  const auto& kinds = BoardOf(data_, chosen.orderType).slotIdss;
  const Vd_orderConfig* row = &chosen;
  while (!CanFill(*row)) {
    const auto kind = std::ranges::find(kinds, row->orderType);
    const auto* before = kind == kinds.begin() ? nullptr : data_.Find(&Vd_orderConfig::orderType, kind[-1]);
    if (!before) return chosen;
    row = before;
  }
  return *row;
}

// Whether the player has these goods, and one more of each, as the last flower of a kind is its seed.
bool Orders::HasGoods(const Vo::IntMap& goods) const
{
  return std::ranges::all_of(
      goods, [this](const auto& one) { return town_.Count(Town::ItemOf(one.first)) > one.second; });
}

bool Orders::HasGoodsForOther(int position) const
{
  return std::ranges::any_of(BoardOf(data_, position).slotIdss, [&](int other) {
    const auto* order = town_.state.orderList.Get(other);
    return other != position && order && HasGoods((*order)->target);
  });
}

bool Orders::IsQuick(const Vo::IntMap& goods) const
{
  constexpr int fewMinutes = 180;
  return std::ranges::all_of(goods, [this](const auto& one) {
    const auto* crop = data_.Find(&Vd_plant_cropConfig::seedId, Town::ItemOf(one.first));
    return crop && crop->growth <= fewMinutes;
  });
}

// The first two letters of the board ask for flowers. At higher levels there are more letters, and more in
// the depots.
bool Orders::MustBeQuick(int position) const
{
  constexpr int first = 1, second = 2, lastLevel = 7;
  if (town_.state.profile->level > lastLevel || (position != first && position != second)) return false;
  const auto* other = town_.state.orderList.Get(position == first ? second : first);
  return other && !IsQuick((*other)->target);
}

Vo::Order& Orders::PutNext(int position)
{
  std::vector<const Vd_orderConfig*> rows;
  for (const auto& row : data_.Rows<Vd_orderConfig>()) {
    if (row.orderType == position) rows.push_back(&row);
  }
  if (rows.empty()) throw Refused{};
  // Removes those orders, unless no others are left.
  const auto leaveOut = [&rows](const auto& are) {
    if (!std::ranges::all_of(rows, are)) std::erase_if(rows, are);
  };
  // If the player's level is too low for all of them, `Put` asks for other goods.
  leaveOut([this](const auto* row) { return !CanFill(*row) || !HasSender(*row); });
  leaveOut([this](const auto* row) { return !HasWorkshops(*row); });
  leaveOut([this](const auto* row) { return !IsFirstOfHouse(*row); });
  if (MustBeQuick(position)) leaveOut([this](const auto* row) { return !IsQuick(GoodsFor(*row)); });
  const auto& draws = town_.Private<DrawnLetters>().draws;
  const auto lastDraw = [&draws](const Vd_orderConfig* row) {
    const int* draw = draws.Get(row->orderId);
    return draw ? *draw : 0;
  };
  std::ranges::stable_sort(rows, {}, lastDraw);
  const auto unknown = static_cast<size_t>(std::ranges::count(rows, 0, lastDraw));
  rows.resize(std::max(unknown, (rows.size() + 3) / 4));
  if (!HasGoodsForOther(position)) leaveOut([this](const auto* row) { return !HasGoods(GoodsFor(*row)); });
  return Put(*rows[static_cast<size_t>(Random::Int(0, static_cast<int>(rows.size())))]);
}

const Vd_order_boardConfig& Orders::BoardOf(const GameData& data, int position)
{
  for (const auto& board : data.Rows<Vd_order_boardConfig>()) {
    if (std::ranges::count(board.slotIdss, position) > 0) return board;
  }
  throw Refused{};
}
