#pragma once

#include "platform/base/Enum.h"

// The results of requests about guilds. `COCNetHelper` knows which number of the server means which result.
ENUM(COCNetStatus, None, Success, Cancel, AlreadyInCOC, COCNameDuplicate, PersonalRequestUpperLimit,
     COCRequestUpperLimit, LevelLowerLimit, AlreadyJoinCOCImme, MemberUpperLimit, OPPermissionDenied,
     NotInCOC, NotInSameCOC, OPNotInSameCOC, ViceChairmanUpperLimit, AlreadyViceChairman, NotFindCOC,
     COCNotExists, CanNotAskGift, GiftCountError, NoInviteForYou, NoRequested, BigOrderNotBegin,
     NotInBigOrder, BigOrderSubmitTooMuch, BigOrderSubmitTypeError, COCDataError, BigOrderPersonalNotReached,
     AlreadyGotBonus, OtherPlayerGifting, CanntEnterCOCWithin, PlayerCancelRequest, AlreadyRequestCOC,
     GiftRequestIsExpired)
