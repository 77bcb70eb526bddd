/*
 * Delivers an order with two requests, one after the other: the first hands over the goods, the
 * second fetches the reward. Control goes from `Send` to `OnCompleted`, then to `OnPaid` or
 * `OnPayLost`, and both end in `Finish`, which books the result in the client. The callbacks hold
 * a shared pointer to this object, so it lives until the last answer. It must therefore already be
 * owned by a shared pointer when `Send` is called.
 */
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

// Board, kind, order and touch position are taken now, because the answers come later, when the
// finger and the shown order may have changed.
OrderDelivery::OrderDelivery(const FunctionalBuildingInfoPtr& info, const Ref<ConstructionCtrller2>& house,
                             const Completed& completed)
    : info_(info),
      order_(info->orderInfo()),
      house_(house),
      completed_(completed),
      board_(info->GetBoarderId()),
      type_(info->GetOrderType()),
      touched_(Input::AveragePosition())
{
}

bool OrderDelivery::Send()
{
  if (board_ == -1 || type_ == -1 || !order_ || !order_->orderConfig()) return false;
  // Marks the house as waiting before the request leaves. A failure of this request takes the mark
  // back.
  info_->SetIsValid(false);
  const auto self = shared_from_this();
  const ServiceSuccess done(TownStay::Now(),
                            [self](const std::shared_ptr<Vo::Order>& next) { self->OnCompleted(next); });
  const auto failed = [self](FailResponse& response) {
    constexpr int isAnotherOrder = 20351;
    // Only this code counts as handled here. After other failures the house is valid again, but
    // `completed_` isn't called.
    response.handle = response.code == isAnotherOrder;
    self->info_->SetIsValid(true);
    if (response.handle) self->completed_(false, nullptr);  // fetches that order
  };
  std::make_shared<OrderCompleteRequest>(board_, type_, order_->orderConfig()->orderId)
      ->SetImmediate(true)
      .DoWithFailHandle(done, failed);
  return true;
}

void OrderDelivery::OnCompleted(const std::shared_ptr<Vo::Order>& following)
{
  // Kept until `Finish`, as the reward request comes in between.
  next_ = following;
  if (const auto truck = TrackProxy::Instance()->Controller()) truck->CanTrackTipTalk();
  const auto self = shared_from_this();
  std::make_shared<OrderGetRewardRequest>(board_, type_)
      ->SetImmediate(true)
      .Do({TownStay::Now(), [self] { self->OnPaid(); }},
          {TownStay::Now(), [self](int, const std::string&) { self->OnPayLost(); }});
}

void OrderDelivery::OnPaid()
{
  Finish(order_->allRewards());
}

// The server has taken the goods but the reward wasn't received. It now waits on the truck, as it would after
// a new login.
void OrderDelivery::OnPayLost()
{
  const auto record = std::make_shared<Vo::OrderBoardReward>();
  record->position = type_;
  record->orderId = order_->orderConfig()->orderId;
  // Only the normal rewards are put on the truck, not the extra ones.
  for (const EntityData& reward : order_->rewards()) record->reward[reward.entityId] = reward.count;
  OrderProxy::Instance()->ParseOrderReward({{std::to_string(type_), record}});
  // The goods are gone on the server, so they are still booked and the order still counts. Only
  // the gains are empty.
  Finish({});
}

void OrderDelivery::Finish(const EntityList& gains)
{
  constexpr int aboveRoofs = -300;
  const EntityParam param = EntityParam().AddAnyWay().ConsumeAnyWay().SpecifyPos(touched_);
  // The count must rise before `completed_` runs, so that a listener who checks the daily limit
  // already sees this delivery.
  FunctionalBuildingProxy::Automatic()->AddOrderFinishedCount(type_);
  EntityManager::Instance()->Do(order_->require(), param);
  EntityManager::Instance()->Do(gains, param);
  MissionReports::Send(MissionConditionType::FinishBuildingOrder, 2);
  completed_(false, next_);
  // The house may have disappeared while the requests were running.
  if (house_) EFX::Instance()->Attach(house_->object(), FX::FX_shengwangjianzhuA01, {0, 6, aboveRoofs});
}
