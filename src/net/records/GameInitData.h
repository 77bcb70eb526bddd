#pragma once

#include "net/records/events.h"
#include "net/records/guild.h"
#include "net/records/making.h"
#include "net/records/orders.h"
#include "net/records/people.h"
#include "net/records/profile.h"
#include "net/records/town.h"

namespace Vo {
using ItemMap = OrderedMap<std::string, MapOf<ModuleItem>>;
}

#include "platform/base/DeclareRecords.h"

#include "net/records/init.def"

#include "platform/base/EndRecords.h"
