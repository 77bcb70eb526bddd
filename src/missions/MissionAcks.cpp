/*
 * Registers the fields of two server answers for reflection.
 */
#include "missions/FinishMissionAck.h"
#include "missions/StoryAtk.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(FinishMissionAck, missionVoList, missionId)
REFLECT_RECORD(StoryAtk, storyVo, missionVoList)
