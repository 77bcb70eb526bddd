#pragma once

#include "platform/base/Enum.h"

// Who can join a guild, the ranks of members, and what can be done with a member. Texts are found by these
// names.
ENUM(COCJoinType, Everyone = 1, Request, Invite)
ENUM(COCMemberRight, None, Chairman, ViceChairman, Member)
ENUM(COCMemberOP, Confirm, Refuse, Visit, Set_Chairman, Set_ViceChairman, Set_Member, Remove)
