#pragma once

#include <vector>

#include "core/DataCopy.h"
#include "net/Request.h"
#include "net/records/LittleShop.h"
#include "platform/base/Reflected.h"

// What the server is asked about the little stall and its partner. Each call begins with the player and ends
// with the time of the tap, and leaves at once. One that nobody will answer any more fails.
class FlowerShopReq : public Request {
 public:
  const int userId, reqTime;

  void Abandon() override { Request::Fail(0, ""); }

 protected:
  explicit FlowerShopReq(const std::string& name, Args parameters = {});
};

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

// Hands on the record of its reply.
template <class Ack>
class FlowerShopRecordReq : public FlowerShopReq {
 public:
  using FlowerShopReq::FlowerShopReq;
  void Sucess(const Value& value) override { OnSuccessCallback(DataCopy::CopyDataStructure<Ack>(value)); }
};

// Is answered whether it was done. A no is a failure.
class FlowerShopStatusReq : public FlowerShopReq {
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
