/*
 * Turns taps in the window into goods, a wrapping and a number, and puts them on the stand.
 * _OnShowSelectedItem sorts a tap into goods or wrapping, and both ways end in
 * __UpdateSelectCountUI, because the choice of either changes how many are possible. The chosen
 * number then sets the flowers shown, the money and the time in __OnSelectCount. The shelf button
 * first consumes the goods, and OnPaid does the rest: it closes the window, uses up the wrappings,
 * tells the server and calls the opener.
 */
#include <algorithm>
#include <limits>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/buildings.h"
#include "config/data/items.h"
#include "core/grid/CommonItemID.h"
#include "core/grid/MapMath.h"
#include "core/time/TimeStringFormat.h"
#include "engine/loaders/AssetUtility.h"
#include "engine/messages/Tell.h"
#include "engine/messages/WhyNot.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/GuideAnswers.h"
#include "items/town/MissionReports.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapCtrller.h"
#include "platform/base/Format.h"
#include "shop/FlowerStandBuyItemUI.h"
#include "shop/FlowerStandSellUI.h"
#include "shop/GoodsRequests.h"
#include "ui/tips/GameObjectExtends.h"

// What the player chooses in the window of a flower stand, and how it is put on the stand.

namespace {

// The picture takes the size of its texture, as goods and wrappings differ in size.
GoodsTextures::Callback PutOn(const Ref<Sprite>& picture)
{
  return {picture.get(), [picture](const TexturePtr& texture) {
            picture->texture = texture;
            picture->MakePixelPerfect();
          }};
}

}  // namespace

// The wrapping

void FlowerStandSellUI::SelectPackageInfo::Init()
{
  if (texFront) texFront->texture = nullptr;
  if (texBack) texBack->texture = nullptr;
  selItem.Init();
}

void FlowerStandSellUI::SelectPackageInfo::SelectDefault()
{
  // The default wrapping is shown by its resource name, while the others are shown by their id.
  selItem.itemDefId = m_DefaultPackageDefId;
  Show(DefaultPackageResName);
}

void FlowerStandSellUI::SelectPackageInfo::Show(const std::string& resource)
{
  if (texFront) AssetUtility::GetGoodsPackageSprite(resource, true, PutOn(texFront));
  if (texBack) AssetUtility::GetGoodsPackageSprite(resource, false, PutOn(texBack));
}

void FlowerStandSellUI::SelectGiftInfo::Init()
{
  if (tex) tex->texture = nullptr;
  selItem.Init();
}

// The choice

void FlowerStandSellUI::InitPanel()
{
  SelectDepotItemUI::InitPanel();
  m_SelectCountUI->selectCallback = {this, &FlowerStandSellUI::__OnSelectCount};
  m_BtnOnShelf->onClick.AddOnce({this, &FlowerStandSellUI::__OnBtnOnShelfClicked});
  m_ToggleSale->onChange.AddOnce({this, &FlowerStandSellUI::__OnToggleSaleClicked});
  // What brings most stands first.
  for (const auto& grid : {m_SubGridItems, m_GridItems}) {
    grid->sort = GridLayout::Sort::Custom;
    grid->compare = {this, [this](Object* a, Object* b) { return cellOrder_[a] < cellOrder_[b] ? -1 : 0; }};
  }
}

void FlowerStandSellUI::_OnShowSelectedItem(const SelectItemData&, int index)
{
  const SelectItemData tapped = m_SelectedItem;
  // No id and no cell means that nothing is selected, so goods, wrapping, gifts and number all
  // start afresh.
  if (tapped.itemDefId == -1 && !tapped.goItem) {
    m_TexSelectedItem->texture = nullptr;
    // A count of 0 still leaves the first picture active, but its texture was just cleared. The
    // further flowers disappear.
    ShowFlowers(0);
    m_SelectedGoods.Init();
    m_SelectedPackage.Init();
    for (SelectGiftInfo& gift : m_ListSelectedGift) gift.Init();
    m_SelFlowerSellConfig = nullptr;
    m_SelectCountUI->Show({.items = std::vector<int>(), .defaultValue = 1});
    return __EnableSellFlowerMoney(false, false);
  }
  // Must come before the goods are handled, so that a tap on a wrapping leaves m_SelectedGoods as
  // it is.
  if (IsWrapping(tapped.itemDefId)) return __OnPackageItemClicked(tapped.goItem, tapped.itemDefId, index);
  __OnGoodsItemClicked();
  __EnableSellFlowerMoney(m_SelFlowerSellConfig != nullptr, false);
}

void FlowerStandSellUI::__OnGoodsItemClicked()
{
  const int goods = m_SelectedItem.itemDefId;
  constexpr int anyNumber = std::numeric_limits<int>::max();
  // Only other goods reset the wanted number, and it is at least 1. The comparison has to precede
  // the next line, which overwrites the old choice.
  if (goods != m_SelectedGoods.itemDefId) wantedCount_ = std::max(_GetDefaultCount(goods, anyNumber), 1);
  m_SelectedGoods = m_SelectedItem;
  AssetUtility::GetGoodsSprite(goods, PutOn(m_TexSelectedItem));
  for (const Ref<Sprite>& flower : m_MoreFlowers) AssetUtility::GetGoodsSprite(goods, PutOn(flower));
  // Stays null for goods that cannot be sold, and then the shelf button does nothing.
  m_SelFlowerSellConfig = ConfigManager::Find(&Vd_item_flowersellConfig::goodsId, goods);
  const int warehouse = WarehouseOf(goods);
  const bool isFlower = warehouse == CommonItemID::FlowerWarehouse;
  if (warehouse != -1) {
    const Vec2 place = isFlower ? m_SelFlowerPos : m_SelGoodsPos;
    const float scale = isFlower ? m_SelFlowerScale : m_SelGoodsScale;
    m_GOSelItemRoot->localPosition = {place.x, place.y, m_GOSelItemRoot->localPosition.z};
    m_GOSelItemRoot->localScale = {scale, scale, 1};
    const int wrapping = m_SelectedPackage.selItem.itemDefId;
    // Other goods lose wrapping and gifts. A flower gets the default wrapping unless a special one
    // was chosen before, which it keeps.
    if (!isFlower) {
      m_SelectedPackage.Init();
      for (SelectGiftInfo& gift : m_ListSelectedGift) gift.Init();
    } else if (wrapping == -1 || wrapping == m_DefaultPackageDefId) {
      m_SelectedPackage.SelectDefault();
      ShowWrappings();
    }
  }
  // Comes after the wrapping is settled, because the stock of a special wrapping limits the
  // number.
  __UpdateSelectCountUI();
  m_SpriteSelectForCount->spriteName = ID::IIcon(goods);
}

void FlowerStandSellUI::__OnPackageItemClicked(const Ref<Object>& cell, int itemDefId, int index)
{
  if (WarehouseOf(m_SelectedGoods.itemDefId) != CommonItemID::FlowerWarehouse) {
    Tell::Message("SellFlower_Item_Only_For_Flower");
    return ShowWrappings();
  }
  const bool isDefault = itemDefId == m_DefaultPackageDefId;
  // With none in stock the buy window opens first. After a purchase the same tap is played again,
  // now with stock, and the cell is redrawn with the new number. The default wrapping needs no
  // stock.
  if (!isDefault && ItemProxy::Automatic()->GetItemCount(itemDefId) <= 0) {
    const auto choose = [=, this](bool isBought) {
      if (!isBought) return;
      __OnPackageItemClicked(cell, itemDefId, index);
      if (cell) _OnUpdateItem(cell, ItemProxy::Automatic()->GetItemInfo(itemDefId), index);
    };
    return __ShowBuyUI(itemDefId, index, {this, choose});
  }
  // A second tap on the chosen wrapping takes it off again and goes back to the default.
  if (isDefault || itemDefId == m_SelectedPackage.selItem.itemDefId) {
    m_SelectedPackage.Init();
    m_SelectedPackage.SelectDefault();
    _OnUpdateItem(m_SubGridDecroItems->object()->Find("0"), nullptr, 0);
  } else {
    m_SelectedPackage.selItem = {cell, itemDefId};
    m_SelectedPackage.Show(std::to_string(itemDefId));
  }
  __UpdateSelectCountUI();
}

void FlowerStandSellUI::__ShowBuyUI(int itemDefId, int, const Delegate<void(bool)>& callback)
{
  const auto* row = ConfigManager::Find(&Module_item_storeConfig::itemDefId, itemDefId);
  // What the store does not sell opens no window, and the callback is not called.
  if (!row) return;
  // Below the needed level the window opens all the same, but with a grey button that names the
  // level.
  const bool isTooLow = UserDataManager::Instance()->UserLevel() < row->level;
  const auto param = std::make_shared<FlowerStandBuyItemUI::OpenParam>();
  param->tip = TextOf("Common_Confirm_Buy_Tip");
  // One purchase brings row->count pieces for the price of the row.
  param->item = EntityData(EntityBehaviourType::Gain, itemDefId, row->count);
  param->cost = EntityData(row->moneyType, row->priceBase);
  param->isOkGray = isTooLow;
  param->okTxt = isTooLow ? TextOf("levelup_explain", {row->level}) : TextOf("common_button_ok");
  param->cancelTxt = TextOf("common_button_cancel");
  param->selectCallback = callback;
  FlowerStandBuyItemUI::Open(param);
}

// The number

int FlowerStandSellUI::__MaxSelectedCount() const
{
  if (m_SelectedGoods.itemDefId == -1) return 0;
  const auto* stand = ConfigManager::Find(&Vd_building_flowershelfConfig::itemDefId, m_FlowerStandDefId);
  auto* const items = ItemProxy::Automatic();
  // The smallest of room, goods and special wrappings decides. A stand for 10 with 8 roses and 5
  // wrappings takes 5, and with the default wrapping 8. A stand without a config row takes none.
  int count = std::min(stand ? stand->count : 0, items->GetItemCount(m_SelectedGoods.itemDefId));
  const int wrapping = m_SelectedPackage.selItem.itemDefId;
  if (wrapping != -1 && wrapping != m_DefaultPackageDefId)
    count = std::min(count, items->GetItemCount(wrapping));
  return std::max(count, 0);
}

std::string FlowerStandSellUI::WhyNoMore() const
{
  const auto* stand = ConfigManager::Find(&Vd_building_flowershelfConfig::itemDefId, m_FlowerStandDefId);
  const int most = __MaxSelectedCount();
  // The reasons are tried in order, so that a tie names the stand first and then the goods. With
  // room for 10, 8 roses and 5 wrappings, the limit of 5 is neither the stand nor the goods, which
  // leaves the wrapping.
  if (stand && most == stand->count) return "flowershop_stand_full";
  const int owned = ItemProxy::Automatic()->GetItemCount(m_SelectedGoods.itemDefId);
  return most == owned ? "flowershop_goods_end" : "flowershop_wrapping_end";
}

void FlowerStandSellUI::__UpdateSelectCountUI()
{
  // Offers the numbers from 1 up to the limit. At a limit of 0 the list is empty.
  std::vector<int> counts(static_cast<size_t>(__MaxSelectedCount()));
  for (size_t i = 0; i < counts.size(); i++) counts[i] = static_cast<int>(i) + 1;
  // Kept aside because __OnSelectCount overwrites wantedCount_ with the number it is given. Who
  // wants 8 but has 5 wrappings sees 5, and gets 8 again after going back to the default.
  const int wanted = wantedCount_, most = static_cast<int>(counts.size());
  m_SelectCountUI->Show(
      {.items = std::move(counts), .defaultValue = std::min(wanted, most), .whyNoMore = WhyNoMore()});
  wantedCount_ = wanted;  // the next wrapping may be enough for all of them
}

// Several flowers are shown smaller and side by side, so that all fit into the wrapping.
void FlowerStandSellUI::ShowFlowers(int count)
{
  constexpr float widest = 64, apart = 28, small = 0.72f, raised = 10;
  const bool isBunch = WarehouseOf(m_SelectedGoods.itemDefId) == CommonItemID::FlowerWarehouse;
  // At least one is shown, and no more than there are pictures. Goods that are not flowers are
  // shown once, whatever the number.
  const int shown = isBunch ? std::clamp(count, 1, static_cast<int>(m_MoreFlowers.size()) + 1) : 1;
  // The step shrinks once the bunch would be wider than 64. Three flowers stand 28 apart, at -28,
  // 0 and 28. Five stand 16 apart, from -32 to 32.
  const float step = shown > 1 ? std::min(apart, widest / static_cast<float>(shown - 1)) : 0;
  for (int i = 0; i <= static_cast<int>(m_MoreFlowers.size()); i++) {
    const Ref<Sprite>& flower = i == 0 ? m_TexSelectedItem : m_MoreFlowers[static_cast<size_t>(i) - 1];
    if (!flower) continue;
    Object& place = *flower->object();
    const float scale = shown > 1 ? small : 1,
                side = static_cast<float>(i) - static_cast<float>(shown - 1) / 2;
    place.SetActive(i < shown);
    place.localScale = {scale, scale, 1};
    // Every second flower is raised a little, so that neighbours do not form a straight row.
    place.localPosition = {side * step, i % 2 ? raised : 0, 0};
  }
}

void FlowerStandSellUI::__OnSelectCount(int, int count)
{
  wantedCount_ = count;
  ShowFlowers(count);
  const auto* sale = m_SelFlowerSellConfig;
  const auto* wrapping =
      ConfigManager::Find(&Module_item_storeConfig::itemDefId, m_SelectedPackage.selItem.itemDefId);
  // A wrapping without a row in the store adds nothing to the price.
  const int added = wrapping ? wrapping->priceForSale : 0;
  // The rate multiplies the price of the goods but not the extra for the wrapping. With 3 goods, a
  // rate of 2, a price of 10 and 5 for the wrapping, this gives 3 * (2 * 10 + 5) = 75. A sellTime
  // of 60 makes the time 3 * 2 * 60 = 360.
  const int money = sale ? count * (sale->itemIncreaseRate * sale->price + added) : 0;
  const int time = sale ? count * sale->itemIncreaseRate * sale->sellTime : 0;
  m_LBMoney->SetText(std::to_string(money));
  m_LBSaleTime->SetText(TimeStringFormat::Format(time, TimeStringFormat::Mode_Simple));
  m_LBSelectCount->SetText("x " + std::to_string(count));
  m_BtnOnShelf->SetEnabled(sale && count > 0);
  m_BtnColorOnShelf->SetIsEnabled(sale != nullptr);
  WhyNot::Set(m_BtnColorOnShelf->object(), sale ? "" : "common_hint_choose");
}

// A tap on goods passes false as value, so the sale has to be switched on anew for each choice.
// Time and money need both goods that can be sold and the sale switched on.
void FlowerStandSellUI::__EnableSellFlowerMoney(bool active, bool value)
{
  m_GOToggleSale->SetActive(active);
  m_ToggleSale->SetValue(value);
  for (const auto& part : {m_GOSaleTimeRoot, m_GOMoneyRoot}) {
    if (part) part->SetActive(active && __IsOnSale());
  }
}

void FlowerStandSellUI::__OnToggleSaleClicked()
{
  for (const auto& part : {m_GOSaleTimeRoot, m_GOMoneyRoot}) {
    if (part) part->SetActive(__IsOnSale());
  }
}

// Putting the goods on the stand

Vec3 FlowerStandSellUI::StandOnScreen() const
{
  // Stands of the same kind are told apart by their grid. Without a map or a match, the shelf
  // button serves as the place.
  const auto stand = MapCtrller::I ? MapCtrller::I->GetThingOnMap([this](const ThingOnMap& thing) {
    return thing.DefID == m_FlowerStandDefId && thing.Start.ToServerGridId() == m_GridId;
  })
                                   : nullptr;
  return stand && stand->Trans ? GameObjectExtends::GetScreenPosition(stand->Trans, MapMath::MapCamera())
                               : GameObjectExtends::GetScreenPosition(m_BtnOnShelf->object());
}

void FlowerStandSellUI::__OnBtnOnShelfClicked(Object*)
{
  const int count = m_SelectCountUI->currentSelect();
  if (count <= 0 || !m_SelFlowerSellConfig) return;
  // Taken before paying, because OnPaid closes the window and the place may be that of its button.
  const Vec3 from = StandOnScreen();
  // The rest waits in OnPaid until the goods are consumed, so that nothing reaches the stand
  // unpaid.
  EntityManager::Instance()->Do(EntityData(EntityBehaviourType::Consume, m_SelectedGoods.itemDefId, count),
                                EntityParam({this, [=, this] { OnPaid(count, from); }}).SpecifyPos(from));
}

void FlowerStandSellUI::OnPaid(int count, Vec3 from)
{
  // All choices are read before Close, so that nothing below depends on what the closed window
  // still holds.
  const int goods = m_SelectedGoods.itemDefId, chosen = m_SelectedPackage.selItem.itemDefId;
  // The default wrapping becomes -1, which uses up nothing and which the stand draws as its
  // default.
  const int wrapping = chosen == m_DefaultPackageDefId ? -1 : chosen;
  // Until the guide about selling is finished, the goods go on sale whatever the toggle says, so
  // that the guide can go on.
  const bool isSell = !GuideAnswers::IsFlowerSellRelatedGuideFinished() || __IsOnSale();
  const std::vector<int> noGifts;
  Close();
  if (wrapping != -1) {
    // Each piece uses up one wrapping. The limit in __MaxSelectedCount has made sure that there
    // are enough.
    const EntityData used = EntityManager::GenerateEntity(
        count, EntityBehaviourType::Consume, EntityBehaviourModuleType::GoodsPackaging, wrapping);
    EntityManager::Instance()->Do(used, EntityParam().SpecifyPos(from));
  }
  std::make_shared<GoodsOnShelfReq>(m_GridId, m_GridLayer, goods, count, wrapping, noGifts)->Do([] {
    MissionReports::Send(MissionConditionType::DisplayFlower, 2);
  });
  // Called without waiting for the reply, so that the stand can show the goods at once.
  if (m_OnShelfCallback) m_OnShelfCallback(isSell, goods, count, wrapping, noGifts);
  GuideAnswers::OnFlowerOffered(goods);
}
