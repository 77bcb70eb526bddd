#pragma once

#include "core/news/Proxy.h"
#include "events/store/RechargeInfo.h"
#include "platform/base/Event.h"

// The products of the store. After each purchase, for money or gems, it gives the player the things and shows
// the result.
class RechargeProxy : public Proxy<RechargeProxy> {
 public:
  using List = std::vector<RechargeInfoPtr>;

  // The view that was shown last.
  static inline RechargeInfo::RechargeType productType = RechargeInfo::RechargeType::Diamond;
  List gemInfos, goldInfos;                              // in the order of the cards
  Event<const RechargeInfoPtr&, bool> RechargeCallback;  // called after each purchase; true when it succeeded

  RechargeProxy();
  // Reads them again, as the game data may have changed since the last call.
  const List& GetInfosByType(RechargeInfo::RechargeType type);

  // Called by the payment service after a purchase for real money.
  void NotifyGameContent(const std::string& productId, bool isSuccess, int errorCode,
                         const std::string& errorMsg);
  void NotifyGameContent(const RechargeInfoPtr& info, bool isSuccess, int errorCode,
                         const std::string& errorMsg);
  void BuyCoins(const RechargeInfoPtr& info, const Delegate<void()>& ended);  // with gems

 private:
  void Give(const RechargeInfo& info);
};
