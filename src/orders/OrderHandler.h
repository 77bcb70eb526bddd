#pragma once

#include <optional>
#include <vector>

#include "core/BaseCSEventHandler.h"
#include "items/BuildingInfo.h"
#include "items/UserChangedData.h"
#include "net/records/orders.h"
#include "orders/OrderBoardInfo.h"

// Does what board, panel and truck announce of the letters: delivers and tears them, hurries the next ones,
// collects the pay that the truck brings, and opens new places as the player's level rises.
class OrderHandler : public BaseCSEventHandler {
 public:
  static inline bool canTrackRewardRequest = true;  // no reward is being asked for

  OrderHandler();

  // Fetches the pay of a delivered letter from the truck, unless one is being fetched.
  static void AskForReward(int boardId, int position);

 private:
  void OpenPanel(int boardid);
  void ClickNormalOrderBoard(const Args& param);
  void ClickTrack();

  void OrderDataParseEnd(const std::vector<int>& boardIds);
  void LoginSucess(const Args& param);
  void UserLevelUp(const UserLevelChangedData& chgData);
  void FillPlaces(OrderBoardInfo& board, int level);

  void OrderSelect(const NormalOrderInfoPtr& order);
  void TearOrder(const NormalOrderInfoPtr& order);
  void AskForOrder(int boardId, int position, int type);
  void FlushOrderBack(const Value& data);
  void Rest(const NormalOrderInfoPtr& order);  // until the next letter
  void CoolTimerEnd(const Args& param);
  void SkipOrderCooldown(const NormalOrderInfoPtr& order);

  bool CanDeliver(const NormalOrderInfoPtr& order) const;
  void FinishOrder(const NormalOrderInfoPtr& order);
  void SuccesFinishOrder(const NormalOrderInfoPtr& order, bool consumeAnyWay);
  void DeliverOrderImp(const NormalOrderInfoPtr& order);
  void DeliverFail(const NormalOrderInfoPtr& order, int res);
  void TrackTimerEnd(const Args& param);

  bool IsTrackAway() const;
  bool CanHarvestReward() const;  // the truck is back with it
  bool TrackIdle() const;         // it has nothing to do
  void InitGameHaveReward(const std::shared_ptr<Vo::OrderBoardReward>& record);
  void ClearReward();
  void HarvestOrderReward();
  static void OnOrderGetReward(const Value& ack);
  void OrderComplete();

  std::optional<std::vector<int>> BoardIds;  // none before the first town
  EntityList reward;                         // that somebody has to fetch from the truck
  NormalOrderInfoPtr lastFinishedOrder;
  // Left from an earlier login: the reward is that of no letter that is still known.
  std::shared_ptr<Vo::OrderBoardReward> m_initOrderBoardReward;
};
