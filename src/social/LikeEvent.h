#pragma once

#include "platform/base/EventNames.h"

// Events of likes and of the gift box.
EVENT_NAMES(LikeEvent, OpenPutGiftPanel, OpenSelectGiftPanel, CloseSelectGiftPanel, SwitchDepot, SelectItem,
            PutInItem, LikeOther, LikeUpdate);
