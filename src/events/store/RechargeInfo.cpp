/*
 * Turns a row from either of two tables into the same kind of product, so that the store can treat
 * them alike. Mark and rewards are settled once, in the constructors, and ToText writes amounts
 * for the player.
 */
#include "events/store/RechargeInfo.h"

#include <charconv>

#include "items/town/DataUtility.h"
#include "platform/base/Json.h"

namespace {

using State = RechargeInfo::RechargeState;

// A card has a single mark, so the order of the checks is their rank: a row that is both most
// popular and recommended gets MostPopulate.
State StateOf(bool isMostPopular, bool isMostValuable, bool isRecommended)
{
  if (isMostPopular) return State::MostPopulate;
  if (isMostValuable) return State::MostValuable;
  return isRecommended ? State::Recommend : State::None;
}

EntityList RewardsOf(const Vd_game_payConfig& row)
{
  using Type = RechargeInfo::RechargeType;
  const auto type = static_cast<Type>(row.type);
  if (type == Type::Diamond) return {{RechargeInfo::DiamondID, row.count}};
  if (type == Type::Gold) return {{RechargeInfo::GoldID, row.count}};
  // The contents of a pack are JSON text. If it can't be parsed, the product has no rewards.
  return Json::Parse(row.package) ? DataUtility::ConvertToEntityList(row.package) : EntityList();
}

}  // namespace

RechargeInfo::RechargeInfo(const Vd_game_payConfig* cfg)
    : Id(cfg->productId),
      Type(static_cast<RechargeType>(cfg->type)),
      Title(cfg->name),
      Icon(cfg->resource),
      discount(cfg->discount),
      price(cfg->price),
      State(StateOf(cfg->isMostPopular, cfg->isMostValuable, cfg->isRecommended)),
      payCfg(cfg),
      RewardEDatas(RewardsOf(*cfg)),
      Display(cfg->display),
      Order(cfg->order),
      Count(cfg->count)
{
}

// All rows of this table are coins, so the type and the reward are fixed. No row is marked as
// recommended, and payCfg and Order keep their defaults, null and 0.
RechargeInfo::RechargeInfo(const Vd_game_goldConfig* cfg)
    : Id(cfg->productId),
      Type(RechargeType::Gold),
      Title(cfg->name),
      Icon(cfg->resource),
      discount(cfg->discount),
      price(cfg->price),
      State(StateOf(cfg->isMostPopular, cfg->isMostValuable, false)),
      RewardEDatas{{GoldID, cfg->count}},
      Display(cfg->display),
      Count(cfg->count)
{
}

// A sum of prices isn't exact: 3 times 0.99 is 2.9699999999999998. 12 digits are enough for all prices, and
// don't show that.
std::string RechargeInfo::ToText(double amount)
{
  constexpr int digits = 12;
  char text[32];
  // The general format drops zeros at the end: 2.9699999999999998 becomes "2.97" and 10.0 becomes
  // "10". With 12 digits the text always fits into 32 characters.
  const auto end = std::to_chars(text, text + sizeof text, amount, std::chars_format::general, digits).ptr;
  // to_chars writes no zero byte at the end, so the string needs both pointers.
  return {text, end};
}
