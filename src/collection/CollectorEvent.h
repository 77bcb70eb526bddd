#pragma once

#include "platform/base/EventNames.h"

// Something was handed in or finished, in the collection or in the handbook.
EVENT_NAMES(CollectorEvent, (UpdateItem, "UPDATE_COLLECTOR_ITEM"));
