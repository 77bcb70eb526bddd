#pragma once

#include "platform/base/EventNames.h"

// Opens the newspaper after the login. The pop-up has the same name as this event.
EVENT_NAMES(RankJournalEvent, (Newspaper, "rankjournalevent:newspaper"));
