#pragma once

#include "platform/base/Records.h"

// The records of the game server's replies, with the names of their members on the wire.
namespace Vo {

using IntMap = OrderedMap<std::string, int32_t>;
using IntMapMap = OrderedMap<std::string, IntMap>;
// The same record is seen by holders, models and cells.
template <class T>
using MapOf = OrderedMap<std::string, std::shared_ptr<T>>;

#include "platform/base/DeclareRecords.h"

#include "net/records/all.def"

#include "platform/base/EndRecords.h"

using ItemMap = OrderedMap<std::string, MapOf<ModuleItem>>;

}  // namespace Vo
