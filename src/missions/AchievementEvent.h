#pragma once

#include "platform/base/EventNames.h"

// The first two come with the id of a mission.
EVENT_NAMES(AchievementEvent, (GetAchievement, "AchievementEvent::GetMission"),
            (FinishMission, "AchievementEvent::FinishMission"),
            (OpenAchievementPanel, "AchievementEvent::OpenAchievementPanel"));
