#pragma once

#include <memory>
#include <vector>

#include "config/data/orders.h"
#include "items/goods/EntityData.h"
#include "net/records/orders.h"
#include "orders/letters/OrderBoardType.h"

class SpeedupConfigInfo;
class TrainOrderInfo;

enum class TrainState {
  UnLock,  // locked: the player's level is too low, or there is no order
  NotArriving,
  Preview,  // on its way; its order can be seen already
  ArrivingWaitingLoad,
  ArrivingLoadComplete,
  ArrivingWaitingReward,  // on its way back
  Reward,                 // back with things for the player
  RewardComplete,
  Leave  // left before all wagons were loaded
};

// A wagon of a train: the goods for it, and the reward for loading it.
class TrainCarbinInfo {
 public:
  TrainCarbinInfo(const std::string& id, const Vo::CarbinOrder& order, TrainOrderInfo& torderInfo);

  TrainOrderInfo& orderInfo;  // valid as long as this wagon exists
  int CarbinId;
  EntityList costEntity, rewardEntity;
  bool useNewDepth = false;

  bool isOk() const;        // whether all goods for it are in stock
  bool isComplete() const;  // whether it is loaded
  bool isCompleteByMe() const;
  bool isClaimedReward() const;
  bool isAskedFriend() const;
  std::shared_ptr<Vo::CarbinHelpInfo> helpInfo() const;  // the friend who has loaded it
  const EntityData* returnReward() const;                // what it brings back
};
using TrainCarbinInfoPtr = std::shared_ptr<TrainCarbinInfo>;

// A train: the server's record, and its state, which is calculated from the record and the time. Without a
// record the train is locked or wasn't asked for yet. Each new order makes a new object.
class TrainOrderInfo : public std::enable_shared_from_this<TrainOrderInfo> {
 public:
  TrainOrderInfo(const Vd_order_trainConfig* tconfig, const Vd_order_boardConfig* bconfig,
                 std::shared_ptr<Vo::OrderTrain> serverData);

  const Vd_order_trainConfig* config;
  const Vd_order_boardConfig* board;
  std::shared_ptr<ItemInfo> trainItemInfo;
  std::shared_ptr<Vo::OrderTrain> data;
  std::shared_ptr<SpeedupConfigInfo> skipTrainArrive, skipTrainAward;
  EntityList allRewards;  // what the train brings back, one for each wagon
  EntityList needItems;   // the goods for all wagons
  bool IsMove = false;    // true while it arrives or leaves

  std::vector<TrainCarbinInfoPtr> carbinInfo();
  int boardId() const { return board->orderBoardId; }
  // The train's number in requests.
  int slot() const { return board->slotIdss.empty() ? 0 : board->slotIdss.front(); }
  int unlockLevel() const;

  TrainState trainState() const;
  bool isEmpty() const { return !data; }
  bool isOk() const;  // whether every wagon is loaded
  bool isAllCarbinClaimed() const;
  bool isSetAskedFriendByTrain() const { return data && !data->needHelpCabin.empty(); }
  bool isNeedAskFriendByTrain() const;  // friends were asked for help, and nobody has helped yet
  bool IsVisTrainRedPoint() const;      // it has presents for the player, or waits for goods in stock
  bool hasLoadInStock() const;          // whether goods for one of its empty wagons are in stock

 private:
  std::vector<TrainCarbinInfoPtr> cabins_;  // the wagons in this list don't keep the train alive
};
using TrainOrderInfoPtr = std::shared_ptr<TrainOrderInfo>;
