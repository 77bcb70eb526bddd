// What a tap on a flower stand does: choose the goods, start the sale, end it for gems, or take the coins.

#include "core/grid/CommonItemID.h"
#include "core/news/Session.h"
#include "core/time/ServerTime.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/MissionReports.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapStatus.h"
#include "platform/base/Clock.h"
#include "platform/input/Input.h"
#include "platform/widgets/Ui.h"
#include "shop/FlowerStandController.h"
#include "shop/FlowerStandProxy.h"
#include "shop/FlowerStandSellUI.h"
#include "shop/GoodsRequests.h"
#include "ui/parts/SpeedUpWindowUI.h"

using KelEngine::UI::UIModule;

// Notes the state of things at the press, because OnClicked runs later and needs to know how they
// stood before the tap had any effect.
void FlowerStandController::ButtonDown()
{
  hadCard_ = ms_CurrShowCDFS == this;
  // The length of the current frame is taken off, so that one slow frame doesn't part a double
  // tap. With a double tap time of 0.3, a click at 10.0 and a press at 10.5 in a frame of 0.25
  // give 0.25, which still counts.
  isSecondTap_ = Clock::realTime - Clock::delta - lastClick_ < Ui::doubleTapTime;
  ShopThingCtrller::ButtonDown();
}

void FlowerStandController::OnClicked()
{
  ShopThingCtrller::OnClicked();
  __AllItemsClicked();
  // Stored also when the click was refused, so the next press is measured from this one in either
  // case.
  lastClick_ = Clock::realTime;
}

void FlowerStandController::__AllItemsClicked()
{
  // A refused click makes no sound either. The handlers below rely on Item() being there.
  if (!MapStatus::Instance()->IsClickable() || !Session::Available() || !Item()) return;
  switch (m_CurrState) {
    case FlowerStandState::Idle:
      __OnIdleStateClicked();
      break;
    case FlowerStandState::GoodsOnStand:
      __OnGoodsOnStandClicked();
      break;
    case FlowerStandState::GoodsOnSell:
      __OnGoodsOnSellClicked();
      break;
    case FlowerStandState::RewardsToGet:
      __OnRewardsToGetClicked();
      break;
  }
  if (m_CurrState != FlowerStandState::RewardsToGet) SoundFX::Instance()->PlayFx(Sound::UI_ClickFlowerStands);
}

// Opens the window with the goods and wrapping of the last sale, which stay in the fields after it
// ends. The choice comes back through OnShelf.
void FlowerStandController::__OnIdleStateClicked()
{
  const auto param = std::make_shared<FlowerStandSellUI::OpenParam>();
  param->gridId = GridId();
  param->flowerStandDefId = Item()->itemDefId();
  param->lastItemDefId = m_SelItemDefId;
  param->lastPackageDefId = m_SelPackageDefId;
  param->onShelfCallback = {this, &FlowerStandController::OnShelf};
  FlowerStandSellUI::Open(param);
}

// Takes over the player's choice. The fields are filled first, because TakePrices and RewardOfSale
// get no arguments.
void FlowerStandController::OnShelf(bool isSell, int itemDefId, int count, int packageDefId,
                                    const std::vector<int>& giftDefId)
{
  m_SelItemDefId = itemDefId;
  m_SelPackageDefId = packageDefId;
  m_SelItemCount = count;
  m_ListSelGiftDefId = giftDefId;
  TakePrices();
  // -1 means that no end is set. It stays so while the goods wait on the stand without being sold.
  m_FinalHarvestTime = m_NextHarvestTime = -1;
  SoundFX::Instance()->PlayFx(Sound::Sound_Button_Success_1);
  m_RewardToGet = RewardOfSale();
  if (isSell) {
    // The sale lasts one interval for each piece: 5 pieces at an interval of 60 end 300 after now.
    m_FinalHarvestTime = ServerTime::Now() + m_SellIntervalTime * m_SelItemCount;
    __CalcNextHarvestTime();
    __StartSell();
  } else {
    __ChangeState(FlowerStandState::GoodsOnStand);
    Keep(0);
  }
  __SetGoodsSprite(m_SelItemDefId, m_SelPackageDefId);
}

void FlowerStandController::__OnGoodsOnStandClicked()
{
  // The time counts from this tap and not from when the goods were put there, so waiting on the
  // stand doesn't shorten the sale.
  m_FinalHarvestTime = m_NextHarvestTime = ServerTime::Now() + m_SellIntervalTime * m_SelItemCount;
  __StartSell();
}

// Opens or closes the card. The second half of a double tap leaves it as it was at the press: since then the
// ring for lifting the stand may have closed it.
void FlowerStandController::__OnGoodsOnSellClicked()
{
  const bool isShown = ms_CurrShowCDFS == this;
  const bool isTap = Input::Released();  // buttons like "Go" come here without a finger
  const bool wasShown = isTap ? hadCard_ : isShown;
  // If the card was open at the press but has closed since, a single tap wants it closed and
  // nothing is left to do, while a second tap wants it open and shows it again.
  const bool isWanted = isTap && isSecondTap_ ? wasShown : !wasShown;
  if (isWanted == isShown) return;
  if (isShown) return __HideCountdown(true);
  // ShowCountDown returns early when the sale has just ended. Without this line, another stand
  // would then still count as the one with the card.
  ms_CurrShowCDFS = {};
  ShowCountDown();
}

void FlowerStandController::__OnRewardsToGetClicked()
{
  if (!Session::Available() || !m_RewardToGet || !Item()) return;
  EntityList rewards;
  for (const auto& [entityId, count] : *m_RewardToGet) rewards.emplace_back(entityId, count);
  // The mission is reported only when the server accepted the request, unlike the rewards below,
  // which don't wait for the answer.
  const auto counted = [](bool isBooked) {
    if (isBooked) MissionReports::Send(MissionConditionType::SellFlower, 2);
  };
  std::make_shared<GoodsGetExpReq>(GridId(), static_cast<int>(Item()->layer()))
      ->DoWithFailHandle(counted, [](FailResponse& failed) {
        // Only the answer that the goods were taken already counts as handled here. Any other code
        // sets this to false.
        failed.handle = failed.code == CommonItemID::FlowerSellGoodsAlreadyGotten;
      });
  EntityManager::Instance()->Do(rewards, EntityParam().SpecifyPos(OnScreen(m_GOBubbleRoot)));
  FlowerStandProxy::Instance()->Clear(DecorId());
  __ChangeState(FlowerStandState::Idle);
  SoundFX::Instance()->PlayFx(Sound::UI_ClickCion);
}

// The countdown

void FlowerStandController::ShowCountDown()
{
  // A sale that is over gets no card.
  if (ServerTime::Now() >= m_FinalHarvestTime) return;
  UIModule* const windows = UIModule::Instance();
  // There is one such window for all stands, so a card that is still open is closed before this
  // stand fills it anew.
  if (windows->IsOpen(WindowName::SpeedUpWindowUI)) windows->CloseWindow(WindowName::SpeedUpWindowUI);
  const auto param = std::make_shared<SpeedUpWindowUI::OpenParam>();
  param->speedUpName = ID::ItemName(m_SelItemDefId);
  param->endTime = m_FinalHarvestTime;
  param->speedUpId = m_SpeedUpId;
  param->screenPos = OnScreen(object()).xy();
  param->thing = object();
  // Comes back in __OnSpeedUpMaskClicked, which compares it with the stand that has the card by
  // then.
  param->openedFS = Ref<FlowerStandController>(this);
  param->maskClickCallback = {this, &FlowerStandController::__OnSpeedUpMaskClicked};
  param->speedUpClickCallback = {this, &FlowerStandController::__OnSpeedUpBtnClicked};
  param->endTimeCallback = {this, &FlowerStandController::__OnSpeedUpEndTime};
  windows->GetWindow(WindowName::SpeedUpWindowUI)->SetPanelMode(PanelMode::Cover, false, true)->Open({param});
  ms_CurrShowCDFS = this;
}

// With false, only the note of who has the card is dropped and the window isn't told to close, as
// after a tap on the mask.
void FlowerStandController::__HideCountdown(bool closeSpeedUpWindow)
{
  ms_CurrShowCDFS = {};
  if (closeSpeedUpWindow) UIModule::Instance()->CloseWindow(WindowName::SpeedUpWindowUI);
}

void FlowerStandController::__OnSpeedUpMaskClicked(const Value& openedFS, int, int, int)
{
  const auto opener = openedFS.As<Ref<FlowerStandController>>();
  // Another stand may have taken over the card in the meantime, and its mark must stay.
  if (opener && ms_CurrShowCDFS == opener) __HideCountdown(false);
}

void FlowerStandController::__OnSpeedUpBtnClicked(int, int, int speedUpCostCache)
{
  // Too few gems lead to the recharge offer. This comes before the flag below is set, so the
  // button still works afterwards.
  if (UserDataManager::Instance()->GetCurrency(CommonItemID::Gem) < speedUpCostCache)
    return FeatureAnswers::OpenRecharge(CommonItemID::Gem, true);
  // Sets the flag and reads its old value in one step. A second press while the request is under
  // way ends here, and Finally clears the flag.
  if (std::exchange(m_BtnSpeedUpClicked, true)) return;
  // The end of the sale and the time are copied at the press, since the fields may belong to
  // another sale when the answer comes.
  const auto answered = [=, this, sale = m_FinalHarvestTime, askedAt = ServerTime::Now()] {
    OnSpeedUpAnswered(speedUpCostCache, sale, askedAt);
  };
  std::make_shared<GoodsSellUpSpeedReq>(GridId(), m_FlowerStandGridLayer, speedUpCostCache)
      ->SetImmediate(true)
      .Finally({this, [this] { m_BtnSpeedUpClicked = false; }})
      .Do({this, answered});
}

// While the server was asked, this sale may have ended and another one begun.
void FlowerStandController::OnSpeedUpAnswered(int cost, int endOfSale, int askedAt)
{
  // The end time tells the sales apart. If the button was pressed for a sale ending at 5000 and
  // the stand now has one ending at 5600, the new sale goes on untouched. The gems are taken off
  // below in both cases.
  if (m_IsSelling && m_FinalHarvestTime == endOfSale) {
    __ForceSellLeftGoods();
    Keep(askedAt);
  }
  EntityManager::Instance()->Do(
      EntityBehaviourUtil::GenerateDiamondEntity(cost, EntityBehaviourType::Consume),
      EntityParam().SpecifyPos(OnScreen(object())));
  SoundFX::Instance()->PlayFx(Sound::Sound_SpeedUp);
}
