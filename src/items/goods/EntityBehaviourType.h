#pragma once

#include "platform/base/Enum.h"

// The first part of an entity id: what is done with the thing. Only the first four are used.
ENUM(EntityBehaviourType, ReachLevel = 71, Gain = 72, Reduce = 73, Consume = 74, None = -1, Paint = 60,
     Reset = 75, ClientOP = 79, Own = 80, CompleteTask = 90, CompleteAchievement = 91, ExpandLand = 92)

// The second part of an entity id: the kind of thing.
ENUM(EntityBehaviourModuleType, None = 0, Item = 1, Floriculture = 2, NormalCustorm = 3, Custom = 4,
     Construction = 5, StyleValue = 6, Task = 7, Achievement = 8, Pet = 9, Diamond = 10, Token = 11,
     Debris = 12, Stamina = 13, Experince = 14, FriendValue = 15, CocExperince = 16, GameCurrency = 18,
     Wallpaper = 20, Floor = 21, Formula = 25, Exclusive = 28, ExchangeLottery = 29, GoodsPackaging = 50)
