#pragma once

#include <string>

#include "config/data/player.h"
#include "items/goods/EntityData.h"
#include "platform/base/Enum.h"

// A product of the store.
class RechargeInfo {
 public:
  // Gems and packs are sold for real money, coins for gems.
  MEMBER_ENUM(RechargeType, Diamond = 1, Gold, LevelPackage)
  MEMBER_ENUM(RechargeState, None, MostPopulate, MostValuable, Recommend)  // the mark on its card
  static constexpr const char *DiamondID = "721010000001", *GoldID = "721111000001";

  explicit RechargeInfo(const Vd_game_payConfig* cfg);
  explicit RechargeInfo(const Vd_game_goldConfig* cfg);

  std::string Id;
  RechargeType Type;
  std::string Title;  // the id of a text, or the text itself
  std::string Icon;
  double discount, price;
  RechargeState State;
  const Vd_game_payConfig* payCfg = nullptr;  // none for coins
  EntityList RewardEDatas;
  bool Display;
  int Order = 0;
  int Count;

  bool IsMostPopular() const { return State == RechargeState::MostPopulate; }
  bool isMostValuable() const { return State == RechargeState::MostValuable; }
  bool IsRecommend() const { return State == RechargeState::Recommend; }
  // The price without zeros at the end: "9.99", "10".
  std::string PriceText() const { return ToText(price); }
  static std::string ToText(double amount);
};
using RechargeInfoPtr = std::shared_ptr<RechargeInfo>;
