#include "shop/FlowerStandController.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/Prices.h"
#include "core/CommonItemID.h"
#include "core/Defer.h"
#include "core/Messenger.h"
#include "core/ServerTime.h"
#include "core/Session.h"
#include "engine/SoundFX.h"
#include "engine/UIModule.h"
#include "engine/WindowName.h"
#include "items/BuildingProxy.h"
#include "items/EntityBehaviourUtil.h"
#include "items/EntityManager.h"
#include "items/FeatureAnswers.h"
#include "items/ID.h"
#include "items/MissionConditionManager.h"
#include "items/UserDataManager.h"
#include "map/MapCtrller.h"
#include "map/MapStatus.h"
#include "map/ThingKinds.h"
#include "platform/base/Reflection.h"
#include "shop/FlowerReadyBuyData.h"
#include "shop/FlowerStandProxy.h"
#include "shop/FlowerStandSellUI.h"
#include "shop/GoodsRequests.h"
#include "shop/MoneyCheckAccount.h"
#include "shop/NPCManager2.h"
#include "ui/SpeedUpWindowUI.h"

REFLECT_RECORD(FlowerStandPosData, isFlower, pos, scale)
REFLECT(FlowerStandController, ShopThingCtrller, m_Sprite, m_GOItemRoot, OPTIONAL(m_TkItem), m_TkItemSell,
        m_TkTexSpriteItem, m_TkTexSpriteFrontPackage, m_TkTexSpriteBackPackage, m_GOSell, m_TkSpriteSell,
        m_GOBubbleRoot, m_ListPosData, m_Coin)

using KelEngine::UI::UIModule;

namespace {

const ThingKinds::Kind stands(CommonItemID::FlowerStand_SubType,
                              {.controller = ThingKinds::Add<FlowerStandController>});

int Now()
{
  return ServerTime::Instance()->ServerSecond();
}

const Vd_item_flowersellConfig* SaleOf(int goodsId)
{
  return ConfigManager::Find(&Vd_item_flowersellConfig::goodsId, goodsId);
}

}  // namespace

void FlowerStandController::Awake()
{
  ShopThingCtrller::Awake();
  PutCallBack.AddOnce({this, &FlowerStandController::ReloadRefresh});
}

void FlowerStandController::OnDestroy()
{
  __StopSellCountdown();
  if (ms_CurrShowCDFS == this) __HideCountdown(true);
  HideRewardBubble();
  ShopThingCtrller::OnDestroy();
}

std::string FlowerStandController::GridId() const
{
  return Item() ? Item()->startGrid().ToServerGridId() : "";
}

bool FlowerStandController::CanRotate()
{
  return ShopThingCtrller::CanRotate() && m_CurrState == FlowerStandState::Idle;
}

bool FlowerStandController::CanRecycle()
{
  return ShopThingCtrller::CanRecycle() && m_CurrState == FlowerStandState::Idle;
}

// Prices

int FlowerStandController::__GetCurrentSinglePrice() const
{
  const auto* sale = SaleOf(m_SelItemDefId);
  if (!sale) return 0;
  std::vector<int> wrapping{m_SelPackageDefId}, added;
  wrapping.insert(wrapping.end(), m_ListSelGiftDefId.begin(), m_ListSelGiftDefId.end());
  for (const int id : wrapping) {
    if (const auto* row = ConfigManager::Find(&Module_item_storeConfig::itemDefId, id))
      added.push_back(row->priceForSale);
  }
  return Prices::OnStand(*sale, added);
}

void FlowerStandController::TakePrices()
{
  const auto* sale = SaleOf(m_SelItemDefId);
  if (!sale) return;
  m_SellIntervalTime = sale->sellTime;
  m_SellSinglePrice = __GetCurrentSinglePrice();
}

Vo::IntMap FlowerStandController::RewardOfSale() const
{
  return {{EntityBehaviourUtil::GenerateEntityId(EntityBehaviourType::Gain, EntityBehaviourModuleType::Token,
                                                 CommonItemID::Token),
           m_SelItemCount * m_SellSinglePrice}};
}

FlowerStandController::FlowerStandState FlowerStandController::AfterSale() const
{
  return m_RewardToGet && !m_RewardToGet->empty() ? FlowerStandState::RewardsToGet : FlowerStandState::Idle;
}

// As the server has it

int FlowerStandController::DecorId() const
{
  const auto building = BuildingProxy::Automatic()->GetBuidlingByGrid(
      Item()->startGrid(), static_cast<int>(PutItemLayer::Building));
  return building ? building->building->decorId : 0;
}

void FlowerStandController::Keep(int harvestTime)
{
  m_KeptHarvestTime = harvestTime;
  const int decorId = DecorId();
  if (!decorId) {
    // A new stand, which the server hasn't numbered yet. The sale may begin meanwhile.
    const auto later = [this] {
      if (m_CurrState != FlowerStandState::Idle) Keep(m_KeptHarvestTime);
    };
    return Defer::Seconds(1, {this, later});
  }
  Vo::Goods& goods = FlowerStandProxy::Instance()->GoodsOn(decorId);
  goods.itemDefId = m_SelItemDefId;
  goods.count = m_SelItemCount;
  goods.wrapperId = m_SelPackageDefId;
  goods.gifts.clear();
  for (const int gift : m_ListSelGiftDefId) goods.gifts[std::to_string(goods.gifts.size())] = gift;
  goods.harvestTime = harvestTime;
  goods.isSell = harvestTime > 0;
}

void FlowerStandController::ReloadRefresh(const PutItemPtr& item)
{
  if (!item) return;
  if (m_Sprite) m_Sprite->SetSprite(item->resName());
  const int decorId = DecorId();
  const auto goods = decorId ? FlowerStandProxy::Automatic()->GetFlowerGoodsInfoByDecroId(decorId) : nullptr;
  if (!goods) return;
  m_SelItemDefId = goods->itemDefId;
  m_SelPackageDefId = goods->packageDefId;
  m_SelItemCount = goods->count;
  m_ListSelGiftDefId = goods->giftDefId;
  TakePrices();
  m_FinalHarvestTime = goods->harvestTime;
  __CalcNextHarvestTime();
  m_RewardToGet.reset();
  if (m_SelItemCount > 0) m_RewardToGet = RewardOfSale();
  if (!goods->isSell) {
    __ChangeState(FlowerStandState::GoodsOnStand);
  } else if (m_FinalHarvestTime < Now()) {
    return __ChangeState(AfterSale());
  } else {
    __ChangeState(FlowerStandState::GoodsOnSell);
    __StartSellCountdown();
  }
  __SetGoodsSprite(m_SelItemDefId, m_SelPackageDefId);
}

// The sale

void FlowerStandController::__StopSellCountdown()
{
  m_IsSelling = false;
  m_FinalHarvestTime = m_NextHarvestTime = -1;
}

// One that began a while ago goes on with the customers that are still to come.
void FlowerStandController::__CalcNextHarvestTime()
{
  m_NextHarvestTime = m_FinalHarvestTime;
  const int left = m_FinalHarvestTime - Now();
  if (left >= 1 && m_SellIntervalTime != 0)
    m_NextHarvestTime -= std::max(m_SelItemCount - 1, left / m_SellIntervalTime) * m_SellIntervalTime;
}

void FlowerStandController::__OnUpdateCD()
{
  if (!m_IsSelling) return;
  const int now = Now();
  if (now >= m_FinalHarvestTime) __ForceSellLeftGoods();
  if (now < m_NextHarvestTime) return;
  __SellGoods(false, true);  // also as the sale ends: somebody takes the last piece
  m_NextHarvestTime += m_SellIntervalTime;
}

void FlowerStandController::__SellGoods(bool isFinish, bool dispatchEvent)
{
  if (isFinish) {
    __ChangeState(AfterSale());
    if (Item()) NPCManager2::Instance()->ClearBuyInfo(Item()->itemDefId());
  }
  if (!dispatchEvent || !Item()) return;
  const auto piece = std::make_shared<FlowerReadyBuyData>();
  piece->flowerStandDefId = Item()->itemDefId();
  piece->grid = Item()->startGrid();
  piece->selItemDefId = m_SelItemDefId;
  piece->selPackageDefId = m_SelPackageDefId;
  piece->priceDefId = CommonItemID::Token;
  piece->price = m_SellSinglePrice;
  piece->buyCallback = {this, &FlowerStandController::OnBought};
  Messenger::Broadcast(FlowerFinishedEvent::fFlowerFinishedEvent, {piece});
}

void FlowerStandController::__ForceSellLeftGoods()
{
  __StopSellCountdown();
  __SellGoods(true, false);
}

void FlowerStandController::__StartSell(const std::string& gridId)
{
  __ChangeState(FlowerStandState::GoodsOnSell);
  constexpr int alreadySelling = 20405;
  std::make_shared<GoodsOnSellReq>(gridId, m_FlowerStandGridLayer)
      ->DoWithFailHandle({}, [](FailResponse& failed) { failed.handle = failed.code == alreadySelling; });
  __StartSellCountdown();
  Keep(m_FinalHarvestTime);
}

void FlowerStandController::SellNotiMoneyReceive(int sellMoney)
{
  const auto thing = MapCtrller::I ? MapCtrller::I->GetThingOnMap([](const ThingOnMap& other) {
    return other.DefID == CommonItemID::MoneyCheckAccount;
  })
                                   : nullptr;
  const auto cashRegister =
      thing && thing->Trans ? thing->Trans->Get<MoneyCheckAccount>() : Ref<MoneyCheckAccount>();
  if (cashRegister) cashRegister->AddMoney(sellMoney);
}

// Taps

void FlowerStandController::OnClicked()
{
  ShopThingCtrller::OnClicked();
  __AllItemsClicked();
}

void FlowerStandController::__AllItemsClicked()
{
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

void FlowerStandController::__OnIdleStateClicked()
{
  const auto param = std::make_shared<FlowerStandSellUI::OpenParam>();
  param->gridId = GridId();
  param->flowerStandDefId = Item()->itemDefId();
  const std::string gridId = param->gridId;
  param->onShelfCallback = {this, [=, this](bool isSell, int itemDefId, int count, int packageDefId,
                                            const std::vector<int>& gifts) {
                              OnShelf(gridId, isSell, itemDefId, count, packageDefId, gifts);
                            }};
  FlowerStandSellUI::Open(param);
}

void FlowerStandController::OnShelf(const std::string& gridId, bool isSell, int itemDefId, int count,
                                    int packageDefId, const std::vector<int>& giftDefId)
{
  m_SelItemDefId = itemDefId;
  m_SelPackageDefId = packageDefId;
  m_SelItemCount = count;
  m_ListSelGiftDefId = giftDefId;
  TakePrices();
  m_FinalHarvestTime = m_NextHarvestTime = -1;
  SoundFX::Instance()->PlayFx(Sound::Sound_Button_Success_1);
  m_RewardToGet = RewardOfSale();
  if (isSell) {
    m_FinalHarvestTime = Now() + m_SellIntervalTime * m_SelItemCount;
    __CalcNextHarvestTime();
    __StartSell(gridId);
  } else {
    __ChangeState(FlowerStandState::GoodsOnStand);
    Keep(0);
  }
  __SetGoodsSprite(m_SelItemDefId, m_SelPackageDefId);
}

void FlowerStandController::__OnGoodsOnStandClicked()
{
  m_FinalHarvestTime = m_NextHarvestTime = Now() + m_SellIntervalTime * m_SelItemCount;
  __StartSell(GridId());
}

void FlowerStandController::__OnGoodsOnSellClicked()
{
  if (ms_CurrShowCDFS == this) return __HideCountdown(true);
  ms_CurrShowCDFS = {};
  ShowCountDown();
}

void FlowerStandController::__OnRewardsToGetClicked()
{
  if (!Session::Available() || !m_RewardToGet || !Item()) return;
  EntityList rewards;
  for (const auto& [entityId, count] : *m_RewardToGet) rewards.emplace_back(entityId, count);
  const auto counted = [](const Value& isBooked) {
    if (isBooked.As<bool>())
      MissionConditionManager::Instance()->BroadcastCondition(MissionConditionType::SellFlower, 2);
  };
  std::make_shared<GoodsGetExpReq>(GridId(), static_cast<int>(Item()->layer()))
      ->DoWithFailHandle(counted, [](FailResponse& failed) {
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
  if (Now() >= m_FinalHarvestTime) return;
  UIModule* const windows = UIModule::Instance();
  if (windows->IsOpen(WindowName::SpeedUpWindowUI)) windows->CloseWindow(WindowName::SpeedUpWindowUI);
  const auto param = std::make_shared<SpeedUpWindowUI::OpenParam>();
  param->speedUpName = ID::ItemName(m_SelItemDefId);
  param->endTime = m_FinalHarvestTime;
  param->speedUpId = m_SpeedUpId;
  param->screenPos = OnScreen(object()).xy();
  param->openedFS = Ref<FlowerStandController>(this);
  param->maskClickCallback = {this, &FlowerStandController::__OnSpeedUpMaskClicked};
  param->speedUpClickCallback = {this, &FlowerStandController::__OnSpeedUpBtnClicked};
  param->endTimeCallback = {this, &FlowerStandController::__OnSpeedUpEndTime};
  windows->GetWindow(WindowName::SpeedUpWindowUI)->SetPanelMode(PanelMode::Cover, false, true)->Open({param});
  ms_CurrShowCDFS = this;
}

void FlowerStandController::__HideCountdown(bool closeSpeedUpWindow)
{
  ms_CurrShowCDFS = {};
  if (closeSpeedUpWindow) UIModule::Instance()->CloseWindow(WindowName::SpeedUpWindowUI);
}

void FlowerStandController::__OnSpeedUpMaskClicked(const Value& openedFS, int, int, int)
{
  const auto opener = openedFS.As<Ref<FlowerStandController>>();
  if (opener && ms_CurrShowCDFS == opener) __HideCountdown(false);
}

void FlowerStandController::__OnSpeedUpBtnClicked(int, int, int speedUpCostCache)
{
  if (UserDataManager::Instance()->GetCurrency(CommonItemID::Gem) < speedUpCostCache)
    return FeatureAnswers::OpenRecharge(CommonItemID::Gem, true);
  if (std::exchange(m_BtnSpeedUpClicked, true)) return;
  const Delegate<void()> release(this, [this] { m_BtnSpeedUpClicked = false; });
  const auto answered = [=, this, sale = m_FinalHarvestTime, askedAt = Now()](const Value&) {
    OnSpeedUpAnswered(speedUpCostCache, sale, askedAt);
  };
  std::make_shared<GoodsSellUpSpeedReq>(GridId(), m_FlowerStandGridLayer, speedUpCostCache)
      ->SetImmediate(true)
      .Do({this, answered}, {this, [release](int, const std::string&) { release(); }});
}

// The sale may have ended by itself meanwhile, and the next one begun.
void FlowerStandController::OnSpeedUpAnswered(int cost, int endOfSale, int askedAt)
{
  m_BtnSpeedUpClicked = false;
  if (m_IsSelling && m_FinalHarvestTime == endOfSale) {
    __ForceSellLeftGoods();
    Keep(askedAt);
  }
  EntityManager::Instance()->Do(
      EntityBehaviourUtil::GenerateDiamondEntity(cost, EntityBehaviourType::Consume),
      EntityParam().SpecifyPos(OnScreen(object())));
  SoundFX::Instance()->PlayFx(Sound::Sound_SpeedUp);
}
