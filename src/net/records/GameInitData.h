/*
 * Declares the init.def records at global scope, after the headers whose records they can use, and
 * names the type for items: a map of maps of `ModuleItem`.
 */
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

// Entries of `profileInfoList` that the settings don't name.
struct ProfileEntry {
  // Text, as the maps of records have string keys.
  static constexpr const char *player = "0", *guild = "40", *coupons = "69";
};

#include "platform/base/DeclareRecords.h"

#include "net/records/init.def"

#include "platform/base/EndRecords.h"
