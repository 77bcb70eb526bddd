#pragma once

// Record types are listed once, in `.def` files, and these lists are included twice:
//
//   RECORD(Vd_game_system_unlockConfig)
//     FIELD(int32_t, sysId)
//     FIELD(int32_t, level)
//   END
//
// A header includes "platform/base/DeclareRecords.h" before its lists, which makes a struct of each; a source
// file includes "platform/base/DescribeRecords.h" before the same lists, which makes the description by which
// tables, replies and scripts reach the fields. Each ends with "platform/base/EndRecords.h". A type with a
// comma in it needs a name of its own before the list. A row within a row is announced by `NESTED(limit_)`
// before the fields and listed afterwards as `RECORD(Parent::limit_)`. What makes, copies and ends a
// `LARGE_RECORD` is compiled once, with its description, instead of in each file that uses it. The same goes
// for a `UNIQUE_RECORD`, which can only be moved.
// "platform/base/ListRecords.h" before a list calls the macro `ON_RECORD` with each name in it.
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/base/OrderedMap.h"

struct TypeInfo;
