#pragma once

#include "platform/base/EventNames.h"

// Of the hall. `SwitchBookMark` comes with the name of a bookmark's cell, `UpdateRewardState` with whether a
// reward waits, and `GetReward` with the one that the player takes.
EVENT_NAMES(RankBuildingEvent, (OpenRankPanel, "RankBuildingEvent::OpenRankPanel"),
            (SwitchBookMark, "RankBuildingEvent::SwitchBookMark"),
            (UpdateRewardState, "RankBuildingEvent::UpdateRewardState"),
            (GetReward, "RankBuildingEvent::GetReward"), (UpdateBubble, "RankBuildingEvent::UpdateBubble"));
