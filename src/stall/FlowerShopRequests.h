#pragma once

#include <vector>

#include "net/PlayerRequest.h"
#include "net/records/littleShop.h"
#include "platform/base/Reflected.h"

// What the server is asked about the little stall and its partner.

// What the replies hold.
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

// They leave at once.
template <class Answered>
class FlowerShopReq : public Answered {
 public:
  explicit FlowerShopReq(const std::string& name, Args parameters = {})
      : Answered(name, std::move(parameters))
  {
    this->SetImmediate(true);
  }
};

template <class Ack>
using FlowerShopRecordReq = FlowerShopReq<RecordRequest<Ack>>;

// A no is a failure.
class FlowerShopStatusReq : public FlowerShopReq<StatusRequest> {
 public:
  using FlowerShopReq::FlowerShopReq;
  void Sucess(const Value& value) override;
};

class FlowerShopGetShopInfoReq : public FlowerShopRecordReq<FlowerShopGetShopInfoAck> {
 public:
  const int friendCount;

  explicit FlowerShopGetShopInfoReq(int friendCount);
};

class FlowerShopBuyItemReq : public FlowerShopStatusReq {
 public:
  const int index;

  explicit FlowerShopBuyItemReq(int index);
};

class FlowerShopBuyCounterReq : public FlowerShopRecordReq<FlowerShopBuyCounterAck> {
 public:
  FlowerShopBuyCounterReq();
};

class FlowerShopFlushCounterReq : public FlowerShopRecordReq<FlowerShopFlushCounterAck> {
 public:
  FlowerShopFlushCounterReq();
};

class FlowerShopGetPartnerInfoReq : public FlowerShopRecordReq<FlowerShopGetPartnerInfoAck> {
 public:
  FlowerShopGetPartnerInfoReq();
};

class FlowerShopPartnerReq : public FlowerShopRecordReq<FlowerShopPartnerAck> {
 public:
  const std::vector<int> itemList;

  explicit FlowerShopPartnerReq(const std::vector<int>& itemList);
};

class FlowerShopEmployPartnerTimeReq : public FlowerShopStatusReq {
 public:
  const int time, type;

  FlowerShopEmployPartnerTimeReq(int time, int type);
};

class FlowerShopGetPartnerItemReq : public FlowerShopStatusReq {
 public:
  const int index;

  explicit FlowerShopGetPartnerItemReq(int index);
};
