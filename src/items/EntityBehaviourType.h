#pragma once

#include "platform/base/Enum.h"

// What an entity id says is to be done with a thing. Only the first four are carried out.
ENUM(EntityBehaviourType, ReachLevel = 71, Gain = 72, Reduce = 73, Consume = 74, None = -1, Paint = 60,
     Reset = 75, ClientOP = 79, Own = 80, CompleteTask = 90, CompleteAchievement = 91, ExpandLand = 92)

// Where in the game the thing counts.
ENUM(EntityBehaviourModuleType, None = 0, Item = 1, Floriculture = 2, NormalCustorm = 3, Custom = 4,
     Construction = 5, StyleValue = 6, Task = 7, Achievement = 8, Pet = 9, Diamond = 10, Token = 11,
     Debris = 12, Stamina = 13, Experince = 14, FriendValue = 15, CocExperince = 16, GameCurrency = 18,
     Wallpaper = 20, Floor = 21, Formula = 25, Exclusive = 28, ExchangeLottery = 29, GoodsPackaging = 50)
