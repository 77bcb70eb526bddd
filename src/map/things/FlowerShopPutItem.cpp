/*
 * Reads the cell where the shop's walls meet from the game config; without a config row there is
 * none.
 */
#include "map/things/FlowerShopPutItem.h"

#include "config/ConfigManager.h"
#include "config/VadiriZuz.h"
#include "config/data/constants.h"

std::optional<Grid> FlowerShopPutItem::Corner()
{
  const auto* row = ConfigManager::Find<Vd_gameConfig>();
  return row ? VadiriZuz::ToGrid(row->wallMiddles) : std::nullopt;
}
