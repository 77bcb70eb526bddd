/*
 * Builds trains in several states for the samples of the station window. `Train` makes one with
 * goods and rewards, and `Loading` and `Back` then mark its cabins. `ShowTrains` puts both trains
 * into `TrainOrderProxy` and reads them back as the window's arguments. All times are relative to
 * the server's time when the sample opens.
 */
#include "core/time/ServerTime.h"
#include "engine/windows/WindowName.h"
#include "gallery/Ids.h"
#include "gallery/Samples.h"
#include "items/town/UserDataManager.h"
#include "net/records/orders.h"
#include "orders/trains/TrainOrderProxy.h"

namespace {

constexpr int slowTrain = 81100002, express = 81110001;

// A train with this order that arrived `arrived` seconds ago.
std::shared_ptr<Vo::OrderTrain> Train(int orderType, int orderId, int arrived)
{
  const int now = ServerTime::Now();
  const auto train = std::make_shared<Vo::OrderTrain>();
  train->orderType = orderType;
  train->orderId = orderId;
  // A negative `arrived` lies in the future: -500 gives a train that comes in 500 seconds.
  train->arriveTime = now - arrived;
  train->leftTime = train->arriveTime + 8 * hour;
  const std::pair<const char*, int> goods[] = {{"740140010005", 8},
                                               {"740142010003", 1},
                                               {"740143010003", 2},
                                               {"740140040001", 600},
                                               {"740143010005", 1}};
  const std::pair<const char*, int> rewards[] = {{"720141030001", 1},
                                                 {"720141020003", 4},
                                                 {"720142070001", 2},
                                                 {"720141030002", 2},
                                                 {"721010000001", 3}};
  // Order type 10 has four cabins, so the fifth goods and reward are only for other types. The
  // keys count from 1: cabin "1" gets `goods[0]`.
  for (int i = 0; i < (orderType == 10 ? 4 : 5); i++) {
    const std::string cabin = std::to_string(i + 1);
    train->cabin[cabin] =
        std::make_shared<Vo::CarbinOrder>(Vo::CarbinOrder{{goods[i]}, {{"721111000001", 100}}});
    train->rewardCabin[cabin] = {rewards[i]};
  }
  return train;
}

Args ShowTrains(const std::shared_ptr<Vo::OrderTrain>& slow, const std::shared_ptr<Vo::OrderTrain>& fast)
{
  auto* trains = TrainOrderProxy::Instance();
  // Clear first, so that the trains of the sample before don't remain. `fast` may be null, as in
  // "locked".
  trains->NewOrClear();
  trains->ParseOrderInfo(slow);
  trains->ParseOrderInfo(fast);
  return {trains->GetTrainOrderInfoByBoardId(OrderBoardType::normal_train_board_id, true),
          trains->GetTrainOrderInfoByBoardId(OrderBoardType::luxury_train_board_id, true)};
}

Args Loading()
{
  const auto slow = Train(10, slowTrain, hour);
  // Cabin 2 was filled by helper 1004, who is also in `helperInfo` under that cabin. Cabin 3 asks
  // for help, and cabin 4 is still open.
  slow->completedCabin = {{"1", 1}, {"2", 1004}};
  slow->helperInfo["2"] = std::make_shared<Vo::CarbinHelpInfo>(Vo::CarbinHelpInfo{1004, "Sunny Hollow", 3});
  slow->needHelpCabin = {{"3", 3}};
  return ShowTrains(slow, Train(11, express, -2 * hour - 800));
}

Args Back()
{
  const auto slow = Train(10, slowTrain, hour), fast = Train(11, express, hour);
  for (const auto& train : {slow, fast}) {
    for (const auto& [cabin, order] : train->cabin) train->completedCabin[cabin] = 1;
    // The slow train came back 10 seconds ago, and the express needs another 3000 seconds, which
    // is 50 minutes.
    train->rewardBackTime = ServerTime::Now() + (train == slow ? -10 : 3000);
  }
  // Of the slow train's four rewards, three are left.
  slow->claimedReward = {{"2", 1}};
  return ShowTrains(slow, fast);
}

REGISTER Samples{
    {WindowName::TrainStationPanel, Loading, "loading"},
    {WindowName::TrainStationPanel, Back, "back"},
    {WindowName::TrainStationPanel, [] { return ShowTrains(Train(10, slowTrain, -500), nullptr); }, "locked"},
    {WindowName::TrainStationPanel,
     [] { return ShowTrains(Train(10, slowTrain, hour), Train(11, express, 0)); }, "both"},
};

}  // namespace
