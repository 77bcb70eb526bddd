#pragma once

#include <memory>

#include "net/records/events.h"
#include "server/core/World.h"

// The issue that is out, as games hear of it when they enter a town; none before the first.
std::shared_ptr<Vo::JournalInfo> JournalOf(World& world);
