/*
 * Answers questions about shop levels from the table of trade experience, either from the row of
 * one level or by a search through all rows, and keeps no state of its own.
 */
#include "market/TradingSystemExpHelper.h"

#include <algorithm>

#include "config/ConfigManager.h"

const Vd_building_trade_expConfig* TradingSystemExpHelper::GetShopExpConfig(int shopLevel) const
{
  return ConfigManager::Find(&Vd_building_trade_expConfig::tradeLevel, shopLevel);
}

int TradingSystemExpHelper::GetMaxShopLevel() const
{
  int highest = 0;
  for (const auto* row : ConfigManager::FindAll<Vd_building_trade_expConfig>())
    highest = std::max(highest, row->tradeLevel);
  return highest;
}

// Takes the highest level whose limit is reached, so the order of the rows doesn't matter. If
// levels 1, 2 and 3 needed 0, 100 and 300, then 150 would give 2.
int TradingSystemExpHelper::GetShopLevel(int shopExp) const
{
  int reached = -1;
  for (const auto* row : ConfigManager::FindAll<Vd_building_trade_expConfig>()) {
    if (row->tradeExp <= shopExp) reached = std::max(reached, row->tradeLevel);
  }
  return reached;
}

std::string TradingSystemExpHelper::GetShopLevelIcon(int shopLevel) const
{
  const auto* row = GetShopExpConfig(shopLevel);
  return row ? row->leverIcon : "";
}

Color TradingSystemExpHelper::GetShopLevelOutlineColor(int shopLevel) const
{
  // The colour depends on the badge's name, not on the level, so levels with the same badge share
  // it.
  const std::string badge = GetShopLevelIcon(shopLevel);
  if (badge == "trade_tag_marketLv_1") return {0.64f, 0.30f, 0.15f, 1};
  if (badge == "trade_tag_marketLv_2") return {0.27f, 0.31f, 0.30f, 1};
  if (badge == "trade_tag_marketLv_3") return {0.55f, 0.31f, 0, 1};
  return {1, 1, 1, 1};
}

int TradingSystemExpHelper::GetSlotCountByLevel(int shopLevel) const
{
  const auto* row = GetShopExpConfig(shopLevel);
  return row ? row->counter : 0;
}

int TradingSystemExpHelper::GetShopLevelLowerExp(int shopLevel) const
{
  const auto* row = GetShopExpConfig(shopLevel);
  return row ? row->tradeExp : 0;
}

// The next level's lower limit. Without `std::min` the highest level would look for a missing row
// and get 0.
int TradingSystemExpHelper::GetShopLevelUpperExp(int shopLevel) const
{
  return GetShopLevelLowerExp(std::min(shopLevel + 1, GetMaxShopLevel()));
}
