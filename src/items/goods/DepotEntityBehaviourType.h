#pragma once

// The result of checking or applying a gain or a cost.
enum class DepotEntityBehaviourType {
  Success = 0,
  FlowerStorageUpperLimit = -1,
  GoodStorageUpperLimit = -2,
  StorageLowLimit = -3,
  TokenLowLimit = -4,
  DiamondLowLimit = -5,
  LevelLowLimit = -6,
  GemLowLimit = -7,
  CocMoneyLowLimit = -8,
  CollectMoneyLowLimit = -9,
  CouponLowLimit = -10,
  OtherError = -11
};
