/*
 * Shows a button with an optional price and turns a click into a payment followed by one of two
 * callbacks. Setters store their value and let `updateIcon` redraw the button from the fields. The
 * price has two sources that exclude each other: `mneedMoney` from 0 up, or the item lists while
 * it is negative. On a click, `PayTap` decides whether the tap counts, and the answer of `Pay`
 * chooses the callback.
 */
#include "ui/parts/CustomButton.h"

#include "config/TextOf.h"
#include "engine/messages/WhyNot.h"
#include "items/goods/ItemProxy.h"
#include "items/goods/PayTap.h"
#include "items/goods/SpendMoneyHandler.h"
#include "platform/base/Reflection.h"
#include "platform/input/Collider.h"
#include "platform/widgets/ButtonColor.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"
#include "render/SpriteX.h"
#include "ui/parts/Utility.h"

REFLECT(CustomButton, Component, exId, buttonState, successCallBack, failCallBack,
        (btnName, PROPERTY(btnName, SetBtnName)), (needMoney, PROPERTY(needMoney, SetNeedMoney)),
        (btnEnable, PROPERTY(btnEnable, SetBtnEnable)), (bActive, PROPERTY(bActive, SetBActive)))

void CustomButton::Awake()
{
  UISprite = Utility::FindGameObject(object(), "UISprite");
  Count = Utility::FindGameObject(object(), "Count");
  Name = Utility::FindGameObject(object(), "Name");
  EventListener::Get(*object())->onClick.AddOnce({this, &CustomButton::ClickHandler});
  updateIcon();
}

Ref<Label> CustomButton::label() const
{
  return Count ? Count->Get<Label>() : Ref<Label>();
}

void CustomButton::OnEnable()
{
  if (Price() > 0) Ui::ShowsNew(*object());
}

void CustomButton::SetBtnName(std::string name)
{
  mbtnName = std::move(name);
  updateIcon();
}

void CustomButton::SetNeedMoney(int money)
{
  // Drops the items, so that only the fixed price is left. `ResetMoney` doesn't redraw, so the
  // whole change is drawn once.
  ResetMoney();
  mneedMoney = money;
  updateIcon();
}

void CustomButton::ShowPriceOfWait(int gems)
{
  const bool isFree = gems == 0;
  SetBtnName(isFree ? TextOf("speedUp_free") : "");
  // A free wait uses -1 and not 0, because a fixed price of 0 would still show the gem and "0".
  SetNeedMoney(isFree ? -1 : gems);
  object()->Get<Sprite>()->spriteName = isFree ? "button_green" : "button_gem";
}

void CustomButton::SetBuyItemInfo(const std::vector<int>& itemIds, const std::vector<int>& itemNums)
{
  // Lists of different lengths change nothing: `NeedMoneyForItems` reads both with one index.
  if (itemIds.size() != itemNums.size()) return;
  mneedMoney = -1;
  mneedItemIds = itemIds;
  mneedItemNums = itemNums;
  updateIcon();
}

void CustomButton::SetBuyItemInfo(int itemId, int itemNum)
{
  SetBuyItemInfo(std::vector{itemId}, std::vector{itemNum});
}

void CustomButton::ResetMoney()
{
  mneedMoney = -1;
  mneedItemIds.clear();
  mneedItemNums.clear();
}

void CustomButton::SetBtnEnable(bool isEnabled)
{
  mbtnEnable = isEnabled;
  updateIcon();
}

void CustomButton::SetUsable(const std::string& whyNot)
{
  SetBtnEnable(whyNot.empty());
  WhyNot::Set(object(), whyNot);
}

void CustomButton::SetBActive(bool isActive)
{
  mbActive = isActive;
  updateIcon();
}

// A fixed price goes before the items. With neither, the empty sum gives 0.
int CustomButton::Price() const
{
  return mneedMoney >= 0 ? mneedMoney : NeedMoneyForItems();
}

int CustomButton::NeedMoneyForItems() const
{
  int price = 0;
  for (size_t i = 0; i < mneedItemIds.size(); i++) {
    price += ItemProxy::Automatic()->QuickBuyNeedMoney(mneedItemIds[i], mneedItemNums[i]);
  }
  return price;
}

void CustomButton::updateIcon()
{
  if (!object()) return;
  const int price = Price();
  // A fixed price of 0 is shown as "0", while items that cost 0 hide the gem and the number.
  const bool hasPrice = mbActive && (mneedMoney >= 0 || price > 0);
  // A change from 10 to 30 is reported as new, one from 30 to 10 isn't. `shownPrice_` is replaced
  // either way, so the next change is compared with the present price.
  if (price > std::exchange(shownPrice_, price)) Ui::ShowsNew(*object());
  object()->SetActive(mbActive);
  UpdateBtnGray();
  if (UISprite) {
    UISprite->SetActive(hasPrice);
    if (const auto sprite = UISprite->Get<Sprite>()) {
      sprite->spriteName = "igem";
      SpriteX::SetGray(sprite, !mbtnEnable);
    }
  }
  if (Count) {
    Count->SetActive(hasPrice);
    if (label()) label()->SetText(std::to_string(price));
  }
  if (Name) {
    Name->SetActive(mbActive && !mbtnName.empty());
    if (const auto label = Name->Get<Label>()) label->SetText(mbtnName);
  }
}

void CustomButton::UpdateBtnGray()
{
  const auto own = object()->Get<Sprite>();
  if (const auto button = object()->Get<ButtonColor>()) {
    button->SetIsEnabled(mbtnEnable);
  } else {
    if (const auto collider = object()->Get<Collider>()) collider->SetEnabled(mbtnEnable);
    SpriteX::SetGray(own, !mbtnEnable);
  }
  // The button's own sprite is left out, as the branch above has dealt with it.
  for (const auto& sprite : object()->GetInChildren<Sprite>()) {
    if (sprite != own) SpriteX::SetGray(sprite, !mbtnEnable);
  }
}

void CustomButton::ClickHandler(Object* go)
{
  const bool pays = buttonState == HEALTH_STATE;
  // A tap that doesn't count ends here without a callback. Outside `HEALTH_STATE` nothing is
  // checked or paid, and `failCallBack` is called.
  if (pays && !PayTap::IsMeant(object(), Price())) return;
  const bool isPaid = pays && Pay();
  (isPaid ? successCallBack : failCallBack)(go);
}

bool CustomButton::Pay()
{
  auto* cashier = SpendMoneyHandler::Instance();
  // Items that cost nothing go on to the next line, where a negative `mneedMoney` counts as paid
  // without asking the cashier.
  if (NeedMoneyForItems() > 0) return cashier->QuickBuyItem(mneedItemIds, mneedItemNums, exId);
  return mneedMoney < 0 || cashier->SpendMoney(mneedMoney);
}
