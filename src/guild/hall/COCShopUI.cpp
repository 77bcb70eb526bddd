/*
 * Shows the guild shop and carries out its purchases and paid renewals. A held shop is drawn as
 * long as it belongs to the current user and has time left; otherwise the server is asked, and the
 * answer ends in TakeNew, as does that of a paid reset. Buying runs through the purchase window,
 * whose callback sends the request; Receive books price and goods once the server has agreed.
 * Update drives the countdown, and its end starts the next fetch.
 */
#include "guild/hall/COCShopUI.h"

#include "config/TextOf.h"
#include "core/grid/CommonItemID.h"
#include "core/time/TimeStringFormat.h"
#include "engine/messages/DialogParam.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guild/hall/PurchaseItemsUI.h"
#include "guild/members/COCNetHelper.h"
#include "items/goods/EntityManager.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UITipHelper.h"

REFLECT(COCShopUI, COCSubUI, m_GridItems, m_GridItemsTemplate, m_SVItems, m_GOCOCCurrency, m_LBRefreshCD,
        m_GOBtnRefresh, m_BtnRefresh, __OnBtnResetClicked)

namespace {

// False when it wasn't open.
bool ClosePurchase()
{
  // Must be read before closing, because afterwards it can't tell whether the player was looking
  // at an offer.
  const bool isOpen = KelEngine::UI::UIModule::Instance()->IsOpen(WindowName::PurchaseItemsUI);
  PurchaseItemsUI::Close();
  return isOpen;
}

}  // namespace

void COCShopUI::OnEnable()
{
  UserDataManager::Automatic()->OnCurrencyChangedCallback.AddOnce({this, &COCShopUI::OnCurrencyChanged});
}

void COCShopUI::OnDisable()
{
  // The mode may have changed since OnEnable subscribed, so the handler is taken off both.
  for (const GameMode mode : {GameMode::Self, GameMode::Other})
    UserDataManager::Same(mode)->OnCurrencyChangedCallback -= {this, &COCShopUI::OnCurrencyChanged};
  ClosePurchase();  // for example, the player was just removed from the guild
}

void COCShopUI::OnCurrencyChanged(const UserCurrencyChangedData& data)
{
  if (data.type == CommonItemID::CocMoney) __RefreshCOCMoneyUI();
}

void COCShopUI::Show()
{
  object()->SetActive(true);
  // An answer that never came must not block the shop for good, so both locks are opened whenever
  // the tab is shown. Two requests can therefore be under way at once, and the handler below sorts
  // that out.
  isFetching_ = false;
  m_CanReset = true;
  __RefreshCOCMoneyUI();
  __RefreshShop();
}

void COCShopUI::__RefreshShop()
{
  // Another player may have logged in since the goods were fetched.
  const bool isMine = m_ShopInfo && m_ShopInfo->userId() == AppData::USER_ID;
  // With the next refresh at 1000 and the server's time at 940, 60 seconds are left and the held
  // goods are drawn. At 1000 nothing is left and they are fetched again.
  if (isMine && m_ShopInfo->leftRefreshTime() > 0) return __RefreshUI();
  // While this is empty, Update leaves the countdown alone, so a running or failed request isn't
  // repeated every frame. It also lets the coming answer in.
  m_ShopInfo = nullptr;
  if (std::exchange(isFetching_, true)) return;
  // An answer for a hidden view is dropped. As m_ShopInfo is still empty then, the next Show asks
  // again.
  const auto received = [this](COCNetStatus status, const std::shared_ptr<RandomShopInfo>& shop) {
    isFetching_ = false;
    if (!IsShowing() || m_ShopInfo) return;  // after going to another tab and back, two answers come
    if (status != COCNetStatus::Success) return COCNetHelper::Instance()->ShowNetStatusInfo(status);
    TakeNew(shop);
  };
  const auto failed = [this](int, const std::string&) { isFetching_ = false; };
  COCNetHelper::Instance()->SendGetCocRandomShopList({this, received}, {this, failed});
}

// The player may still look at something that was sold until now.
void COCShopUI::TakeNew(const std::shared_ptr<RandomShopInfo>& shop)
{
  m_ShopInfo = shop;
  __RefreshUI();
  // The open purchase window holds an offer of the old shop, so it has to go. The message appears
  // only if there was such a window.
  if (ClosePurchase()) Tell::Message("coc_shop_changed");
}

void COCShopUI::Update()
{
  if (m_ShopInfo) __UpdateResetCD();
}

void COCShopUI::__UpdateResetCD()
{
  const int left = m_ShopInfo->leftRefreshTime();
  // A late frame may find -2 seconds left, which is shown as 0. The text is set before the fetch,
  // which empties m_ShopInfo.
  m_LBRefreshCD->SetText(TimeStringFormat::Format(std::max(left, 0), TimeStringFormat::Mode_Simple));
  if (left < 1) __RefreshShop();
}

void COCShopUI::__RefreshUI()
{
  __RefreshGoodsUI();
  __RefreshResetUI();
}

void COCShopUI::__RefreshResetUI()
{
  const auto& cost = m_ShopInfo->resetCost();
  GameObjectExtends::RefreshItemIconUI(m_GOBtnRefresh, cost ? cost->itemDefId : -1, cost ? cost->count : 0);
  // Must come last: with no time left it drops m_ShopInfo, and `cost` refers into that object.
  __UpdateResetCD();
}

void COCShopUI::__RefreshGoodsUI(bool resetPosition)
{
  // The answer to a purchase can arrive after the countdown has dropped the shop.
  if (!m_ShopInfo) return;
  const auto& goods = m_ShopInfo->listGoods();
  const auto cells =
      Utility::ResizeByTemplate(m_GridItems, m_GridItemsTemplate, static_cast<int>(goods.size()));
  for (size_t i = 0; i < cells.size(); i++) __RefreshGood(cells[i], goods[i]);
  // After a purchase the list stays where the player had scrolled to.
  if (resetPosition) m_SVItems->ResetPosition();
}

void COCShopUI::__RefreshGood(const Ref<Object>& go, const std::shared_ptr<RandomShopItemInfo>& goods)
{
  GameObjectExtends::RefreshItemIconUI(go, goods->itemDefId(), goods->count(), -1, "", true, true);
  const auto cost = goods->moneyCostEntityData();
  // Red means that the player can't pay. Sold offers and those without a known price stay plain,
  // so a price of 50 turns red only while the offer is for sale and the player has less.
  const bool isPlain = !cost || goods->soldOut() || EntityManager::Instance()->Check(*cost);
  const auto price = Utility::FindGameObject(go, "btn_buy_wrapper");
  GameObjectExtends::RefreshItemIconUI(price, cost ? cost->itemDefId : -1, cost ? cost->count : 0, -1,
                                       isPlain ? "" : "[FF0000]{0}[-]", false, true);
  const auto button = Utility::FindGameObject(go, "btn_buy");
  // Assigning replaces the handler of the previous drawing, together with the offer it had
  // captured.
  EventListener::Get(*button)->onClick = {this, [=, this](Object*) { __OnBtnBuyClicked(button, go, goods); }};
  for (const char* part : {"sprite_mask", "sprite_sold_out"})
    ::Show(Utility::FindGameObject(go, part), goods->soldOut());
  if (cost) UITipHelper::Instance()->SetItemTip(Utility::FindGameObject(go, "item_name"), goods->itemDefId());
}

void COCShopUI::__RefreshCOCMoneyUI()
{
  GameObjectExtends::RefreshItemIconUI(m_GOCOCCurrency, CommonItemID::CocMoney,
                                       UserDataManager::Automatic()->cocMoney, -1, "", false, true);
}

void COCShopUI::__OnBtnBuyClicked(const Ref<Object>& goBtn, const Ref<Object>&,
                                  const std::shared_ptr<RandomShopItemInfo>& goods)
{
  // A sold offer has no gain and an unknown one has neither, so a tap on them ends here.
  const auto cost = goods->moneyCostEntityData(), gain = goods->buyGoodsEntityData();
  if (!cost || !gain) return;
  const Vec3 place = GameObjectExtends::GetScreenPosition(goBtn);
  // Runs when the player confirms. Nothing is booked yet: if the server refuses, the offer stays
  // for sale.
  const auto buy = [=, this](const EntityList&, const EntityData&) {
    const auto answered = [=, this](COCNetStatus status) {
      if (status != COCNetStatus::Success) return COCNetHelper::Instance()->ShowNetStatusInfo(status);
      Receive(goods, *cost, place);
    };
    COCNetHelper::Instance()->SendBuyCocRandomShop(goods->goodsId(), {this, answered});
  };
  PurchaseItemsUI::OpenParam param;
  param.listItems = {*gain};
  param.listCost = {*cost};
  param.purchaseCallback = {this, buy};
  param.showBtnClose = true;
  PurchaseItemsUI::Open(param);
}

// The server has sold it already, so the player gets it even if the depot is full.
void COCShopUI::Receive(const std::shared_ptr<RandomShopItemInfo>& goods, const EntityData& cost, Vec3 place)
{
  // The gain is none once the offer is marked as sold, so a second successful answer for it books
  // neither price nor goods.
  if (const auto gain = goods->buyGoodsEntityData()) {
    EntityManager::Instance()->Do(cost, EntityParam().SpecifyPos(place));
    EntityManager::Instance()->Do(*gain, EntityParam().SpecifyPos(place).AddAnyWay());
  }
  ClosePurchase();
  // Must follow the lines above, which need the offer unsold, and precede the redraw, which shows
  // it as sold.
  goods->Buy();
  __RefreshGoodsUI(false);
}

void COCShopUI::__OnBtnResetClicked()
{
  if (!m_ShopInfo || !m_ShopInfo->resetCost()) return;
  // A copy, because the shop may be replaced while the dialog is open.
  const EntityData cost = *m_ShopInfo->resetCost();
  if (!EntityManager::Instance()->Check(cost)) return FeatureAnswers::OpenRecharge(cost.itemDefId, true);
  Tell::Dialog({.msg = TextOf("coc_shop_askRefresh", {cost.count}),
                .onConfirm = {this, [=, this] { Reset(cost); }},
                .replaceConfirmTxtKey = "common_button_buy"});
}

void COCShopUI::Reset(const EntityData& cost)
{
  // Takes the permission and tests it in one step, so a second confirmation before the answer
  // can't cost gems twice.
  if (!std::exchange(m_CanReset, false)) return;
  const Vec3 place = GameObjectExtends::GetScreenPosition(m_BtnRefresh->object());
  const auto received = [=, this](COCNetStatus status, const std::shared_ptr<Vo::RandomShop>& shop) {
    m_CanReset = true;
    if (status != COCNetStatus::Success) return COCNetHelper::Instance()->ShowNetStatusInfo(status);
    EntityManager::Instance()->Do(cost, EntityParam().SpecifyPos(place));
    // This answer is a bare record, unlike that of the normal fetch, so it is wrapped before both
    // take the same path.
    const auto goods = std::make_shared<RandomShopInfo>();
    goods->Init(shop);
    TakeNew(goods);
  };
  const auto failed = [this](FailResponse& response) {
    constexpr int tooFewGems = 30500;
    m_CanReset = true;
    // For other codes just the lock is opened, and `handle` stays as it was.
    if (response.code != tooFewGems) return;
    response.handle = true;
    Tell::Dialog("common_hint_txt3");
  };
  COCNetHelper::Instance()->SendResetCocRandomShopCount({this, received}, {this, failed});
}
