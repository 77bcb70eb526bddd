#pragma once

#include <memory>

#include "net/records/events.h"
#include "server/core/World.h"

// The present issue, as the game gets it when a player enters a town; none before the first issue.
std::shared_ptr<Vo::JournalInfo> JournalOf(World& world);
