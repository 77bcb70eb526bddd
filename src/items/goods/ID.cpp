/*
 * Turns ids into resource names and texts. Most functions look up a table row and fall back to the
 * number or an empty text when there is none; item definitions come through ItemProxy, the other
 * rows straight from ConfigManager. The kind of an item needs no table, as it is part of the
 * number: 22010003 has main type 22, sub type 2201 and order 3. ParseUnicodeZhString stands apart
 * and works on its text alone.
 */
#include "items/goods/ID.h"

#include <cctype>
#include <cstdlib>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/buildings.h"
#include "config/data/items.h"
#include "config/data/npcs.h"
#include "config/data/orders.h"
#include "config/data/player.h"
#include "core/grid/CommonItemID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/COCTypes.h"
#include "platform/base/Format.h"
#include "platform/base/Text.h"

namespace {

const Module_item_defConfig* DefinitionOf(int itemDefId)
{
  const auto info = ItemProxy::Automatic()->GetItemInfo(itemDefId);
  return info ? info->itemDef : nullptr;
}

// The text whose id ends with the name of this enumerator, or with its number when it has no name.
template <class E>
std::string TextOfValue(const std::string& idStart, E value)
{
  // The number 3 without a name gives "coc_join_type_3" for the start "coc_join_type_". Names are
  // put in lower case, so the text ids must be too.
  const std::string& name = EnumName(value);
  const std::string end = name.empty() ? std::to_string(static_cast<int>(value)) : Text::ToLower(name);
  return TextOf(idStart + end);
}

}  // namespace

bool ID::CheckIsDecorate(int id)
{
  // 22010003 gives 22 and is a decoration, 21010003 gives 21 and is not.
  const int type = ItemMainType(id);
  return type == 20 || type == 22 || type == 23;
}

std::string ID::ResouceId(int itemDefId)
{
  const auto* definition = DefinitionOf(itemDefId);
  return definition ? definition->resourceId : std::to_string(itemDefId);
}

std::string ID::AnimName(int itemDefId, int state)
{
  const std::string name = "a" + ResouceId(itemDefId);
  // -1 stands for no state: the resource id "pot" gives "apot", and with state 2 "apot_2".
  return state == -1 ? name : name + "_" + std::to_string(state);
}

std::string ID::NPCResourceId(int npcDefId)
{
  const auto* npc = ConfigManager::Find(&Vd_game_npcConfig::npcId, npcDefId);
  return npc ? npc->resouce : std::to_string(npcDefId);
}

std::string ID::ToHeadIcon(int headIconId)
{
  const auto* icon = ConfigManager::Find(&Vd_game_player_iconConfig::index, headIconId);
  return icon ? icon->iconID : "";
}

std::string ID::ItemName(int itemDefId)
{
  const auto* definition = DefinitionOf(itemDefId);
  return definition ? TextOf(definition->name) : "";
}

std::string ID::ItemDescription(int itemDefId)
{
  const auto* definition = DefinitionOf(itemDefId);
  if (!definition) return "";
  std::string text = TextOf(definition->description);
  if (ItemSubType(itemDefId) != CommonItemID::FlowerStand_SubType) return text;
  // How many flowers a stand holds.
  const auto* shelf = ConfigManager::Find(&Vd_building_flowershelfConfig::itemDefId, itemDefId);
  // Without a row for the stand the text is returned with its placeholder unfilled.
  return shelf ? Format(text, {shelf->count}) : text;
}

std::string ID::ToCOCLogoResource(int cocLogo)
{
  const auto* row = ConfigManager::Find(&Vd_coc_logoConfig::index, cocLogo);
  return row ? row->logoId : std::to_string(cocLogo);
}

std::string ID::ToCOCCountryResource(int cocCountry)
{
  const auto* row = ConfigManager::Find(&Vd_coc_countryConfig::index, cocCountry);
  return row ? row->countryId : std::to_string(cocCountry);
}

std::string ID::ToCOCJoinTypeString(int joinType)
{
  return TextOfValue("coc_join_type_", static_cast<COCJoinType>(joinType));
}

std::string ID::ToCOCJoinLevelLimitString(int cocJoinLevelLimit)
{
  if (cocJoinLevelLimit == 1) return TextOf("COC_Join_Limit_EveryBody");
  return TextOf("coc_join_level_limit2", {cocJoinLevelLimit});
}

std::string ID::ToCOCMemberRightString(int memberRight)
{
  return TextOfValue("coc_member_right_", static_cast<COCMemberRight>(memberRight));
}

std::string ID::ToCOCMemberOPString(int memberOP)
{
  return TextOfValue("coc_member_op_", static_cast<COCMemberOP>(memberOP));
}

std::string ID::ParseUnicodeZhString(const std::string& str)
{
  constexpr size_t length = 6;  // of "\u4e2d"
  std::u16string units;
  for (size_t at = 0; at < str.size();) {
    const std::string escape = str.substr(at, length);
    // Near the end of the text substr returns fewer than six characters, and such a rest is
    // treated as plain text.
    bool isEscape = escape.size() == length && escape.starts_with("\\u");
    bool isNumber = isEscape;
    for (size_t i = 2; i < length && isEscape; i++) {
      // std::isalnum and std::isxdigit are undefined for negative values, which a plain char can
      // have in UTF-8 text.
      const auto character = static_cast<unsigned char>(escape[i]);
      isEscape = std::isalnum(character) || character == '|';
      isNumber &= std::isxdigit(character) != 0;
    }
    if (!isEscape) {
      // The search starts one further on, so a backslash that begins no code is copied as well.
      // Starting at it would find it again and never end.
      const size_t end = std::min(str.find('\\', at + 1), str.size());
      units += Text::ToUtf16(str.substr(at, end - at));
      at = end;
      continue;
    }
    if (isNumber) units += static_cast<char16_t>(std::strtoul(escape.c_str() + 2, nullptr, 16));
    at += length;
  }
  return Text::FromUtf16(units);
}
