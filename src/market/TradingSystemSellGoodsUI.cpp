/*
 * Runs the window in which the player picks goods from two depots and puts them on a market shelf.
 * OnOpen keeps the opener's param_ and fills the list; a tap on a cell then writes the limits of
 * the chosen thing into the one shared m_SelectedGoodsInfo. The panel for count and price works on
 * that same object and comes back through its confirmCallback to PutOnSale. From there
 * EntityManager gets the order to consume the goods, and its callback sends the request, closes
 * the window and informs the opener.
 */
#include "market/TradingSystemSellGoodsUI.h"

#include "collection/CollectorProxy.h"
#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/DepotProxy.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ItemProxy.h"
#include "items/town/GuideEvent.h"
#include "items/town/MissionReports.h"
#include "market/TradingSystemRequests.h"
#include "platform/base/Reflection.h"
#include "ui/parts/Utility.h"

REFLECT(TradingSystemSellGoodsUI, SelectDepotItemUI, m_BtnClose, m_SelectGoodsUI)

using KelEngine::UI::UIModule;

namespace {

// Null when the trade table has no row for the item, so callers test the result before they read
// it.
const Vd_item_tradeConfig* RowOf(int itemDefId)
{
  return ConfigManager::Find(&Vd_item_tradeConfig::itemDefId, itemDefId);
}

}  // namespace

void TradingSystemSellGoodsUI::Open(const std::shared_ptr<OpenParam>& param)
{
  // The pointer is cast to the base type because OnOpen reads argument 0 as exactly that type.
  UIModule::Instance()
      ->GetWindow(WindowName::TradingSystemSellGoodsUI)
      ->Open({std::static_pointer_cast<SelectDepotItemUI::OpenParam>(param)});
}

std::string TradingSystemSellGoodsUI::__GetDepotCapacityTxtId(int depotId)
{
  if (depotId == CommonItemID::ProductWarehouse) return "tradingsystem_product_storage_capacity";
  if (depotId == CommonItemID::FlowerWarehouse) return "tradingsystem_flower_storage_capacity";
  return "";
}

void TradingSystemSellGoodsUI::InitPanel()
{
  SelectDepotItemUI::InitPanel();
  m_BtnClose->onClick.AddOnce({this, &TradingSystemSellGoodsUI::OnCloseClicked});
}

void TradingSystemSellGoodsUI::OnOpen(const Args& args)
{
  // Null when the argument isn't this window's own OpenParam; PutOnSale and OnCloseClicked test
  // for that.
  param_ = std::dynamic_pointer_cast<OpenParam>(Arg<std::shared_ptr<SelectDepotItemUI::OpenParam>>(args, 0));
  // This must come before the base OnOpen: param_ and args point to the same object, so the base
  // class sees the list filled in here. A list that the opener has filled itself is kept.
  if (param_ && param_->listItems.empty()) {
    param_->listItems = SalableItems();
    param_->onlySpecifyItemList = true;
  }
  SelectDepotItemUI::OnOpen(args);
  _ActiveDepotTab(firstDepot_, true);
  // The object lives as long as the window object, so a choice from an earlier opening could still
  // be in it.
  m_SelectedGoodsInfo->itemInfo = nullptr;
  m_SelectGoodsUI->ClearUI();
}

SelectDepotItemUI::Items TradingSystemSellGoodsUI::SalableItems()
{
  ItemProxy* const items = ItemProxy::Automatic();
  return items->FindAll([=](const Module_item_defConfig& item) {
    const auto* row = RowOf(item.itemDefId);
    return row && row->salable && items->GetItemCount(item.itemDefId) > 0 &&
           CollectorProxy::Instance()->IsCollected(item.itemDefId);
  });
}

// The list

// Shows both depots, even if one has nothing to sell.
void TradingSystemSellGoodsUI::_RefreshDepotTabs(Depots& listDepots)
{
  // Must be read before the list is cleared. If only the product depot comes in, its id is kept
  // here and OnOpen shows that tab, though the flower tab is now the first.
  firstDepot_ = listDepots.empty() ? -1 : listDepots.front()->depotConfig->warehouseId;
  listDepots.clear();
  for (const int type : {CommonItemID::FlowerWarehouse, CommonItemID::ProductWarehouse}) {
    if (const auto depot = DepotProxy::Automatic()->GetDepotByDepotType(type)) listDepots.push_back(depot);
  }
  SelectDepotItemUI::_RefreshDepotTabs(listDepots);
}

std::string TradingSystemSellGoodsUI::_GetDepotTabSpriteName(const DepotInfoPtr& depot)
{
  return depot->depotConfig->warehouseId == CommonItemID::FlowerWarehouse ? "shop_tag_flower"
                                                                          : "flowershop_ted_icon_2";
}

std::string TradingSystemSellGoodsUI::_GetDepotTabName(const DepotInfoPtr& depot)
{
  return TextOf(depot->depotConfig->warehouseId == CommonItemID::FlowerWarehouse ? "SellFlower_Tab_Flower"
                                                                                 : "SellFlower_Tab_Goods");
}

void TradingSystemSellGoodsUI::_OnUpdateItem(const Ref<Object>& cell, const ItemInfoPtr& item, int index)
{
  SelectDepotItemUI::_OnUpdateItem(cell, item, index);
  // The test of `item` matters: with nothing chosen itemInfo is null, and a cell without an item
  // would otherwise count as chosen.
  Mark(cell, item && item == m_SelectedGoodsInfo->itemInfo);
}

void TradingSystemSellGoodsUI::Mark(const Ref<Object>& cell, bool isChosen)
{
  if (const auto toggle = Utility::FindComponent<Toggle>(cell)) toggle->SetValue(isChosen);
}

// A second tap on the same thing ends its selection.
void TradingSystemSellGoodsUI::_OnShowSelectedItem(const SelectItemData& last, int)
{
  const int id = m_SelectedItem.itemDefId;
  // Compared before itemInfo is reset below, since the reset ends the old selection.
  const bool isSame = id == m_SelectedGoodsInfo->itemDefId();
  if (last.goItem) Mark(last.goItem, false);
  m_SelectedGoodsInfo->itemInfo = nullptr;
  if (id < 0 || isSame) return m_SelectGoodsUI->ClearUI();
  constexpr int inGems = 2;
  const auto* row = RowOf(id);
  SelectedGoodsInfo& goods = *m_SelectedGoodsInfo;
  goods.itemInfo = ItemProxy::Automatic()->GetItemInfo(id);
  // A row with countLimit 10 and prices from 5 to 50 allows 1 to 10 pieces at 5 to 50. Without a
  // row both ranges are 0 to 0 and the currency is Token.
  goods.SetminCount(row ? 1 : 0);
  goods.SetmaxCount(row ? row->countLimit : 0);
  goods.priceDefId = row && row->moneyType == inGems ? CommonItemID::Gem : CommonItemID::Token;
  goods.minPrice = row ? row->priceLimitLow : 0;
  goods.maxPrice = row ? row->priceLimitHigh : 0;
  goods.confirmCallback = {this, &TradingSystemSellGoodsUI::PutOnSale};
  Mark(m_SelectedItem.goItem, true);
  m_SelectGoodsUI->RefreshUI(m_SelectedGoodsInfo);
}

void TradingSystemSellGoodsUI::OnCloseClicked(Object*)
{
  // This is for leaving without a sale; PutOnSale closes the window itself and calls
  // onSaleCallback instead.
  if (param_) param_->closeCallback();
  SoundFX::Instance()->PlayFx(Sound::Sound_Button_ClickDefault);
  UIModule::Instance()->CloseWindow(WindowName::TradingSystemSellGoodsUI);
}

// The sale

// If this is the last flower of a kind, the player is asked first.
void TradingSystemSellGoodsUI::PutOnSale(int itemDefId, int itemCount, int itemPrice)
{
  if (!param_) return;
  const EntityData goods(EntityBehaviourType::Consume, itemDefId, itemCount);
  EntityManager::Instance()->Do(
      goods, EntityParam({this,
                          [=, this, param = param_] {
                            // The window was opened for another shelf meanwhile.
                            if (param != param_) return;
                            // The lines below don't wait for the server's answer, so the sale is
                            // shown before it is accepted.
                            TellServer(goods, itemPrice);
                            UIModule::Instance()->CloseWindow(WindowName::TradingSystemSellGoodsUI);
                            // Called through the captured copy, which keeps the opener's data
                            // alive after the window is closed.
                            param->onSaleCallback(itemDefId, itemCount, itemPrice);
                            Messenger::Broadcast(GuideEvent::TradingSellGoods,
                                                 {std::make_shared<EntityData>(goods)});
                          }})
                 .SpecifyPos(param_->saleAnimStartPos));
}

void TradingSystemSellGoodsUI::TellServer(const EntityData& goods, int itemPrice)
{
  // Holds its own copies of the goods and the callback, because param_ may belong to another shelf
  // by the time the answer comes.
  const Delegate<void(bool)> giveBack = [goods, refused = param_->refusedCallback](bool isTold) {
    EntityBehaviourUtil::GiveBack({goods});
    refused();
    if (!isTold) Tell::Message("market_hint_notOffered");
  };
  std::make_shared<TransactionUpperColumnReq>(param_->slotNum, goods.itemDefId, goods.count, itemPrice)
      ->DoWithFailHandle(
          [giveBack](bool isDone) {
            if (!isDone) giveBack(false);
          },
          [giveBack](FailResponse& response) {
            // For ServerCacheLock `handle` becomes true and giveBack(false) shows the hint of this
            // window. For other codes `handle` is false and giveBack(true) returns the goods
            // without that hint.
            response.handle = response.code == CommonItemID::ServerCacheLock;
            giveBack(!response.handle);
          });
  MissionReports::Send(MissionConditionType::DisplayFlowerInTransaction, 2);
}
