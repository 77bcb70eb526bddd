#pragma once

#include "platform/base/EventNames.h"

// Asks the server for the progress of a party's mission. The argument is its id.
EVENT_NAMES(PartyEvent, (GetParty, "PartyEvent::GetMission"));
