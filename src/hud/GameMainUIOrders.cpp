#include "core/Messenger.h"
#include "engine/GlobalBubble.h"
#include "engine/OpenPanelManager.h"
#include "engine/UIModule.h"
#include "engine/WindowName.h"
#include "hud/GameMainUI.h"
#include "items/FeatureProxy.h"
#include "map/Focus.h"
#include "orders/OrderGetRewardRequest.h"
#include "orders/OrderHandler.h"
#include "orders/OrderProxy.h"
#include "orders/TrackProxy.h"

// The order button of the main screen: it leads to the order board, or collects what the truck has brought.

namespace {

void LookAtTruck()
{
  const Ref<Object> truck = TrackProxy::Instance()->GetTruck();
  if (Focus::I && truck) Focus::I->FocusCameraOnTransform(Focus::MoveMode::Sin, truck);
}

// One at a time; nothing happens without its board or while another is under way.
void AskForReward(const OrderBoardInfo* board, int position, const ServiceSuccess& success,
                  const ServiceFail& fail)
{
  if (!board || !std::exchange(OrderHandler::canTrackRewardRequest, false)) return;
  std::make_shared<OrderGetRewardRequest>(board->boardConfig->orderBoardId, position)
      ->SetImmediate(true)
      .Do(success, fail);
}

}  // namespace

void GameMainUI::OnOrderBtnClickHandler(Object*)
{
  if (!FeatureProxy::Automatic()->IsAvailable(FeatureCategory::SYS_ID_17000013)) {
    if (GlobalBubble::I) GlobalBubble::I->ShowMessage("Not Available");
    return;
  }
  OrderProxy* const orders = OrderProxy::Instance();
  const ServiceSuccess success(this, &GameMainUI::OnOrderGetReward);
  const ServiceFail fail(this, &GameMainUI::OnOrderGetRewardFail);
  if (orders->IsInitGameWaitClickReward && orders->InitGameOrderBoardReward) {
    LookAtTruck();
    const int position = orders->InitGameOrderBoardReward->position;
    const auto* row = OrderProxy::BoardWithPosition(position);
    if (row) AskForReward(orders->GetBoardById(row->orderBoardId, true).get(), position, success, fail);
    return;
  }
  OpenPanelManager::Instance()->CloseTopWindow(true);
  if (!orders->IsTrackRewardArrive || !orders->IsGamingGetOrderReward) {
    KelEngine::UI::UIModule::Instance()
        ->GetWindow(WindowName::sOrderPanel)
        ->Open({orders->GetBoardById(OrderProxy::letterBoard, true)});
    return;
  }
  LookAtTruck();
  const auto delivered = orders->GamingOrderReward;
  if (!delivered) return;
  AskForReward(delivered->boardInfo().get(), delivered->position(), success, fail);
}

void GameMainUI::OnOrderGetReward(const Value& ack)
{
  OrderHandler::canTrackRewardRequest = true;
  OrderGetRewardRequest::Harvest(ack);
  Messenger::Broadcast("OrderEvent::ClearReward");
  OrderProxy* const orders = OrderProxy::Instance();
  orders->IsInitGameWaitClickReward = orders->IsGamingGetOrderReward = false;
  Messenger::Broadcast("ButtonRedHint", {MainBottomRightUI::AreOrdersReady()});
  orders->IsTrackRewardArrive = false;
}

void GameMainUI::OnOrderGetRewardFail(int, const std::string&)
{
  OrderHandler::canTrackRewardRequest = true;
}
