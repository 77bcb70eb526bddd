#pragma once

#include "platform/base/EventNames.h"

// The pop-up of the login, which has the same name.
EVENT_NAMES(RankJournalEvent, (Newspaper, "rankjournalevent:newspaper"));
