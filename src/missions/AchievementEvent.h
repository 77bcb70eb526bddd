#pragma once

#include "platform/base/EventNames.h"

// The argument of the first two events is the id of a mission.
EVENT_NAMES(AchievementEvent, (GetAchievement, "AchievementEvent::GetMission"),
            (FinishMission, "AchievementEvent::FinishMission"),
            (OpenAchievementPanel, "AchievementEvent::OpenAchievementPanel"));
