#include "shop/FlowerStandController.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/Prices.h"
#include "config/data/items.h"
#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "core/time/Defer.h"
#include "core/time/ServerTime.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/town/BuildingProxy.h"
#include "items/town/FeatureAnswers.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ThingKinds.h"
#include "net/records/making.h"
#include "platform/base/Reflection.h"
#include "shop/FlowerReadyBuyData.h"
#include "shop/FlowerStandProxy.h"
#include "shop/GoodsRequests.h"
#include "shop/MoneyCheckAccount.h"

REFLECT_RECORD(FlowerStandPosData, isFlower, pos, scale)
REFLECT(FlowerStandController, ShopThingCtrller, m_Sprite, m_GOItemRoot, m_MoreGoods, OPTIONAL(m_TkItem),
        m_TkItemSell, m_TkTexSpriteItem, m_TkTexSpriteFrontPackage, m_TkTexSpriteBackPackage, m_GOSell,
        m_TkSpriteSell, m_GOBubbleRoot, m_ListPosData, m_Coin)

namespace {

REGISTER ThingKinds::Kind(CommonItemID::FlowerStand_SubType,
                          {.controller = ThingKinds::Add<FlowerStandController>});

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

// The record in the town's data

int FlowerStandController::DecorId() const
{
  const auto building = BuildingProxy::Automatic()->GetBuidlingByGrid(
      Item()->startGrid(), static_cast<int>(PutItemLayer::Building));
  return building ? building->building->decorId : 0;
}

void FlowerStandController::Keep(int harvestTime)
{
  keptHarvestTime_ = harvestTime;
  const int decorId = DecorId();
  if (!decorId) {
    // The server hasn't given this new stand a number yet, so try again later. The sale may start before
    // that.
    const auto later = [this] {
      if (m_CurrState != FlowerStandState::Idle) Keep(keptHarvestTime_);
    };
    return Defer::Seconds(1, {this, later});
  }
  Vo::Goods& goods = FlowerStandProxy::Instance()->GoodsOn(decorId);
  goods.itemDefId = m_SelItemDefId;
  goods.count = m_SelItemCount;
  goods.wrapperId = m_SelPackageDefId;
  goods.gifts.clear();
  for (const int gift : m_ListSelGiftDefId) goods.gifts[goods.gifts.size()] = gift;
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
  } else if (m_FinalHarvestTime < ServerTime::Now()) {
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

// The customers who should have come earlier come now, one after another.
void FlowerStandController::__CalcNextHarvestTime()
{
  m_NextHarvestTime = m_FinalHarvestTime;
  const int left = ServerTime::Until(m_FinalHarvestTime);
  if (left >= 1 && m_SellIntervalTime != 0)
    m_NextHarvestTime -= std::max(m_SelItemCount - 1, left / m_SellIntervalTime) * m_SellIntervalTime;
}

void FlowerStandController::__OnUpdateCD()
{
  if (!m_IsSelling) return;
  const int now = ServerTime::Now();
  if (now >= m_FinalHarvestTime) __ForceSellLeftGoods();
  if (now < m_NextHarvestTime) return;
  __SellGoods(false, true);  // at the end of the sale this sells the last piece
  m_NextHarvestTime += m_SellIntervalTime;
}

void FlowerStandController::__SellGoods(bool isFinish, bool dispatchEvent)
{
  if (isFinish) {
    __ChangeState(AfterSale());
    if (Item()) FeatureAnswers::ClearBuyInfo(Item()->itemDefId());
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

void FlowerStandController::__StartSell()
{
  __ChangeState(FlowerStandState::GoodsOnSell);
  constexpr int alreadySelling = 20405;
  std::make_shared<GoodsOnSellReq>(GridId(), m_FlowerStandGridLayer)
      ->DoWithFailHandle({}, [](FailResponse& failed) { failed.handle = failed.code == alreadySelling; });
  __StartSellCountdown();
  Keep(m_FinalHarvestTime);
}

void FlowerStandController::SellNotiMoneyReceive(int sellMoney)
{
  const auto thing = MapCtrller::I ? MapCtrller::I->GetThingOnMap([this](const ThingOnMap& other) {
    return other.DefID == accountDefId();
  })
                                   : nullptr;
  const auto cashRegister =
      thing && thing->Trans ? thing->Trans->Get<MoneyCheckAccount>() : Ref<MoneyCheckAccount>();
  if (cashRegister) cashRegister->AddMoney(sellMoney);
}
