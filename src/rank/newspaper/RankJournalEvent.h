#pragma once

#include "platform/base/EventNames.h"

// `Newspaper` opens the newspaper after the login. The pop-up has the same name as this event.
EVENT_NAMES(RankJournalEvent, (Newspaper, "rankjournalevent:newspaper"),
            (NextIssue, "rankjournalevent:nextissue"));  // it came out while the player is in the town
