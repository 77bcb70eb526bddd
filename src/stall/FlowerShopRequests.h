/*
 * Defines the requests of the stall and the shape of their answers. Buying an item, hiring the
 * partner and collecting from him are answered with a yes or no, the others with a whole record of
 * the stall or the partner.
 */
#pragma once

#include <vector>

#include "items/town/FriendProxy.h"
#include "net/Requests.h"
#include "net/records/littleShop.h"
#include "platform/base/Reflected.h"

// Requests about the little stall and its partner.

// The records in the answers.
struct FlowerShopGetShopInfoAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::FlowerShop> flowerShop;
};
using FlowerShopBuyCounterAck = FlowerShopGetShopInfoAck;
using FlowerShopFlushCounterAck = FlowerShopGetShopInfoAck;
struct FlowerShopGetPartnerInfoAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::PartnerShop> partnerShop;
};
using FlowerShopPartnerAck = FlowerShopGetPartnerInfoAck;

// If the server refuses, this counts as failed.
class FlowerShopStatusReq : public StatusRequest {
 public:
  using StatusRequest::StatusRequest;
  // A false answer arrives as a success of the transport, so it is passed to Fail here and
  // OnSuccessCallback isn't run.
  void Sucess(const Value& value) override;
};

// Written out because, unlike the requests below, it also sends the number of friends.
struct FlowerShopGetShopInfoReq : RecordRequest<FlowerShopGetShopInfoAck> {
  const int userId = AppData::USER_ID, friendCount = FriendProxy::Instance()->allFriendCount();
  const int reqTime = ServerTime::Now();

  FlowerShopGetShopInfoReq() : RecordRequest(APINameConst::FlowerShopGetShopInfo)
  {
    // The members are initialized before this body runs, so the values are those at the time of
    // construction.
    SetParams({userId, friendCount, reqTime}).SetImmediate(true);
  }
};
// Arguments in brackets carry their type, such as the index of the item.
IMMEDIATE_REQUEST(FlowerShopBuyItemReq, FlowerShopStatusReq, FlowerShopBuyItem, userId, (int, index), reqTime)
IMMEDIATE_REQUEST(FlowerShopBuyCounterReq, RecordRequest<FlowerShopBuyCounterAck>, FlowerShopBuyCounter,
                  userId, reqTime)
IMMEDIATE_REQUEST(FlowerShopFlushCounterReq, RecordRequest<FlowerShopFlushCounterAck>, FlowerShopFlushCounter,
                  userId, reqTime)
IMMEDIATE_REQUEST(FlowerShopGetPartnerInfoReq, RecordRequest<FlowerShopGetPartnerInfoAck>,
                  FlowerShopGetPartnerInfo, userId, reqTime)
IMMEDIATE_REQUEST(FlowerShopPartnerReq, RecordRequest<FlowerShopPartnerAck>, FlowerShopPartner, userId,
                  (std::vector<int>, itemList), reqTime)
IMMEDIATE_REQUEST(FlowerShopEmployPartnerTimeReq, FlowerShopStatusReq, FlowerShopEmployPartnerTime, userId,
                  (int, time), (int, type), reqTime)
IMMEDIATE_REQUEST(FlowerShopGetPartnerItemReq, FlowerShopStatusReq, FlowerShopGetPartnerItem, userId,
                  (int, index), reqTime)
