#pragma once

#include <vector>

#include "core/Singleton.h"
#include "net/Request.h"
#include "stall/FlowerLittleShopProxy.h"

// Sends what the little stall and its partner ask the server, and keeps the records that come back. Callbacks
// find them kept already.
class FlowerLittleShopNetManager : public SingletonSimple<FlowerLittleShopNetManager> {
 public:
  using ShopCallback = Delegate<void(const FlowerLittleShopDataPtr& shop)>;
  using PartnerCallback = Delegate<void(const FlowerLittleShopPartnerDataPtr& partner)>;

  void SendGetShopInfo(const ShopCallback& callback, const ServiceFail2& failCallback);
  void SendBuyItem(int index, const Delegate<void()>& callback, const ServiceFail2& failCallback);
  void SendBuyCounter(const ShopCallback& callback, const ServiceFail2& failCallback);
  void SendFlushCounter(const ShopCallback& callback, const ServiceFail& failCallback);
  void SendGetPartnerInfo(const PartnerCallback& callback, const ServiceFail2& failCallback);
  void SendPartner(const std::vector<int>& itemList, const Delegate<void()>& callback,
                   const ServiceFail& failCallback);
  // For so many seconds; `type` is 1 for gems and 0 for coupons.
  void SendEmployPartnerTime(int time, int type, const Delegate<void()>& callback,
                             const ServiceFail& failedCallback = {});
  void SendGetPartnerItem(int index, const Delegate<void()>& callback = {},
                          const ServiceFail& failedCallback = {});

 private:
  int collected = 0;  // things of the partner's, so far
};
