#pragma once

#include "platform/base/Enum.h"

// The views of the fair's window.
ENUM(PartyState, SyncingData, StartViewNone, StartViewPreview, ValentimesDayReceive, ValentimesDayPreview,
     InviteFriends, CurrentStage, EndGetRewardView)
