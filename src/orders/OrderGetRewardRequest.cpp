#include "orders/OrderGetRewardRequest.h"

#include "core/Messenger.h"
#include "core/ServerTime.h"
#include "engine/SoundFX.h"
#include "items/DataUtility.h"
#include "items/EntityManager.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "orders/OrderEvent.h"
#include "orders/OrderHandler.h"

OrderGetRewardRequest::OrderGetRewardRequest(int borderId, int position)
    : Request(APINameConst::OrderGetReward,
              {AppData::USER_ID, borderId, position, ServerTime::Instance()->ServerSecond()})
{
}

void OrderGetRewardRequest::Sucess(const Value& value)
{
  const auto ack = DataUtility::CopyDataStructure<OrderGetRewardAck>(value);
  if (ack && ack->isBonus == 1) {
    for (auto& [id, count] : ack->reward) count *= 2;
  }
  OnSuccessCallback(ack);
  Messenger::Broadcast(OrderEvent::ORDER_COMPLETE, {ack});
}

void OrderGetRewardRequest::Abandon()
{
  OrderHandler::canTrackRewardRequest = true;
  Fail(0, "");
}

void OrderGetRewardRequest::Harvest(const Value& ack)
{
  const auto paid = ack.As<std::shared_ptr<OrderGetRewardAck>>();
  EntityList gains = paid ? DataUtility::ConvertToEntityList(paid->reward) : EntityList();
  // Wishes of houses bring more, when their pay was left over from an earlier login.
  const EntityList extras = paid ? DataUtility::ConvertToEntityList(paid->extraDrop) : EntityList();
  gains.insert(gains.end(), extras.begin(), extras.end());
  if (gains.empty()) return;
  for (const EntityData& gain : gains) EntityManager::Instance()->Do(gain, EntityParam().AddAnyWay());
  SoundFX::Instance()->PlayFx(Sound::Sound_Gift_Click);
  Messenger::Broadcast(OrderEvent::PlayHarvestAnim);
}
