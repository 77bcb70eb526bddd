#include "engine/messages/Tell.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "hud/GameMainUI.h"
#include "items/town/FeatureProxy.h"
#include "orders/letters/OrderHandler.h"
#include "orders/letters/OrderProxy.h"

// The order button of the main screen. It opens the order board, and takes the pay that waits on the truck.

namespace {

// Returns false when no pay waits.
bool TakePay()
{
  const OrderProxy& orders = *OrderProxy::Instance();
  if (orders.IsInitGameWaitClickReward && orders.InitGameOrderBoardReward) {
    const int position = orders.InitGameOrderBoardReward->position;
    const auto* row = OrderProxy::BoardWithPosition(position);
    if (row) OrderHandler::AskForReward(row->orderBoardId, position);
    return true;
  }
  const auto delivered = orders.GamingOrderReward;
  const auto board = delivered ? delivered->boardInfo() : nullptr;
  if (!orders.IsTrackRewardArrive || !orders.IsGamingGetOrderReward || !board) return false;
  OrderHandler::AskForReward(board->boardConfig->orderBoardId, delivered->position());
  return true;
}

}  // namespace

void GameMainUI::OnOrderBtnClickHandler(Object*)
{
  if (!FeatureProxy::Automatic()->IsAvailable(FeatureCategory::SYS_ID_17000013)) {
    Tell::Message("Not Available");
    return;
  }
  OpenPanelManager::Instance()->CloseTopWindow(true);
  OrderProxy* const orders = OrderProxy::Instance();
  const bool isFirst = !orders->IsFirstCompletion, isLate = !OrderHandler::canTrackRewardRequest;
  if (TakePay() && isFirst) {  // the first pay is celebrated with a window of its own
    if (isLate) Tell::Message("common_hint_serverLoading");
    return;
  }
  KelEngine::UI::UIModule::Instance()
      ->GetWindow(WindowName::sOrderPanel)
      ->Open({orders->GetBoardById(OrderProxy::letterBoard, true)});
}
