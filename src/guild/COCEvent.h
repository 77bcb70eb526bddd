#pragma once

#include "platform/base/EventNames.h"

// What happens around the player's guild. None has arguments.
EVENT_NAMES(COCEvent, (JoinCOC, "cocevent_joincoc"), (QuitCOC, "cocevent_quitcoc"),
            (NewGift, "cocevent_newgift"),      // somebody asks for gifts
            (NewInvite, "cocevent_newinvite"),  // a guild invites the player
            (ClearInvite, "cocevent_clearinvite"),
            // The houses of the guild are locked as one, and so they are pressed as one.
            (GiftBuildingButtonDown, "cocevent_giftbuildingbuttondown"),
            (GiftBuildingButtonUp, "cocevent_giftbuildingbuttonup"),
            (RefreshGiftUI, "cocevent_refreshgiftui"), (GetNewBigOrder, "cocevent_getnewbigorder"),
            (RefreshBigOrder, "cocevent_refreshbigorder"));
