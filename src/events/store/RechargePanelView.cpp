/*
 * Fills one view of the store with cards and starts a purchase when a card is tapped. curBuyIndex
 * works as a lock: OnClickItem sets it, and further taps are ignored until it is -1 again. Coins
 * are paid with gems through RechargeProxy, which gets a callback that releases the lock. Gems are
 * paid through DIDAZIziz, and there Update releases it once no payment is running.
 */
#include "events/store/RechargePanelView.h"

#include "accounts/DIDAZIziz.h"
#include "engine/messages/Tell.h"
#include "events/store/RechargePanel.h"
#include "events/store/RechargePanelViewItem.h"
#include "items/goods/PayTap.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Reflection.h"

REFLECT(RechargePanelView, CustomView, ViewType)

using Product = RechargeInfo::RechargeType;

void RechargePanelView::RefreshAllItems()
{
  const auto& products = RechargeProxy::Instance()->GetInfosByType(ViewType);
  CustomView::RefreshAllItems(Args(products.begin(), products.end()), Grid->object());
  Grid->Reposition();
}

void RechargePanelView::OnClickItem(int index)
{
  if (index < 0 || index >= static_cast<int>(Items.size()) || curBuyIndex >= 0) return;
  const auto item = Items[index]->object()->Get<RechargePanelViewItem>();
  if (!item || !item->infoData) return;
  curBuyIndex = index;
  if (item->infoData->Type == Product::Gold) return BuyCoins(item->infoData);
  // After true the lock stays, and Update watches the payment from then on. After false nothing is
  // running, so the lock is released here.
  if (DIDAZIziz::Instance()->Pay_Buy(item->infoData->Id)) return;
  curBuyIndex = -1;
  Tell::Message("recharge_closed");
}

// When the player cancels a payment, no callback comes. So check here whether it is over.
void RechargePanelView::Update()
{
  if (ViewType == Product::Diamond && curBuyIndex >= 0 && !DIDAZIziz::Instance()->IsPaying())
    curBuyIndex = -1;
}

void RechargePanelView::BuyCoins(const RechargeInfoPtr& info)
{
  const auto& purse = UserDataManager::Instance()->userPayment;
  // With 50 gems and a price of 80, the player is sent to the gem view. The lock must go first, as
  // no request is made whose end would release it.
  if (!purse || purse->money < static_cast<int>(info->price)) {
    curBuyIndex = -1;
    return RechargePanel::Open(Product::Diamond, true);
  }
  if (!PayTap::IsMeant(Items[curBuyIndex]->object(), static_cast<int>(info->price))) {
    curBuyIndex = -1;
    return;
  }
  RechargeProxy::Instance()->BuyCoins(info, {this, [this] { curBuyIndex = -1; }});
}
