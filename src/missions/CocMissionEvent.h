#pragma once

#include "platform/base/EventNames.h"

// Events about the missions of the guild (COC). The argument of most is the id of a mission.
EVENT_NAMES(CocMissionEvent, (CocGetMission, "CocMissionEvent::GetMission"),
            (CocManualRefMission, "CocMissionEvent::ManualRef"),  // no argument
            (CocDailyRefMisson, "CocMissionEvent::DailyRef"),     // no argument
            (CocTakeMission, "CocMissionEvent::Take"), (CocGiveUpMission, "CocMissionEvent::GiveUp"),
            (CocFinishMission, "CocMissionEvent::Finish"));
