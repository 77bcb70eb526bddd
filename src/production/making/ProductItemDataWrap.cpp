/*
 * Fills one cell of a product list and passes taps on. `UpdateData` brings the product and
 * `UpdateAttribute` the chosen one; both end in `ShowChoice`, so the marking is right whichever
 * comes first. A tap only broadcasts `SelectProduct` and leaves the marking alone until one of
 * those two methods runs again.
 */
#include "production/making/ProductItemDataWrap.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "engine/sounds/SoundFX.h"
#include "items/goods/ID.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "production/making/BuildingWorkmenEvent.h"
#include "render/SpriteX.h"
#include "ui/tips/UITipHelper.h"

REFLECT(ProductItemDataWrap, DataWrapContentItem, UINew, bg, bgselect, select, UISprite, Level)

void ProductItemDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  product_ = data.As<BuildingProducePtr>();
  if (!product_) return;
  const bool isOpen = product_->isUnlock();
  UISprite->spriteName = ID::IIcon(product_->config->produceId());
  SpriteX::SetGray(UISprite, !isOpen);
  // The mark for new products needs an open product with a count of 0; after the first one made it
  // stays hidden.
  UINew->SetActive(isOpen && product_->ProduceCount <= 0);
  Level->object()->SetActive(!isOpen);
  if (!isOpen) Level->SetText(TextOf("levelup_explain", {product_->checkLockEntity->count}));
  ShowChoice();
}

void ProductItemDataWrap::UpdateAttribute(const Args& param)
{
  chosen_ = param.empty() ? nullptr : Arg<BuildingProducePtr>(param, 0);
  ShowChoice();
}

void ProductItemDataWrap::ShowChoice()
{
  // Without the first test an empty cell would look chosen while nothing is chosen, as both
  // pointers are null then.
  mbSelect = product_ && product_ == chosen_;
  bg->SetActive(!mbSelect);
  bgselect->SetActive(mbSelect);
  select->SetActive(mbSelect);
}

void ProductItemDataWrap::onPresshandler(Object*, bool state)
{
  if (!product_ || !product_->isUnlock()) return;
  if (state) {
    UITipHelper::Instance()->ShowItemTip(UITipHelper::TipType::Count, object(),
                                         product_->config->produceId());
  } else {
    UITipHelper::Instance()->HideTip(object(), false, true);
  }
}

void ProductItemDataWrap::onClick(Object*)
{
  if (!product_ || !product_->isUnlock()) return;
  SoundFX::Instance()->PlayFx(Sound::Sound_Product_ClickDefault);
  Messenger::Broadcast(BuildingWorkmenEvent::SelectProduct, {product_});
}
