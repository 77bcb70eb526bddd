#pragma once

#include "platform/base/EventNames.h"

// Events of the player's guild. They have no arguments.
EVENT_NAMES(COCEvent, (JoinCOC, "cocevent_joincoc"), (QuitCOC, "cocevent_quitcoc"),
            (NewGift, "cocevent_newgift"),      // a member asks for gifts
            (NewInvite, "cocevent_newinvite"),  // a guild invites the player
            (ClearInvite, "cocevent_clearinvite"),
            // The guild's buildings are locked together, so all of them look pressed when one is.
            (GiftBuildingButtonDown, "cocevent_giftbuildingbuttondown"),
            (GiftBuildingButtonUp, "cocevent_giftbuildingbuttonup"),
            (RefreshGiftUI, "cocevent_refreshgiftui"), (GetNewBigOrder, "cocevent_getnewbigorder"),
            (RefreshBigOrder, "cocevent_refreshbigorder"));
