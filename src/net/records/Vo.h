#pragma once

#include "platform/base/Records.h"

// The records in the game server's answers, with the member names that the server uses. Each list has its own
// header. This file has the common parts.
namespace Vo {

using IntMap = OrderedMap<std::string, int32_t>;
using TextMap = OrderedMap<std::string, std::string>;
using IntMapMap = OrderedMap<std::string, IntMap>;
// The records are shared: all parts of the game see the same object.
template <class T>
using MapOf = OrderedMap<std::string, std::shared_ptr<T>>;

}  // namespace Vo
