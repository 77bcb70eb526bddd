#pragma once

#include <memory>
#include <vector>

#include "config/data/orders.h"
#include "items/EntityData.h"
#include "net/records/orders.h"

class SpeedupConfigInfo;
class TrainOrderInfo;

struct OrderBoardType {
  static constexpr int normal_train_board_id = 16020002;
  static constexpr int luxury_train_board_id = 16020003;
};

enum class TrainState {
  UnLock,  // the player's level isn't there yet, or no order
  NotArriving,
  Preview,  // on its way, and one sees what it will take
  ArrivingWaitingLoad,
  ArrivingLoadComplete,
  ArrivingWaitingReward,  // on its way back
  Reward,                 // back, with things for the player
  RewardComplete,
  Leave  // gone without its whole load
};

// A wagon of a train: what it takes, and what it pays at once.
class TrainCarbinInfo {
 public:
  TrainCarbinInfo(const std::string& id, const Vo::CarbinOrder& order, TrainOrderInfo& torderInfo);

  TrainOrderInfo& orderInfo;  // lives as long as somebody holds this
  int CarbinId;
  EntityList costEntity, rewardEntity;
  bool useNewDepth = false;

  bool isOk() const;        // all that it takes is in stock
  bool isComplete() const;  // loaded
  bool isCompleteByMe() const;
  bool isClaimedReward() const;
  bool isAskedFriend() const;
  std::shared_ptr<Vo::CarbinHelpInfo> helpInfo() const;  // who has loaded it for its owner
  const EntityData* returnReward() const;                // what it brings back
};
using TrainCarbinInfoPtr = std::shared_ptr<TrainCarbinInfo>;

// A train: the server's record, and what follows from it and the clock. Without a record it is empty: locked,
// or not yet asked for. Each new order makes a new one.
class TrainOrderInfo : public std::enable_shared_from_this<TrainOrderInfo> {
 public:
  TrainOrderInfo(const Vd_order_trainConfig* tconfig, const Vd_order_boardConfig* bconfig,
                 std::shared_ptr<Vo::OrderTrain> serverData);

  const Vd_order_trainConfig* config;
  const Vd_order_boardConfig* board;
  std::shared_ptr<ItemInfo> trainItemInfo;
  std::shared_ptr<Vo::OrderTrain> data;
  std::shared_ptr<SpeedupConfigInfo> skipTrainArrive, skipTrainAward;
  EntityList allRewards;  // that come back, one a wagon
  EntityList needItems;   // of all wagons
  bool IsMove = false;    // it comes or goes just now

  std::vector<TrainCarbinInfoPtr> carbinInfo();
  int boardId() const { return board->orderBoardId; }
  int slot() const { return board->slotIdss.empty() ? 0 : board->slotIdss.front(); }  // tells it the server
  int unlockLevel() const;

  TrainState trainState() const;
  bool isEmpty() const { return !data; }
  bool isOk() const;  // every wagon is loaded
  bool isAllCarbinClaimed() const;
  bool isSetAskedFriendByTrain() const { return data && !data->needHelpCabin.empty(); }
  bool isNeedAskFriendByTrain() const;  // friends were asked, and none has come yet
  bool IsVisTrainRedPoint() const;      // there is something to do
  bool hasLoadInStock() const;          // for one of its wagons

 private:
  std::vector<TrainCarbinInfoPtr> cabins;  // these alone don't keep it alive
};
using TrainOrderInfoPtr = std::shared_ptr<TrainOrderInfo>;
