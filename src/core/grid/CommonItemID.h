/*
 * Holds fixed numbers to compare with: item ids, their type prefixes, error codes, widget depths,
 * z distances and the cells of a door. Ids and prefixes fit together by place value: an
 * eight-digit id divided by 1000000 gives its main type, and divided by 10000 its subtype. Some z
 * values are computed from others, so moving one moves those that follow from it. The numbers are
 * compile-time constants, while the two lists of cells are objects built at run time and shared by
 * all files that include this one.
 */
#pragma once

#include <vector>

#include "core/grid/Grid.h"

// Ids and other numbers that several features need.
struct CommonItemID {
  // items
  static constexpr int Gem = 10000001;
  static constexpr int Token = 11000001;  // coins
  static constexpr int Exp = 14000001;
  static constexpr int CocExp = 16000001;
  // This id and the next two share the main type 18 and the subtype 1800, so only the full id
  // tells them apart.
  static constexpr int CocMoney = 18000001;
  static constexpr int CollectionCoin = 18000002;
  static constexpr int Coupon = 18000003;
  static constexpr int TradingSystemExp = 19000001;
  // 28110001 / 10000 is 2811, the value of `CheckStand_SubType`.
  static constexpr int MoneyCheckAccount = 28110001;  // the cash register
  // Also matches `IndoorDecroration_MainType` (23) and `Furniture_Subtype` (2303), so a test for
  // this single id has to come before a test for those groups.
  static constexpr int SpecialInddorDecroration = 23030003;
  // Has only three digits, so both divisions give 0 and no type prefix matches it.
  static constexpr int DecrorationBlockId = 999;
  // This id and the next two have the subtypes 2895, 2896 and 2897 but share the main type 28 with
  // the cash register.
  static constexpr int COCBuildingDefId = 28950001;
  static constexpr int COCGiftBuildingDefId = 28960001;
  static constexpr int COCBigOrderBuildingDefId = 28970001;
  static constexpr int FacebookFriendRankId = 96100001;  // the ranking of friends from a social network

  // main types: the first two digits of an item's id
  static constexpr int Debris_MainType = 12;
  static constexpr int OutdoorDecroration_MainType = 22;
  static constexpr int IndoorDecroration_MainType = 23;
  // The subtypes 2502, 2507, 2509 and 2517 below belong to this main type.
  static constexpr int BuildingWorkmen_MainType = 25;
  static constexpr int FlowerMaker_MainType = 27;
  static constexpr int Flower_MainType = 40;

  // subtypes: the first four digits
  static constexpr int FlowerShopFloor_SubType = 2002;
  static constexpr int Bed_SubType = 2101;
  static constexpr int Door_Subtype = 2301;
  static constexpr int Windows_Subtype = 2302;
  static constexpr int Furniture_Subtype = 2303;
  static constexpr int Carpet_Subtype = 2304;
  // 2401 and 2402 share the main type 24, which has no constant in the list above.
  static constexpr int ProductWarehouse = 2401;
  static constexpr int FlowerWarehouse = 2402;
  static constexpr int Apiary_BuildingMen = 2502;
  static constexpr int WorkShop = 2507;
  static constexpr int Furnace = 2509;
  static constexpr int Ship = 2517;
  static constexpr int MakeWood = 2701;
  static constexpr int MakeBamboo = 2702;
  static constexpr int MakeMetal = 2703;
  static constexpr int MakeCeramic = 2704;
  static constexpr int MakeGlass = 2705;
  static constexpr int CheckStand_SubType = 2811;
  static constexpr int FlowerStand_SubType = 2812;
  static constexpr int FieldFlower_SubType = 4001;
  static constexpr int WaterFlower_SubType = 4002;
  static constexpr int GoodsPackage_SubType = 5001;
  static constexpr int GoodsGift_SubType = 5002;

  // error codes of the server
  static constexpr int ServerCacheLock = 20013;
  static constexpr int Visit_Target_Patch_Out_of_Date = 20014;
  static constexpr int ConstructionCantBeSold = 20205;
  static constexpr int ConstructionCantBeUpgraded = 20206;
  static constexpr int TrainOrderSlotHasFinished = 20360;
  static constexpr int FunctionalConstructionGetAwardTooMuch = 20361;
  static constexpr int FlowerSellGoodsAlreadyGotten = 20411;
  static constexpr int TradingSystem_Shop_Column_NotExist = 20455;
  static constexpr int TradingSystem_Shop_NotExist = 20456;
  static constexpr int TradingSystem_Shop_Column_NotInState = 20462;
  static constexpr int TradingSystem_Shop_NotToTime = 20463;
  // The same number as `COCMissionRequest0`, so the code alone can't tell the two apart, and a
  // switch with a case for each does not compile.
  static constexpr int COCNotExist = 21112;
  static constexpr int COCMissionRequest0 = 21112;
  static constexpr int COCMissionRequest1 = 21113;
  static constexpr int COCMissionRefreshTooMuch = 21115;
  static constexpr int COCMissionRequest2 = 21116;
  static constexpr int COCMissionRequest3 = 21117;
  static constexpr int COCMissionSubmitTooMuch = 21118;
  static constexpr int FlowerLittleShopDiamondSlotUnlockLimit = 22521;
  static constexpr int FlowerLittleShopAlreadySoldOut = 22523;
  static constexpr int ConstructionItemCountNotEnough = 30105;

  // depths of widgets
  static constexpr int ThingDepthManagerTarget = 3;
  static constexpr int ScaledPadDepth = 999;
  // One more than `ScaledPadDepth`; keep the two in this order when either changes.
  static constexpr int DragDropThingDepth = 1000;

  // how far things on the map lie from its camera
  static constexpr float LockResourceDeltaZPerY = 2;
  // The float literal matters: 1 / 60 in whole numbers would be 0.
  static constexpr float LockResourceDeltaZPerX = 1.0f / 60;
  static constexpr float BubbleLayerOffsetZ = -4;
  static constexpr float BubbleLayerRangeZ = 2;
  static constexpr float BubbleSpriteLayerOffsetZ = -2;
  static constexpr float BubbleSpriteLayerRangeZ = 2;
  // The layers keep apart: `ArrowZ` (-18.99) lies below this range, and `LandCtrllerMinZ` (-15.9)
  // lies above its end at -16.
  static constexpr float LayerMinZ = -17.99f;
  static constexpr float LayerMaxZ = -16;
  static constexpr float BubbleLayerMaxZ = -16;
  static constexpr float ArrowZ = -18.99f;
  static constexpr float LandCtrllerMinZ = -15.9f;
  static constexpr float LandCtrllerRangeZ = 1;
  // -15.9 + 1 is -14.9. The next three values add 0.1 each, about -14.8, -14.7 and -14.6, so they
  // lie outside the land range and no two are equal.
  static constexpr float LandCtrllerMaxZ = LandCtrllerMinZ + LandCtrllerRangeZ;
  static constexpr float COCGiftBuildingCtrllerZ = LandCtrllerMaxZ + 0.1f;
  static constexpr float COCBigOrderBuildingCtrllerZ = COCGiftBuildingCtrllerZ + 0.1f;
  static constexpr float COCBuildingCtrllerZ = COCBigOrderBuildingCtrllerZ + 0.1f;

  // the door of the flower shop
  static inline const std::vector<Grid> DoorsPosition = {{55, 69}, {55, 70}};
  // Pairs with `DoorsPosition` by index, one cell lower in X: {54, 69} belongs to {55, 69}.
  static inline const std::vector<Grid> InnerDoorsPosition = {{54, 69}, {54, 70}};
  static constexpr int WestDoorId = 22060005;
};
