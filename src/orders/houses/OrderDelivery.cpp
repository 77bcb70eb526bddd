#include "orders/houses/OrderDelivery.h"

#include "core/time/TownStay.h"
#include "items/goods/EntityManager.h"
#include "items/town/MissionReports.h"
#include "orders/houses/FunctionalBuildingProxy.h"
#include "orders/letters/OrderProxy.h"
#include "orders/letters/OrderRequests.h"
#include "orders/letters/TrackCtrller.h"
#include "orders/letters/TrackProxy.h"
#include "platform/input/Input.h"
#include "ui/motion/EFX.h"

OrderDelivery::OrderDelivery(const FunctionalBuildingInfoPtr& info, const Ref<ConstructionCtrller2>& house,
                             const Completed& completed)
    : info(info),
      order(info->orderInfo()),
      house_(house),
      completed_(completed),
      board(info->GetBoarderId()),
      type(info->GetOrderType()),
      touched_(Input::AveragePosition())
{
}

bool OrderDelivery::Send()
{
  if (board == -1 || type == -1 || !order || !order->orderConfig()) return false;
  info->SetIsValid(false);
  const auto self = shared_from_this();
  const ServiceSuccess done(TownStay::Now(),
                            [self](const std::shared_ptr<Vo::Order>& next) { self->OnCompleted(next); });
  const auto failed = [self](FailResponse& response) {
    constexpr int isAnotherOrder = 20351;
    response.handle = response.code == isAnotherOrder;
    self->info->SetIsValid(true);
    if (response.handle) self->completed_(false, nullptr);  // fetches that order
  };
  std::make_shared<OrderCompleteRequest>(board, type, order->orderConfig()->orderId)
      ->SetImmediate(true)
      .DoWithFailHandle(done, failed);
  return true;
}

void OrderDelivery::OnCompleted(const std::shared_ptr<Vo::Order>& following)
{
  next = following;
  if (const auto truck = TrackProxy::Instance()->Controller()) truck->CanTrackTipTalk();
  const auto self = shared_from_this();
  std::make_shared<OrderGetRewardRequest>(board, type)
      ->SetImmediate(true)
      .Do({TownStay::Now(), [self] { self->OnPaid(); }},
          {TownStay::Now(), [self](int, const std::string&) { self->OnPayLost(); }});
}

void OrderDelivery::OnPaid()
{
  Finish(order->allRewards());
}

// The server has taken the goods but the reward wasn't received. It now waits on the truck, as it would after
// a new login.
void OrderDelivery::OnPayLost()
{
  const auto record = std::make_shared<Vo::OrderBoardReward>();
  record->position = type;
  record->orderId = order->orderConfig()->orderId;
  for (const EntityData& reward : order->rewards()) record->reward[reward.entityId] = reward.count;
  OrderProxy::Instance()->ParseOrderReward({{std::to_string(type), record}});
  Finish({});
}

void OrderDelivery::Finish(const EntityList& gains)
{
  constexpr int aboveRoofs = -300;
  const EntityParam param = EntityParam().AddAnyWay().ConsumeAnyWay().SpecifyPos(touched_);
  FunctionalBuildingProxy::Automatic()->AddOrderFinishedCount(type);
  EntityManager::Instance()->Do(order->require(), param);
  EntityManager::Instance()->Do(gains, param);
  MissionReports::Send(MissionConditionType::FinishBuildingOrder, 2);
  completed_(false, next);
  if (house_) EFX::Instance()->Attach(house_->object(), FX::FX_shengwangjianzhuA01, {0, 6, aboveRoofs});
}
