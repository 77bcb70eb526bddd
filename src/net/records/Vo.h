#pragma once

#include "platform/base/Records.h"

// The records of the game server's replies, with the names of their members on the wire: a header for each
// list, and here what they have in common.
namespace Vo {

using IntMap = OrderedMap<std::string, int32_t>;
using TextMap = OrderedMap<std::string, std::string>;
using IntMapMap = OrderedMap<std::string, IntMap>;
// The same record is seen by holders, models and cells.
template <class T>
using MapOf = OrderedMap<std::string, std::shared_ptr<T>>;

}  // namespace Vo
