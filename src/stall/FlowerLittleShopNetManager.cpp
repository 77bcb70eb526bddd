/*
 * Sends each request with a wrapped callback, so that an answer with shop or partner data first
 * refills the shared objects in FlowerLittleShopProxy and only then reaches the caller. KeepShop
 * and KeepPartner build these wrappers, and Just is for answers whose content isn't needed. The
 * counter collected_ links two calls: SendGetPartnerItem raises it, and SendGetPartnerInfo uses it
 * to recognise an answer that is out of date.
 */
#include "stall/FlowerLittleShopNetManager.h"

#include "stall/FlowerShopRequests.h"

namespace {

ServiceSuccess KeepShop(const FlowerLittleShopNetManager::ShopCallback& callback)
{
  return [callback](const std::shared_ptr<FlowerShopGetShopInfoAck>& ack) {
    const auto& shop = FlowerLittleShopProxy::Instance()->shopData;
    // Without an answer object the old data stays, and the callback still runs with it.
    if (ack) shop->InitShopData(ack->flowerShop);
    callback(shop);
  };
}

ServiceSuccess KeepPartner(const FlowerLittleShopNetManager::PartnerCallback& callback)
{
  return [callback](const std::shared_ptr<FlowerShopGetPartnerInfoAck>& ack) {
    const auto& partner = FlowerLittleShopProxy::Instance()->partnerData;
    // A missing answer leaves the partner's data as it was. A present one also resets his walking
    // and waiting flags through InitData.
    if (ack) partner->InitData(ack->partnerShop);
    callback(partner);
  };
}

ServiceSuccess Just(const Delegate<void()>& callback)
{
  return [callback] { callback(); };
}

}  // namespace

void FlowerLittleShopNetManager::SendGetShopInfo(const ShopCallback& callback,
                                                 const ServiceFail2& failCallback)
{
  std::make_shared<FlowerShopGetShopInfoReq>()->DoWithFailHandle(KeepShop(callback), failCallback);
}

void FlowerLittleShopNetManager::SendBuyItem(int index, const Delegate<void()>& callback,
                                             const ServiceFail2& failCallback)
{
  std::make_shared<FlowerShopBuyItemReq>(index)->DoWithFailHandle(Just(callback), failCallback);
}

void FlowerLittleShopNetManager::SendBuyCounter(const ShopCallback& callback,
                                                const ServiceFail2& failCallback)
{
  std::make_shared<FlowerShopBuyCounterReq>()->DoWithFailHandle(KeepShop(callback), failCallback);
}

void FlowerLittleShopNetManager::SendFlushCounter(const ShopCallback& callback,
                                                  const ServiceFail& failCallback)
{
  std::make_shared<FlowerShopFlushCounterReq>()->Do(KeepShop(callback), failCallback);
}

// If the player bought something from him since the request, the answer is out of date, so ask again.
void FlowerLittleShopNetManager::SendGetPartnerInfo(const PartnerCallback& callback,
                                                    const ServiceFail2& failCallback)
{
  const auto keep = KeepPartner(callback);
  // `asked` is the count at the time of sending. If it was 4 and the player buys one thing before
  // the answer, collected_ is 5, so the answer is dropped and the new request remembers 5. Keeping
  // the old answer could show the bought thing as unsold again.
  const auto answered = [=, this, asked = collected_](const Value& value) {
    // The new request gets the caller's own callbacks, so the caller hears only of the answer that
    // is kept.
    if (collected_ != asked) return SendGetPartnerInfo(callback, failCallback);
    keep(value);
  };
  std::make_shared<FlowerShopGetPartnerInfoReq>()->DoWithFailHandle(answered, failCallback);
}

void FlowerLittleShopNetManager::SendPartner(const std::vector<int>& itemList,
                                             const Delegate<void()>& callback,
                                             const ServiceFail& failCallback)
{
  // The caller wants no data, but the answer holds what the partner found, so it still has to be
  // stored.
  const auto kept = KeepPartner([callback](const FlowerLittleShopPartnerDataPtr&) { callback(); });
  std::make_shared<FlowerShopPartnerReq>(itemList)->Do(kept, failCallback);
}

void FlowerLittleShopNetManager::SendEmployPartnerTime(int time, int type, const Delegate<void()>& callback,
                                                       const ServiceFail& failedCallback)
{
  std::make_shared<FlowerShopEmployPartnerTimeReq>(time, type)->Do(Just(callback), failedCallback);
}

void FlowerLittleShopNetManager::SendGetPartnerItem(int index, const Delegate<void()>& callback,
                                                    const ServiceFail& failedCallback)
{
  // Counted before sending, so that an info answer which arrives while this request is under way
  // already counts as old.
  collected_++;
  std::make_shared<FlowerShopGetPartnerItemReq>(index)->Do(Just(callback), failedCallback);
}
