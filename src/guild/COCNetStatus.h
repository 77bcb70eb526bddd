#pragma once

#include "platform/base/Enum.h"

// How a call around the guild has ended. What the server's numbers mean in each call tells `COCNetHelper`.
ENUM(COCNetStatus, None, Success, Cancel, AlreadyInCOC, COCNameDuplicate, PersonalRequestUpperLimit,
     COCRequestUpperLimit, LevelLowerLimit, AlreadyJoinCOCImme, MemberUpperLimit, OPPermissionDenied,
     NotInCOC, NotInSameCOC, OPNotInSameCOC, ViceChairmanUpperLimit, AlreadyViceChairman, NotFindCOC,
     COCNotExists, CanNotAskGift, GiftCountError, NoInviteForYou, NoRequested, BigOrderNotBegin,
     NotInBigOrder, BigOrderSubmitTooMuch, BigOrderSubmitTypeError, COCDataError, BigOrderPersonalNotReached,
     AlreadyGotBonus, OtherPlayerGifting, CanntEnterCOCWithin, PlayerCancelRequest, AlreadyRequestCOC,
     GiftRequestIsExpired)
