/*
 * Lets the player choose how many things to sell and for what total price. RefreshUI clears the
 * panel and fills the picker for the count. A chosen count goes to OnCount, which fills the price
 * picker for that number, and a chosen price goes to OnPrice. OnConfirm hands both to the callback
 * in m_SelectedGoodsInfo; while that is none, the pickers' callbacks do nothing.
 */
#include "market/TradingSystemSelectGoodsUI.h"

#include <numeric>

#include "config/TextOf.h"
#include "config/data/Prices.h"
#include "items/goods/EntityManager.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(TradingSystemSelectGoodsUI, Component, m_GOItemRoot, m_GOPrice, m_LBDear, m_SelectCountUI,
        m_SelectSinglePriceUI, m_LBCount, m_LBTotalPrice, m_LBConfirm, m_BtnConfirm)

namespace {

// Both ends are included: 3 and 6 give 3, 4, 5, 6. With 3 and 1 the size would be -1, so
// `std::max` makes the list empty.
std::vector<int> AllFrom(int first, int last)
{
  std::vector<int> numbers(static_cast<size_t>(std::max(last - first + 1, 0)));
  std::iota(numbers.begin(), numbers.end(), first);
  return numbers;
}

}  // namespace

void TradingSystemSelectGoodsUI::Awake()
{
  m_SelectCountUI->selectCallback = {this, &TradingSystemSelectGoodsUI::OnCount};
  m_SelectSinglePriceUI->selectCallback = {this, &TradingSystemSelectGoodsUI::OnPrice};
  m_BtnConfirm->onClick = {this, &TradingSystemSelectGoodsUI::OnConfirm};
}

void TradingSystemSelectGoodsUI::ClearUI()
{
  // Comes first, so that a callback from the emptied pickers finds no goods and returns.
  m_SelectedGoodsInfo = nullptr;
  Show(m_GOItemRoot, false);
  Show(m_GOPrice, false);
  m_LBDear->SetText("");
  m_SelectCountUI->Show({});
  m_SelectSinglePriceUI->Show({});
  m_LBCount->SetText("");
  m_LBTotalPrice->SetText("");
  m_LBConfirm->SetText(TextOf("market_button_1"));
  CheckConfirm();
}

void TradingSystemSelectGoodsUI::RefreshUI(const std::shared_ptr<SelectedGoodsInfo>& goods)
{
  ClearUI();
  if (!goods) return;
  // Must be set before the count picker is filled, because OnCount ignores a choice without goods.
  m_SelectedGoodsInfo = goods;
  Show(m_GOItemRoot, true);
  Show(m_GOPrice, true);
  GameObjectExtends::RefreshItemIconUI(m_GOItemRoot, goods->itemDefId(), goods->itemCount());
  GameObjectExtends::RefreshItemIconUI(m_GOPrice, goods->priceDefId);
  m_SelectCountUI->Show(
      {.items = AllFrom(goods->minCount(), goods->maxCount()), .defaultValue = goods->defalutCount()});
  CheckConfirm();
}

void TradingSystemSelectGoodsUI::OnCount(int, int count)
{
  if (!m_SelectedGoodsInfo) return;
  const SelectedGoodsInfo& goods = *m_SelectedGoodsInfo;
  m_Count = goods.ClampCount(count);
  m_LBCount->SetText("x" + std::to_string(m_Count));
  // The prices are for all things together. With 2 to 10 for one piece and a count of 5, the
  // picker offers 10 to 50 and starts at 6 * 5 = 30.
  m_SelectSinglePriceUI->Show({.items = AllFrom(m_Count * goods.minPrice, m_Count * goods.maxPrice),
                               .defaultValue = goods.averagePrice() * m_Count});
  CheckConfirm();
}

void TradingSystemSelectGoodsUI::OnPrice(int, int price)
{
  if (!m_SelectedGoodsInfo) return;
  m_Price = m_SelectedGoodsInfo->ClampTotalPrice(price, m_Count);
  m_LBTotalPrice->SetText(std::to_string(m_Price));
  const SelectedGoodsInfo& goods = *m_SelectedGoodsInfo;
  // In the same example 35 is above 30 and counts as dear. The next check comes later, so its
  // stronger hint wins.
  const char* hint = m_Price > goods.averagePrice() * m_Count ? "market_hint_dear" : "";
  if (Prices::IsTooDear(m_Price, goods.maxPrice * m_Count)) hint = "market_hint_tooDear";
  m_LBDear->SetText(TextOf(hint));
}

void TradingSystemSelectGoodsUI::CheckConfirm()
{
  const auto& goods = m_SelectedGoodsInfo;
  const bool hasEnough =
      goods && EntityManager::Instance()->Check({EntityBehaviourType::Consume, goods->itemDefId(), m_Count});
  GameObjectExtends::SetUsable(m_BtnConfirm->object(), hasEnough ? "" : "common_hint_choose");
}

void TradingSystemSelectGoodsUI::OnConfirm(Object*)
{
  if (!m_SelectedGoodsInfo || !m_SelectedGoodsInfo->confirmCallback) return;
  // This copy keeps the goods alive during the call, even if the callback clears the panel.
  const auto goods = m_SelectedGoodsInfo;
  goods->confirmCallback(goods->itemDefId(), m_Count, m_Price);
}
