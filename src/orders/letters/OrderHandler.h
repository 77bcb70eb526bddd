#pragma once

#include <optional>
#include <vector>

#include "core/news/BaseCSEventHandler.h"
#include "items/town/BuildingInfo.h"
#include "items/town/UserChangedData.h"
#include "net/records/orders.h"
#include "orders/letters/OrderBoardInfo.h"

// Handles the events about orders: it delivers and refuses them, ends the wait for new ones, takes the
// rewards from the truck, and opens new places when the player's level rises.
class OrderHandler : public BaseCSEventHandler {
 public:
  static inline bool canTrackRewardRequest = true;  // false while a reward is asked for

  OrderHandler();

  // Takes the reward of a delivered order from the truck. It does nothing while another reward is asked for.
  static void AskForReward(int boardId, int position);
  // For taps that were meant for something else but take the reward first. Call it before `AskForReward`.
  static void SayWhatTruckBrought();

 private:
  void OpenPanel(int boardid);
  void ClickNormalOrderBoard(const Args& param);
  void ClickTrack();

  void OrderDataParseEnd(const std::vector<int>& boardIds);
  void LoginSucess(const Args& param);
  void UserLevelUp(const UserLevelChangedData& chgData);
  void FillPlaces(OrderBoardInfo& board, int level);

  void OrderSelect(const Args& param);
  void TearOrder(const Args& param);
  void AskForOrder(int boardId, int position, int type);
  void FlushOrderBack(const std::shared_ptr<Vo::Order>& record);
  void TearFail(const NormalOrderInfoPtr& order, int res);
  void Rest(const NormalOrderInfoPtr& order);  // starts the wait for the next order
  void CoolTimerEnd(const Args& param);
  void SkipOrderCooldown(const Args& param);

  bool CanDeliver(const NormalOrderInfoPtr& order) const;
  void FinishOrder(const Args& param);
  void SuccesFinishOrder(const Args& param);
  void DeliverOrderImp(const NormalOrderInfoPtr& order);
  void DeliverFail(const NormalOrderInfoPtr& order, int res);
  void TrackTimerEnd(const Args& param);

  bool IsTrackAway() const;
  bool CanHarvestReward() const;  // whether the truck is back with a reward
  bool TrackIdle() const;         // whether the truck has nothing to do
  void InitGameHaveReward(const std::shared_ptr<Vo::OrderBoardReward>& record);
  void ClearReward();
  void HarvestOrderReward();
  static void OnOrderGetReward(const std::shared_ptr<Vo::OrderBoardReward>& paid);
  void OrderComplete(const Args& param);

  std::optional<std::vector<int>> BoardIds;  // none before the first town was loaded
  EntityList reward;                         // waits on the truck until the player takes it
  NormalOrderInfoPtr lastFinishedOrder;
  // The reward from an earlier login. Its order isn't known any more.
  std::shared_ptr<Vo::OrderBoardReward> m_initOrderBoardReward;

  // Only for scripts
  bool m_bInitReward() const { return m_initOrderBoardReward != nullptr; }
  BuildingInfoPtr openInfo;   // the board that was tapped
  int openBoardId = 0;        // the board whose window was opened
  NormalOrderInfoPtr torder;  // the order that was chosen, refused or delivered, or whose wait was ended
};
