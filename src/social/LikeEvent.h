#pragma once

#include "platform/base/EventNames.h"

// What happens around likes and their gifts.
EVENT_NAMES(LikeEvent, OpenPutGiftPanel, OpenSelectGiftPanel, CloseSelectGiftPanel, SwitchDepot, SelectItem,
            PutInItem, LikeOther, LikeUpdate);
