#pragma once

// Record types are written once, in `.def` files. These lists are included twice:
//
//   RECORD(Vd_game_system_unlockConfig)
//     FIELD(int32_t, sysId)
//     FIELD(int32_t, level)
//   END
//
// A header includes "platform/base/DeclareRecords.h" before its lists. This makes a struct for each record. A
// source file includes "platform/base/DescribeRecords.h" before the same lists. This makes the type
// descriptions, with which tables, replies and scripts find the fields. Both include
// "platform/base/EndRecords.h" at the end.
// A type with a comma needs a name of its own before the list. For rows inside a row, write `NESTED(limit_)`
// before the fields and `ROWS(limit_, limits)` among them, and list the inner row later as
// `RECORD(Parent::limit_)`. A `FIELD` can't be used for them, because it needs a complete type.
// The constructor, copying and destructor of a `LARGE_RECORD` are compiled only once, with its description.
// The same is true for a `UNIQUE_RECORD`, which can be moved but not copied.
// With "platform/base/ListRecords.h" before a list, the macro `ON_RECORD` is called with each name.
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/base/OrderedMap.h"

struct TypeInfo;
