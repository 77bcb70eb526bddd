/*
 * Shows one purchase as rows of items with a price on the button. `purchase_` is set on opening
 * and taken out by whichever comes first, a successful payment, closing or another opening, so it
 * is answered once. A press goes through `OnBuy`, which checks the price and has the player asked
 * about the costs, and then `Buy`, which pays, closes the window and reports success.
 */
#include "ui/dialogs/BuyMaterialPanel.h"

#include "core/time/Defer.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/ID.h"
#include "items/goods/PayTap.h"
#include "items/goods/SpendMoneyHandler.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/dialogs/MaterialRows.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UITipHelper.h"

REFLECT(BuyMaterialPanel, UIBasePanel, m_GridItems, m_GridItemsTemplate, m_BtnBuy)

// The button doesn't pay by itself, as the player may have to answer a question first.
void BuyMaterialPanel::InitPanel()
{
  UIBasePanel::InitPanel();
  m_BtnBuy->buttonState = CustomButton::HINT_STATE;
  m_BtnBuy->failCallBack = {this, &BuyMaterialPanel::OnBuy};
}

void BuyMaterialPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  Ui::ShowsNew(*m_BtnBuy->object());
  Answer(false);  // an earlier purchase in this window ends without success
  purchase_ = Arg<std::shared_ptr<BuyMaterial>>(args, 0);
  if (!purchase_) return;
  const auto cells = Utility::ResizeByTemplate(m_GridItems, m_GridItemsTemplate,
                                               static_cast<int>(purchase_->itemIds.size()));
  for (size_t i = 0; i < cells.size() && i < purchase_->itemIds.size(); i++) {
    GameObjectExtends::RefreshItemIconUI(cells[i], purchase_->itemIds[i], purchase_->counts[i]);
    GameObjectExtends::RefreshItemName(cells[i], ID::ItemName(purchase_->itemIds[i]));
    UITipHelper::Instance()->SetItemTip(UITipHelper::TipType::Go, cells[i], purchase_->itemIds[i]);
  }
  MaterialRows::SetPrice(m_BtnBuy, purchase_->itemIds, purchase_->counts);
}

void BuyMaterialPanel::OnBuy(Object*)
{
  if (!purchase_ || !PayTap::CanPay(m_BtnBuy->object(), m_BtnBuy->Price())) return;
  // The window may close while the question is open.
  const auto buy = [this, asked = purchase_] {
    // A late answer must not buy another purchase that has been opened since.
    if (purchase_ == asked) Buy();
  };
  EntityBehaviourUtil::AskBeforeBuying(purchase_->costs, {this, buy});
}

void BuyMaterialPanel::Buy()
{
  // After a failed payment the purchase stays, so the button can be pressed again.
  if (!SpendMoneyHandler::Instance()->QuickBuyItem(purchase_->itemIds, purchase_->counts, purchase_->exId))
    return;
  // Taken out before the window closes, or `onClose` would answer the same purchase with a
  // failure.
  const auto bought = std::exchange(purchase_, nullptr);
  KelEngine::UI::UIModule::Instance()->CloseWindow(WindowName::BuyMaterialPanel);
  bought->Answer(true);
}

void BuyMaterialPanel::onClose()
{
  UIBasePanel::onClose();
  Answer(false);
}

// Wait until the window has closed, as the callback may open the next one.
void BuyMaterialPanel::Answer(bool isBought)
{
  const auto asked = std::exchange(purchase_, nullptr);
  // The delayed call holds the purchase itself and nothing of the panel, which may show another
  // one by then.
  if (asked) Defer::Frames(1, [asked, isBought] { asked->Answer(isBought); });
}
