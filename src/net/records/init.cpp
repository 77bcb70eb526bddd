/*
 * Describes the init.def records, while the maps of the all.def records are only declared.
 */
#include "net/records/GameInitData.h"

#include "platform/base/Reflection.h"

// `extern` keeps these descriptions from being instantiated here too.
#define ON_RECORD(Name) extern template const Type& TypeOf<Vo::MapOf<Vo::Name>>();
#include "platform/base/ListRecords.h"

#include "net/records/all.def"

#include "platform/base/EndRecords.h"

#include "platform/base/DescribeRecords.h"

#include "net/records/init.def"

#include "platform/base/EndRecords.h"
