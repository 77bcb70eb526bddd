/*
 * Keeps the number of coins in the cash register and shows it with a bubble and animations. The
 * number starts from the user's data, grows through AddMoney and falls to zero when the coins are
 * collected. Taps on the machine and on the bubble both end in BubbleCollectMoney, which credits
 * the coins and asks the server to empty the register. The click on the bubble is added in
 * OnEnable and removed in OnDisable, and these two must stay a pair.
 */
#include "shop/MoneyCheckAccount.h"

#include "config/ConfigManager.h"
#include "config/data/constants.h"
#include "core/grid/CommonItemID.h"
#include "core/grid/MapMath.h"
#include "core/news/Session.h"
#include "engine/sounds/SoundFX.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapStatus.h"
#include "map/things/ThingKinds.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "shop/GoodsRequests.h"
#include "ui/drag/tk2dUIItemWrapper.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(MoneyCheckAccount, ShopThingCtrller, m_StrCheckAnimName, m_StrGetCoinAnimName, skeleAniPlayer,
        iceAniCommander, goBubble, tkBubbleCircleItem, msRender, bubbleTk, goldTk)

REGISTER ThingKinds::Kind(CommonItemID::CheckStand_SubType,
                          {.controller = ThingKinds::Add<MoneyCheckAccount>});

void MoneyCheckAccount::Awake()
{
  ShopThingCtrller::Awake();
  if (iceAniCommander) iceAniCommander->StopAll();
  if (goBubble) goBubble->SetActive(false);
  // Must come before ShowBubble, which compares with this limit. Without the row it stays 0, and
  // then any coins bring up the bubble.
  if (const auto* row = ConfigManager::Find<Vd_gameConfig>()) cashHintCount = row->cashRegisterHintLimit;
  // The stored text may be in quotes, so "120" with its quotes becomes 120. Text that is no number
  // counts as 0.
  if (const auto cash = UserDataManager::Automatic()->cashInfo)
    currentMoney = Text::ToNumber<int>(Text::Trim(cash->info, "\"")).value_or(0);
  if (currentMoney > 0) ShowBubble();
}

void MoneyCheckAccount::Start()
{
  CheckOutAccount();
}

void MoneyCheckAccount::OnEnable()
{
  ShopThingCtrller::OnEnable();
  if (tkBubbleCircleItem)
    tk2dUIItemWrapper::AddClick(tkBubbleCircleItem->object(), {this, &MoneyCheckAccount::__OnBubbleClicked});
}

void MoneyCheckAccount::OnDisable()
{
  const auto wrapper =
      tkBubbleCircleItem ? tkBubbleCircleItem->object()->Get<tk2dUIItemWrapper>() : Ref<tk2dUIItemWrapper>();
  if (wrapper) wrapper->OnClick -= {this, &MoneyCheckAccount::__OnBubbleClicked};
}

// Coins

void MoneyCheckAccount::AddMoney(int money)
{
  currentMoney += money;
  ShowBubble();
  CheckInAccount();
  object()->Send("OnWaitThing");
}

void MoneyCheckAccount::ShowBubble()
{
  // Fewer coins are counted but not announced. With a limit of 50, 40 coins show nothing, and 10
  // more bring the bubble.
  if (!Session::Available() || currentMoney < cashHintCount) return;
  if (goBubble) goBubble->SetActive(true);
  if (iceAniCommander) iceAniCommander->PlayAll();
}

void MoneyCheckAccount::OnClicked()
{
  ShopThingCtrller::OnClicked();
  currentMoney > 0 ? BubbleCollectMoney() : Describe();
}

void MoneyCheckAccount::__OnBubbleClicked()
{
  if (!MapStatus::Instance()->IsClickable() || !Session::Available()) return;
  SoundFX::Instance()->PlayFx(Sound::Sound_Building_ClickDefault);
  BubbleCollectMoney();
}

void MoneyCheckAccount::BubbleCollectMoney()
{
  // A second tap ends here, because the first one has already set the number to zero, and so no
  // second request is sent.
  if (!Session::Available() || currentMoney <= 0) return;
  if (iceAniCommander) iceAniCommander->StopAll();
  CheckOutAccount();
  if (goBubble) goBubble->SetActive(false);
  CommonDoThings();
}

void MoneyCheckAccount::CommonDoThings()
{
  // The number is read and cleared in one step, so the same coins can't be credited twice.
  UserDataManager::Automatic()->AddCurrency(
      CommonItemID::Token, std::exchange(currentMoney, 0), true,
      GameObjectExtends::GetScreenPosition(object(), MapMath::MapCamera()));
  std::make_shared<GoodsRecycleCashierReq>()->Do();
}

void MoneyCheckAccount::Play(const std::string& animation)
{
  if (skeleAniPlayer) skeleAniPlayer->Play(animation, 1, true, {}, "default", true);
}

void MoneyCheckAccount::ReDepth(const Grid& grid)
{
  ShopThingCtrller::ReDepth(grid);
  if (!msRender) return;
  // The bubble and the coin get different depths, so that they don't lie in one plane.
  if (bubbleTk) bubbleTk->object()->localPosition.z = -0.001f;
  if (goldTk) goldTk->object()->localPosition.z = -0.002f;
}
