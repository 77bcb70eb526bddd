/*
 * Turns a guild's logo and country numbers into sprite names by searching the config rows for a
 * matching index; without a row, 7 comes back as "7".
 */
#include "guild/COCInfoHelper.h"

#include "config/ConfigManager.h"

std::string COCInfoHelper::GetLogoResource(int logo) const
{
  const auto* row =
      ConfigManager::Find<Vd_coc_logoConfig>([&](const auto& each) { return each.index == logo; });
  return row ? row->logoId : std::to_string(logo);
}

std::string COCInfoHelper::GetCountryResource(int country) const
{
  const auto* row =
      ConfigManager::Find<Vd_coc_countryConfig>([&](const auto& each) { return each.index == country; });
  return row ? row->countryId : std::to_string(country);
}
