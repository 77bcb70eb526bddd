/*
 * Gives a town its order boards and its first orders, and makes orders from table rows with
 * amounts that fit the player's level. Begin enters an empty board for each row and passes the
 * configured first orders to Put. Put has Counted work out targets and rewards in the same way,
 * then enters the order in the town's state.
 */
#include "server/Orders.h"

#include <algorithm>
#include <cmath>

namespace {

struct Amount {
  // Refers to the string in the table row, so an Amount must not outlive that row.
  const std::string& entityId;
  double base, increase;  // for each level above that of the order
};

Vo::IntMap Counted(std::initializer_list<Amount> amounts, int levels)
{
  Vo::IntMap counts;
  for (const Amount& amount : amounts) {
    // A row has six places for targets and six for rewards; those without an id are left out.
    if (amount.entityId.empty()) continue;
    // Base 3 with an increase of 0.5 over 3 levels is 4.5, which lround makes 5, as it rounds
    // halves away from zero. If an id occurs twice, the later amount replaces the earlier one.
    counts[amount.entityId] = static_cast<int>(std::lround(amount.base + amount.increase * levels));
  }
  return counts;
}

}  // namespace

void Orders::Begin()
{
  for (const auto& board : data_.Rows<Vd_order_boardConfig>()) {
    town_.state.orderBoardList[std::to_string(board.orderBoardId)] =
        std::make_shared<Vo::OrderBoard>(Vo::OrderBoard{town_.userId(), board.orderBoardId, 0, 0});
  }
  for (const int id : data_.constants().firstOrders) {
    // An id that the table doesn't have is passed over.
    if (const auto* row = data_.Find(&Vd_orderConfig::orderId, id)) Put(*row);
  }
}

Vo::Order& Orders::Put(const Vd_orderConfig& row)
{
  // A player at level 12 gets 2 increases on an order of level 10. Below the order's level it
  // stays at 0, so amounts never fall under their base.
  const int levels = std::max(town_.state.profile->level - row.orderLevel, 0);
  auto order = std::make_shared<Vo::Order>();
  order->userId = town_.userId();
  order->position = row.orderType;
  order->orderId = row.orderId;
  order->target = Counted({{row.targetId_1, row.baseCount_1, row.increaseValue_1},
                           {row.targetId_2, row.baseCount_2, row.increaseValue_2},
                           {row.targetId_3, row.baseCount_3, row.increaseValue_3},
                           {row.targetId_4, row.baseCount_4, row.increaseValue_4},
                           {row.targetId_5, row.baseCount_5, row.increaseValue_5},
                           {row.targetId_6, row.baseCount_6, row.increaseValue_6}},
                          levels);
  order->reward = Counted({{row.rewardId_1, row.rewardBaseCount_1, row.rewardIncreaseValue_1},
                           {row.rewardId_2, row.rewardBaseCount_2, row.rewardIncreaseValue_2},
                           {row.rewardId_3, row.rewardBaseCount_3, row.rewardIncreaseValue_3},
                           {row.rewardId_4, row.rewardBaseCount_4, row.rewardIncreaseValue_4},
                           {row.rewardId_5, row.rewardBaseCount_5, row.rewardIncreaseValue_5},
                           {row.rewardId_6, row.rewardBaseCount_6, row.rewardIncreaseValue_6}},
                          levels);
  // The key is the type and not the order's id, so a new order replaces the one of the same type.
  town_.state.orderList[std::to_string(row.orderType)] = order;
  return *order;
}
