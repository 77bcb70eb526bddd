#pragma once

#include "platform/base/EventNames.h"

// Asks how far a mission of the party is, by its id.
EVENT_NAMES(PartyEvent, (GetParty, "PartyEvent::GetMission"));
