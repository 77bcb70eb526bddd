#pragma once

#include "platform/base/Enum.h"

// The kinds of things. The first two digits of an id are its kind.
ENUM(ThingType, DefaultGrid = 0, Cash = 10, GameCurrency = 11, UserInfoExtended = 12, Statima = 13,
     Experience = 14, Friendship = 15, SystemId = 16, FlowerShopWallAndfloor = 20, Field = 21,
     OutdoorDecorations = 22, Decorations = 23, Warehouse = 24, Manufacturing = 25, Trees = 26,
     FlowerArrangementWorkbench = 27, Building = 28, Flower = 40, Prop = 41, Product = 42,
     FlowerArrangement = 43, Order = 80, TrainOrder = 81, GuildOrder = 82, PlayerOrder = 86, Mission = 90,
     Achievement = 95, Ranking = 96, NPC = 99, FlowerShop = 100)

// Other names for the kinds of things that can be placed on the map. Only for scripts.
struct UtilityItemMainType {
  static constexpr int ConstructionBegin = 60, Warehouse = 60, Factory = 61, Function = 63, Journal = 66,
                       ConstructionEnd = 66;
};
