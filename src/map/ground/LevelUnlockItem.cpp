/*
 * Fills one line of a price and buys the missing part for gems. RequirementDisplay stores what is
 * needed, and Refresh compares it with what the player owns and derives the missing count, the gem
 * cost and the look of the line from that. GetUnlockMaterial spends according to these stored
 * numbers, so Refresh must have run before it. After a purchase it refreshes the line and then
 * tells the panel.
 */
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
  levelUnlock = panel;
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
  // Coins are a currency of the user and other things are counted as items, so both the stock and
  // the gem price come from different places.
  const bool isCoins = need_.itemDefId == CommonItemID::Token;
  const int owned = isCoins ? UserDataManager::Automatic()->GetCurrency(CommonItemID::Token)
                            : ItemProxy::Automatic()->GetItemCount(need_.itemDefId);
  // Never negative: with 7 of 10 owned 3 are missing, with 12 of 10 none. isMatOk() depends on
  // this, so it has to be set before the display is switched below.
  changeCount = std::max(0, need_.count - owned);
  const std::string wanted = std::to_string(need_.count);
  // Show only the price: there is no room for both numbers.
  const bool isShort = isCoins && need_.count > 9999;
  labStockText->SetText(isShort ? wanted : MaterialRows::Numbers(owned, need_.count));
  if (isCoins) {
    const auto* constants = ConfigManager::Find<Vd_gameConfig>();
    gemCost = constants ? Prices::Whole(static_cast<double>(changeCount) / constants->gemGoldRatio) : 0;
  } else {
    gemCost = ItemProxy::Automatic()->QuickBuyNeedMoney(need_.itemDefId, changeCount);
  }
  labGemCount->SetText(std::to_string(gemCost));
  DisplayIfPrepared(isMatOk());
  goBgGreen->SetActive(isMatOk());
  goBgRed->SetActive(!isMatOk());
}

void LevelUnlockItem::DisplayIfPrepared(bool isOk)
{
  goButton->SetActive(!isOk);
  goOkSpr->SetActive(isOk);
}

void LevelUnlockItem::SelfButtonNormal(bool isNormal)
{
  GameObjectExtends::SetButtonClickable(goButton, isNormal);
}

// Buys what is missing for gems. The game changes the numbers first and tells the server afterwards.
void LevelUnlockItem::GetUnlockMaterial(Object* button)
{
  UserDataManager* const user = UserDataManager::Instance();
  if (!user->CheckEnoughCurrency(CommonItemID::Gem, gemCost))
    return FeatureAnswers::OpenRecharge(CommonItemID::Gem, true);
  // Only a real tap has to pass this check; a call without a button goes straight on. Nothing has
  // been spent up to here.
  if (button && !PayTap::IsMeant(goButton, gemCost)) return;
  // Refresh overwrites changeCount, so the amount is kept apart for the gain and the request.
  const int count = changeCount;
  user->AddCurrency(CommonItemID::Gem, -gemCost, true);
  if (need_.itemDefId == CommonItemID::Token) {
    user->AddCurrency(CommonItemID::Token, count, true);
  } else {
    EntityManager::Instance()->Do(EntityData(EntityBehaviourType::Gain, need_.itemDefId, count),
                                  EntityParam().AddAnyWay().WithoutAnim());
  }
  std::make_shared<ItemQuickBuyReq>(user->user ? user->user->userId : 0, need_.itemDefId, count, 0)->Do();
  // Counts the stock again; once nothing is missing, the check mark replaces the button. The panel
  // is told afterwards, so it finds isMatOk() up to date.
  Refresh();
  if (levelUnlock) levelUnlock->BtnUnlockMatOk();
}
