#pragma once

#include <vector>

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
  void Sucess(const Value& value) override;
};

IMMEDIATE_REQUEST(FlowerShopGetShopInfoReq, RecordRequest<FlowerShopGetShopInfoAck>, FlowerShopGetShopInfo,
                  userId, (int, friendCount), reqTime)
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
