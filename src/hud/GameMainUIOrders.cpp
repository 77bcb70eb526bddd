#include "engine/messages/Tell.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "hud/GameMainUI.h"
#include "items/town/FeatureProxy.h"
#include "map/ground/Focus.h"
#include "orders/letters/OrderHandler.h"
#include "orders/letters/OrderProxy.h"
#include "orders/letters/TrackProxy.h"

// The order button of the main screen. It opens the order board, or takes the reward from the truck.

namespace {

// Instead of opening the board, the button first takes the reward. The message is far from the button, so it
// names it.
void LookAtTruck()
{
  OrderHandler::SayWhatTruckBrought("main_hint_paid");
  const Ref<Object> truck = TrackProxy::Instance()->GetTruck();
  constexpr float size = 4;
  if (Focus::I) Focus::I->MoveCameraContainsTransform(Focus::MoveMode::Sin, truck, size);
}

}  // namespace

void GameMainUI::OnOrderBtnClickHandler(Object*)
{
  if (!FeatureProxy::Automatic()->IsAvailable(FeatureCategory::SYS_ID_17000013)) {
    Tell::Message("Not Available");
    return;
  }
  OrderProxy* const orders = OrderProxy::Instance();
  // The last tap has asked for the reward, and told the player to tap again. So this one opens the board,
  // also while the answer is late.
  const bool isAsked = !OrderHandler::canTrackRewardRequest;
  if (!isAsked && orders->IsInitGameWaitClickReward && orders->InitGameOrderBoardReward) {
    LookAtTruck();
    const int position = orders->InitGameOrderBoardReward->position;
    const auto* row = OrderProxy::BoardWithPosition(position);
    if (row) OrderHandler::AskForReward(row->orderBoardId, position);
    return;
  }
  OpenPanelManager::Instance()->CloseTopWindow(true);
  if (isAsked || !orders->IsTrackRewardArrive || !orders->IsGamingGetOrderReward) {
    KelEngine::UI::UIModule::Instance()
        ->GetWindow(WindowName::sOrderPanel)
        ->Open({orders->GetBoardById(OrderProxy::letterBoard, true)});
    return;
  }
  LookAtTruck();
  const auto delivered = orders->GamingOrderReward;
  const auto board = delivered ? delivered->boardInfo() : nullptr;
  if (board) OrderHandler::AskForReward(board->boardConfig->orderBoardId, delivered->position());
}
