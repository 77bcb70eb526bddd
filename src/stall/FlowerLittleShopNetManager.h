#pragma once

#include <vector>

#include "core/basics/Singleton.h"
#include "net/Request.h"
#include "stall/FlowerLittleShopProxy.h"

// Sends the requests of the little stall and its partner. It keeps the records from the answers before it
// calls the callback.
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
  // Hires him for `time` seconds. `type` is 1 for gems and 0 for coupons.
  void SendEmployPartnerTime(int time, int type, const Delegate<void()>& callback,
                             const ServiceFail& failedCallback = {});
  void SendGetPartnerItem(int index, const Delegate<void()>& callback = {},
                          const ServiceFail& failedCallback = {});

 private:
  int collected_ = 0;  // how many things were bought from the partner
};
