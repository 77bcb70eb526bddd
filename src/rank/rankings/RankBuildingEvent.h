#pragma once

#include "platform/base/EventNames.h"

// Events of the hall. Arguments: `SwitchBookMark`: the name of a bookmark's cell. `UpdateRewardState`:
// whether a reward waits. `GetReward`: the reward that the player takes.
EVENT_NAMES(RankBuildingEvent, (OpenRankPanel, "RankBuildingEvent::OpenRankPanel"),
            (SwitchBookMark, "RankBuildingEvent::SwitchBookMark"),
            (UpdateRewardState, "RankBuildingEvent::UpdateRewardState"),
            (GetReward, "RankBuildingEvent::GetReward"), (UpdateBubble, "RankBuildingEvent::UpdateBubble"));
