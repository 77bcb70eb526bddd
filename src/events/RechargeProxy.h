#pragma once

#include "core/Proxy.h"
#include "events/RechargeInfo.h"
#include "platform/base/Event.h"

// What the store sells. Each purchase ends here, however it was paid: its goods come, and the player is told.
class RechargeProxy : public Proxy<RechargeProxy> {
 public:
  using List = std::vector<RechargeInfoPtr>;

  static inline RechargeInfo::RechargeType productType = RechargeInfo::RechargeType::Diamond;  // shown last
  List gemInfos, goldInfos;                              // in the order in which they show
  Event<const RechargeInfoPtr&, bool> RechargeCallback;  // a purchase has ended; whether it succeeded

  RechargeProxy();
  const List& GetInfosByType(RechargeInfo::RechargeType type) const;

  // For real money, as the payment service tells.
  void NotifyGameContent(const std::string& productId, bool isSuccess, int errorCode,
                         const std::string& errorMsg);
  void NotifyGameContent(const RechargeInfoPtr& info, bool isSuccess, int errorCode,
                         const std::string& errorMsg);
  void BuyCoins(const RechargeInfoPtr& info, const Delegate<void()>& ended);  // for gems

 private:
  void Give(const RechargeInfo& info);
};
