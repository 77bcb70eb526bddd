#pragma once

#include "platform/base/Enum.h"

// Actions of players that missions count. The content of a condition is this number, followed by the 8 digits
// of a thing.
ENUM(MissionConditionType, None = 0, PlantFlower = 101, CollectFlower = 201, PlaceBuilding = 301,
     CollectTree = 401, ProduceProduct = 501, CollectProduct = 601, ProduceFlowerArrangement = 701,
     CollectFlowerArrangement = 801, DisplayFlower = 901, SellFlower = 1001, BuyFlowerInTransaction = 1100,
     DisplayFlowerInTransaction = 1200, FinishOrder = 1300, FinishTrainOrder = 1400,
     FinishBuildingOrder = 1500, FinishGame = 1636, VisitFriend = 1700, PlantTree = 1801, PlayLevel = 1900,
     ObtainBuildingCount = 2001, ObtainSpectialBuildingCount = 2101, ObtainGoldCount = 2211,
     ObtainExpCount = 2215, ExpandHome = 2300, NoticeCount = 2400, FriendCount = 2500,
     FinishStoryCount = 2600, GainCoinFromShop = 2711, SetupAdInShop = 2800, GainCertainLikeCount = 2900,
     HandIn = 7401)
