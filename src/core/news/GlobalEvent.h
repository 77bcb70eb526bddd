/*
 * Declares the event name `ChangeLanguage`, which senders and listeners share.
 */
#pragma once

#include "platform/base/EventNames.h"

EVENT_NAMES(GlobalEvent, ChangeLanguage);
