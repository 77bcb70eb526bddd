#include "map/ground/LevelUnlockItem.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/Prices.h"
#include "config/data/constants.h"
#include "core/grid/CommonItemID.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/goods/ItemRequests.h"
#include "items/goods/PayTap.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "map/ground/LevelUnlockUI.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Sprite.h"
#include "ui/dialogs/MaterialRows.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UITipHelper.h"

REFLECT(LevelUnlockItem, Component, goIcon, goButton, goOkSpr, goBgGreen, goBgRed, labStockText, labGemCount,
        eveBtn)

void LevelUnlockItem::Init(LevelUnlockUI* panel)
{
  panel_ = panel;
  eveBtn->onClick = {this, &LevelUnlockItem::GetUnlockMaterial};
}

void LevelUnlockItem::RequirementDisplay(const EntityData& need)
{
  need_ = need;
  object()->SetActive(true);
  if (const auto icon = goIcon->Get<Sprite>()) icon->spriteName = ID::IIcon(need_.itemDefId);
  UITipHelper::Instance()->SetItemTip(UITipHelper::TipType::Source, goIcon, need_.itemDefId);
  Refresh();
}

void LevelUnlockItem::Refresh()
{
  const bool isCoins = need_.itemDefId == CommonItemID::Token;
  const int owned = isCoins ? UserDataManager::Automatic()->GetCurrency(CommonItemID::Token)
                            : ItemProxy::Automatic()->GetItemCount(need_.itemDefId);
  missing_ = std::max(0, need_.count - owned);
  const std::string wanted = std::to_string(need_.count);
  // Show only the price: there is no room for both numbers.
  const bool isShort = isCoins && need_.count > 9999;
  labStockText->SetText(isShort ? wanted : MaterialRows::Numbers(owned, need_.count));
  if (isCoins) {
    const auto* constants = ConfigManager::Find<Vd_gameConfig>();
    gemCost_ = constants ? Prices::Whole(static_cast<double>(missing_) / constants->gemGoldRatio) : 0;
  } else {
    gemCost_ = ItemProxy::Automatic()->QuickBuyNeedMoney(need_.itemDefId, missing_);
  }
  labGemCount->SetText(std::to_string(gemCost_));
  goButton->SetActive(!isMatOk());
  goOkSpr->SetActive(isMatOk());
  goBgGreen->SetActive(isMatOk());
  goBgRed->SetActive(!isMatOk());
}

void LevelUnlockItem::SelfButtonNormal(bool isNormal)
{
  GameObjectExtends::SetButtonClickable(goButton, isNormal);
}

// Buys what is missing for gems. The game changes the numbers first and tells the server afterwards.
void LevelUnlockItem::GetUnlockMaterial(Object* button)
{
  UserDataManager* const user = UserDataManager::Instance();
  if (!user->CheckEnoughCurrency(CommonItemID::Gem, gemCost_))
    return FeatureAnswers::OpenRecharge(CommonItemID::Gem, true);
  if (button && !PayTap::IsMeant(goButton, gemCost_)) return;
  const int count = missing_;
  user->AddCurrency(CommonItemID::Gem, -gemCost_, true);
  if (need_.itemDefId == CommonItemID::Token) {
    user->AddCurrency(CommonItemID::Token, count, true);
  } else {
    EntityManager::Instance()->Do(EntityData(EntityBehaviourType::Gain, need_.itemDefId, count),
                                  EntityParam().AddAnyWay().WithoutAnim());
  }
  std::make_shared<ItemQuickBuyReq>(user->user ? user->user->userId : 0, need_.itemDefId, count, 0)->Do();
  Refresh();
  if (panel_) panel_->BtnUnlockMatOk();
}
