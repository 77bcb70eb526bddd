#pragma once

#include "platform/base/Enum.h"

// What the window of the fair shows.
ENUM(PartyState, SyncingData, StartViewNone, StartViewPreview, ValentimesDayReceive, ValentimesDayPreview,
     InviteFriends, CurrentStage, EndGetRewardView)
