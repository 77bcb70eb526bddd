#pragma once

#include "platform/base/EventNames.h"

// What happens around the missions of the guild. Most come with the id of a mission.
EVENT_NAMES(CocMissionEvent, (CocGetMission, "CocMissionEvent::GetMission"),
            (CocManualRefMission, "CocMissionEvent::ManualRef"),  // nothing
            (CocDailyRefMisson, "CocMissionEvent::DailyRef"),     // nothing
            (CocTakeMission, "CocMissionEvent::Take"), (CocGiveUpMission, "CocMissionEvent::GiveUp"),
            (CocFinishMission, "CocMissionEvent::Finish"));
