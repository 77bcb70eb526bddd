/*
 * Drives the partner's page from one shared record that the proxy holds. Open fetches the record,
 * asks the server if it is still empty, and redraws: everything is hidden first, then the record's
 * state decides which speech bubble, countdown, offers or start button appear. Update runs the
 * countdowns and redraws the page when the cooldown is over. Taps lead to hiring, sending or
 * collecting, which change the record and then redraw or broadcast the new state.
 */
#include "stall/FlowerLittleShopSubPartnerUI.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "engine/messages/Tell.h"
#include "items/goods/EntityManager.h"
#include "items/goods/PayTap.h"
#include "items/town/FeatureAnswers.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "stall/FlowerLittleShopEvent.h"
#include "stall/FlowerLittleShopNetManager.h"
#include "stall/FlowerLittleShopSelectItemUI.h"
#include "stall/FlowerLittleShopUI.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(FlowerLittleShopSubPartnerUI, Component, m_GOBtnCloseRoot, m_TexPartner, m_GOCDRoot, m_GOBigTipRoot,
        m_GOPosBigBtnClose, m_GOSmallTipRoot, m_GOPosSmallBtnClose, m_GORemaingCDRoot, m_GOStartRoot, m_LBCD,
        m_LBBigNPCName, m_LBBigTip, m_LBSmallNPCName, m_LBSmallTip, m_LBRemaingCD, m_BtnStart, m_GridItems,
        m_GridCost, m_GridItemsTemplate, m_GridCostTemplate)

namespace {

using State = FlowerLittleShopPartnerData::PartnerState;

// Clamped for display only, because the cooldown is shown until it falls below zero.
std::string Countdown(int left)
{
  return TimeStringFormat::Format(std::max(left, 0), TimeStringFormat::Mode_Simple);
}

// What this time costs without a discount. The first offer costs one gem less than its full price.
int FullPrice(const FlowerLittleShopPartnerData::BuyData& first, int time)
{
  // Scales the first offer's full price by the length. If that offer has time 100 and cost 29, its
  // full price is 30, and time 700 gives 700 * 30 / 100 = 210. The product is 64 bits wide, as it
  // may not fit an int, and the division drops the fraction. The first offer's time must not be
  // zero.
  return static_cast<int>(static_cast<std::int64_t>(time) * (first.cost + 1) / first.time);
}

// Collect opens the recharge page for these two currencies. If another one is short, the tap just
// ends.
bool IsSold(int currency)
{
  return currency == CommonItemID::Gem || currency == CommonItemID::Token;
}

}  // namespace

void FlowerLittleShopSubPartnerUI::Awake()
{
  // The event leads to a full Open, so the page fetches the record from the proxy again and
  // redraws.
  On(FlowerLittleShopEvent::RefreshPartnerData, &FlowerLittleShopSubPartnerUI::Open);
  m_BtnStart->onClick.AddOnce({this, &FlowerLittleShopSubPartnerUI::__OnBtnStartClicked});
}

void FlowerLittleShopSubPartnerUI::OnDestroy()
{
  ReleasePortrait();
}

void FlowerLittleShopSubPartnerUI::Open()
{
  object()->SetActive(true);
  m_PartnerData = FlowerLittleShopProxy::Instance()->partnerData;
  // The page is drawn right away without waiting. The broadcast that follows the answer calls Open
  // once more.
  if (!m_PartnerData->partnerData()) AskForPartner();
  __UpdatePartner();
  __UpdateUI();
}

void FlowerLittleShopSubPartnerUI::Close()
{
  object()->SetActive(false);
}

// Asks the server about the partner again: he may be new, or the last request failed.
void FlowerLittleShopSubPartnerUI::AskForPartner()
{
  // A second call while a request is running returns here. Success and failure both lower the
  // flag, so a later Open can ask again.
  if (std::exchange(isAsking_, true)) return;
  FlowerLittleShopNetManager::Instance()->SendGetPartnerInfo(
      {this,
       [this](const FlowerLittleShopPartnerDataPtr& partner) {
         // This page hears the event too. If the server knows no partner, the page must not ask again.
         Messenger::Broadcast(FlowerLittleShopEvent::RefreshPartnerData, {partner});
         isAsking_ = false;
       }},
      {this, [this](FailResponse&) { isAsking_ = false; }});
}

void FlowerLittleShopSubPartnerUI::TellState() const
{
  Messenger::Broadcast(FlowerLittleShopEvent::RefreshPartnerState, {m_PartnerData->currentState()});
}

// His portrait

void FlowerLittleShopSubPartnerUI::__UpdatePartner()
{
  // The sprite drops the texture before its loader is released, so it doesn't point at something
  // already given back. It also stays empty if the new portrait fails to load.
  m_TexPartner->texture = nullptr;
  ReleasePortrait();
  const std::string name = m_PartnerData->spriteName();
  if (name.empty()) return;
  const auto show = [this](bool isOk, const TexturePtr& texture) {
    if (isOk) m_TexPartner->texture = texture;
  };
  portrait_ = KelEngine::KTextureLoader::Load(Format("FlowerLittleShopCharacters/{0}.png.unity3d", {name}),
                                              {this, show});
}

void FlowerLittleShopSubPartnerUI::ReleasePortrait()
{
  // The member is emptied before Release runs, so a second call finds nothing to release.
  if (const auto old = std::exchange(portrait_, nullptr)) old->Release();
}

// What the page shows

void FlowerLittleShopSubPartnerUI::__UpdateUI()
{
  // Starts from a blank page. The calls below only switch on what the state needs, so a part left
  // out here would stay visible from the state before.
  for (const auto& part : {m_GOBigTipRoot, m_GOSmallTipRoot, m_GOCDRoot, m_GOStartRoot}) Show(part, false);
  for (const auto& grid : {m_GridItems, m_GridCost}) {
    if (grid) grid->object()->SetActive(false);
  }
  // Only State::CD sets this again. Left in place, it would keep Update counting in the other
  // states.
  m_CDRefreshCallback = {};
  if (!m_PartnerData) return;
  ShowState();
  // Set before __UpdateRemaingCD, which returns at once without the flag. The call fills the label
  // now instead of at the next Update.
  m_UpdateRemaingCD = m_PartnerData->canUse();
  Show(m_GORemaingCDRoot, m_UpdateRemaingCD);
  __UpdateRemaingCD();
  if (m_PartnerData->canAccept()) __UpdateItems();
  TellState();
}

void FlowerLittleShopSubPartnerUI::ShowState()
{
  const bool hasBrought = m_PartnerData->canAccept();
  // The cooldown has the small bubble. An inactive partner has the big one with the offers, which
  // are left out while his goods wait. In the other states the big bubble goes with goods and the
  // small one with the start button.
  switch (m_PartnerData->currentState()) {
    case State::CD:
      __EnableBigOrSmallTip(false);
      if (!m_PartnerData->partnerData()) return;  // he isn't loaded yet
      Show(m_GOCDRoot, true);
      __UpdateCD();
      m_CDRefreshCallback = {this, &FlowerLittleShopSubPartnerUI::__UpdateCD};
      return;
    case State::Inactive:
      __EnableBigOrSmallTip(true);
      if (!hasBrought) __UpdateCosts();
      return;
    default:
      __EnableBigOrSmallTip(hasBrought);
      if (hasBrought) return;
      Show(m_GOStartRoot, true);
      EnableStart();
  }
}

void FlowerLittleShopSubPartnerUI::EnableStart()
{
  // The flag lives in the shared record, so a page reopened during a request still shows the
  // button blocked.
  GameObjectExtends::SetButtonClickable(m_GOStartRoot, !m_PartnerData->isWaitPartner);
}

// Only switches the chosen bubble on; __UpdateUI has hidden both before. Labels and corners that
// the layout lacks are skipped.
void FlowerLittleShopSubPartnerUI::__EnableBigOrSmallTip(bool isBig)
{
  Show(isBig ? m_GOBigTipRoot : m_GOSmallTipRoot, true);
  const auto& name = isBig ? m_LBBigNPCName : m_LBSmallNPCName;
  const auto& words = isBig ? m_LBBigTip : m_LBSmallTip;
  const auto& corner = isBig ? m_GOPosBigBtnClose : m_GOPosSmallBtnClose;
  if (name) name->SetText(TextOf(m_PartnerData->npcName()));
  if (words) words->SetText(m_PartnerData->GetCurrentDialogue());
  if (corner) m_GOBtnCloseRoot->SetPosition(corner->position());
}

void FlowerLittleShopSubPartnerUI::Update()
{
  // Zero seconds are still shown, and -1 redraws the page. The callback is empty outside the
  // cooldown, so it is tested first.
  if (m_CDRefreshCallback && m_CDRefreshCallback() < 0) {
    __UpdatePartner();
    __UpdateUI();
  }
  __UpdateRemaingCD();
}

int FlowerLittleShopSubPartnerUI::__UpdateCD()
{
  const int left = ServerTime::Until(m_PartnerData->partnerCd());
  m_LBCD->SetText(TextOf("flowerlittleshop_cdtime") + Countdown(left));
  // Returned unclamped, since Update needs the sign to notice the end.
  return left;
}

void FlowerLittleShopSubPartnerUI::__UpdateRemaingCD()
{
  if (!m_UpdateRemaingCD || !m_PartnerData) return;
  const int left = ServerTime::Until(m_PartnerData->expiredTime());
  const char* what =
      m_PartnerData->isFreeMode() ? "flowerlittleshop_trialtime" : "flowerlittleshop_remaintime";
  m_LBRemaingCD->SetText(TextOf(what) + "\n" + Countdown(left));
  // This countdown ends at 0 already. While goods wait, only its label goes away and they can
  // still be collected. Otherwise the page opens anew in its next state.
  if (left > 0) return;
  m_UpdateRemaingCD = false;
  if (m_PartnerData->canAccept()) {
    Show(m_GORemaingCDRoot, false);
  } else {
    Open();
  }
}

// The things that he has brought

void FlowerLittleShopSubPartnerUI::__UpdateItems()
{
  m_GridItems->object()->SetActive(true);
  const int count = static_cast<int>(m_PartnerData->goodsList().size());
  int index = 0;
  for (const auto& row : Utility::ResizeByTemplate(m_GridItems, m_GridItemsTemplate, count))
    __UpdateItem(row, index++);
}

void FlowerLittleShopSubPartnerUI::__UpdateItem(const Ref<Object>& row, int index)
{
  const FlowerLittleShopPartnerSlotData& slot = m_PartnerData->goodsList()[index];
  const Ref<Object> item = Utility::FindGameObject(row, "item"), cost = Utility::FindGameObject(row, "cost");
  Show(Utility::FindGameObject(row, "mark"), slot.isSold());
  Show(cost, !slot.isSold());
  GameObjectExtends::RefreshItemIconUI(item, slot.itemDefId(), slot.itemCount());
  GameObjectExtends::RefreshItemIconUI(cost, slot.costId(), slot.costCount());
  // Assigned and not added, so drawing the row again replaces the handler. It keeps the index and
  // not the slot, as the list may change before the tap.
  EventListener::Get(*row)->onClick = {this, [this, row, index](Object*) { Collect(row, index); }};
}

// Gives the player the thing at once, then tells the server.
void FlowerLittleShopSubPartnerUI::Collect(const Ref<Object>& row, int index)
{
  auto& brought = m_PartnerData->goodsList();
  // Tested again at the tap, because the list may be shorter than when the row was drawn. A slot
  // that is sold or has no cost does nothing.
  if (index >= static_cast<int>(brought.size()) || brought[index].isSold() || !brought[index].cost()) return;
  FlowerLittleShopPartnerSlotData& slot = brought[index];
  const EntityData cost = *slot.cost();
  if (!EntityManager::Instance()->Check(cost)) {
    if (IsSold(cost.itemDefId)) FeatureAnswers::OpenRecharge(cost.itemDefId, true);
    return;
  }
  // Room is tested first, so PayTap isn't reached for a thing that can't be stored.
  if (!FlowerLittleShopUI::HasRoom(cost, slot.item()) || !PayTap::IsMeant(row, cost, slot.itemDefId()))
    return;
  // Capturing by reference works because Trade calls this before it returns.
  const auto tellServer = [&] { FlowerLittleShopNetManager::Instance()->SendGetPartnerItem(slot.index()); };
  FlowerLittleShopUI::Trade(cost, slot.item(), tellServer);
  // Has to come before canAccept is read. Once that turns false, nothing is left to collect, the
  // cooldown is reset and the whole page is redrawn.
  slot.SoldOut();
  __UpdateItem(row, index);
  if (m_PartnerData->canAccept()) return;
  m_PartnerData->ResetCDTime();
  Open();
}

// Hiring him

void FlowerLittleShopSubPartnerUI::__UpdateCosts()
{
  m_GridCost->object()->SetActive(true);
  const auto& options = m_PartnerData->listBuyData();
  size_t i = 0;
  for (const auto& row :
       Utility::ResizeByTemplate(m_GridCost, m_GridCostTemplate, static_cast<int>(options.size())))
    __UpdateCost(row, options[i++]);
}

void FlowerLittleShopSubPartnerUI::__UpdateCost(const Ref<Object>& row, const BuyData& option)
{
  const bool isCheaper = option.discount > 0;
  Show(Utility::FindGameObject(row, "discount"), isCheaper);
  Utility::SetText(row, "lb_discount", FlowerLittleShopUI::SaleOff(option.discount));
  const int days = option.dayTime();
  Utility::SetText(row, "lb_time", TextOf("floatlittleshop_daytime", {days}));
  // Other lengths fall back to the picture for one day: 14 days gives Hire_icon_Contract_D1.
  const bool hasPicture = days == 3 || days == 7 || days == 30;
  Utility::SetPicture(row, "sprite_hire_icon",
                      "Hire_icon_Contract_D" + std::to_string(hasPicture ? days : 1));
  const Ref<Object> cost = Utility::FindGameObject(row, "cost"),
                    before = Utility::FindGameObject(cost, "before");
  GameObjectExtends::RefreshItemIconUI(Utility::FindGameObject(cost, "now"), option.costDefId(), option.cost);
  Show(before, isCheaper);
  // The list can't be empty here, since this offer came from it.
  GameObjectExtends::RefreshItemIconUI(before, option.costDefId(),
                                       FullPrice(m_PartnerData->listBuyData().front(), option.time));
  const Ref<Object> button = Utility::FindGameObject(row, "btn_cost");
  if (!button) return;
  const bool isForGems = option.costDefId() == CommonItemID::Gem;
  Utility::SetPicture(button, "", isForGems ? "button_gem" : "button_gold");
  const bool canPay = isForGems || option.costData().bOk();  // with too few gems the store opens
  GameObjectExtends::SetUsable(button, canPay ? "" : "common_coupon_notenough");
  // The offer is copied into the handler, so a tap doesn't depend on the list staying the same.
  EventListener::Get(*button)->onClick = {this, [this, button, option](Object*) { Hire(button, option); }};
}

void FlowerLittleShopSubPartnerUI::Hire(const Ref<Object>& button, const BuyData& option)
{
  const EntityData cost = option.costData();
  const bool isForGems = cost.itemDefId == CommonItemID::Gem;
  if (isHiring_) return;
  if (!EntityManager::Instance()->Check(cost)) {
    if (isForGems) return FeatureAnswers::OpenRecharge(CommonItemID::Gem, true);
    return Tell::Message("common_coupon_notenough");
  }
  if (!PayTap::IsMeant(button, cost)) return;
  // Raised only after the last early return. Set any sooner, a declined purchase would block all
  // later ones.
  isHiring_ = true;
  // Unlike in Collect, the cost is taken only when the server has agreed. That must happen even if
  // the page is gone by then, so the payment and the hired time go through the singletons, and no
  // member is touched before `self` is tested.
  const auto hired = [this, self = Ref<Component>(this), option] {
    EntityManager::Instance()->Do(option.costData());
    FlowerLittleShopProxy::Instance()->partnerData->ResetExpiredTime(option.time, 1);
    if (!self) return;
    isHiring_ = false;
    if (isOpen()) Open();
  };
  // The second argument is 1 for gems and 0 for another currency. A failure has cost nothing and
  // allows another try.
  FlowerLittleShopNetManager::Instance()->SendEmployPartnerTime(
      option.time, isForGems ? 1 : 0, hired, {this, [this](int, const std::string&) { isHiring_ = false; }});
}

// Sending him for a thing

void FlowerLittleShopSubPartnerUI::__OnBtnStartClicked(Object*)
{
  FlowerLittleShopSelectItemUI::OpenParam param;
  param.title = TextOf("hire_send");
  param.listItems = m_PartnerData->GetValidItems();
  param.onlySpecifyItemList = true;
  param.needCount = NeedCount;
  param.flowerLittleShopSelectCallback = {this, &FlowerLittleShopSubPartnerUI::Send};
  FlowerLittleShopSelectItemUI::Open(param);
}

void FlowerLittleShopSubPartnerUI::Send(const std::vector<std::pair<int, int>>& items)
{
  constexpr size_t places = 3;  // the server expects a list of this length
  if (items.size() != NeedCount) {
    Tell::Message("flowerlittleshop_mustthreekindsgoods", {NeedCount});
    return;
  }
  // Sets the flag and reads its old value in one step, so a second send before the answer ends
  // here. It follows the count check, because a wrong selection must not block the button.
  if (std::exchange(m_PartnerData->isWaitPartner, true)) return;
  EnableStart();
  // The chosen id fills the whole list: 5 becomes 5, 5, 5. The pair's second number isn't sent.
  const std::vector<int> wanted(places, items.front().first);
  // The answers hold the record itself, so its flags are updated even if the page has been
  // destroyed.
  const FlowerLittleShopPartnerDataPtr partner = m_PartnerData;
  const auto sent = [partner] {
    FlowerLittleShopSelectItemUI::Close();
    FlowerLittleShopUI::Close();
    // Both flags change before currentState is read, so the listeners get the state that follows
    // from them.
    partner->isExiting = true;
    partner->isWaitPartner = false;
    Messenger::Broadcast(FlowerLittleShopEvent::RefreshPartnerState, {partner->currentState()});
  };
  const auto failed = [partner, this, self = Ref<Component>(this)](int, const std::string&) {
    partner->isWaitPartner = false;
    if (self) EnableStart();
  };
  FlowerLittleShopNetManager::Instance()->SendPartner(wanted, sent, failed);
}
