#include "net/records/GameInitData.h"

#include "platform/base/Reflection.h"

// The other sources of this folder make these. When they are compiled together with this one, these lines
// must come first, and the order is that of the alphabet.
#define ON_RECORD(Name) extern template const Type& TypeOf<Vo::MapOf<Vo::Name>>();
#include "platform/base/ListRecords.h"

#include "net/records/all.def"

#include "platform/base/EndRecords.h"

#include "platform/base/DescribeRecords.h"

#include "net/records/init.def"

#include "platform/base/EndRecords.h"
