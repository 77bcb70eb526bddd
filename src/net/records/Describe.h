// No include guard: describes the RECORDS, a file of this folder, and the maps that the town holds of them.
// One source file a list: all in one would take long to compile.
#include "platform/base/Reflection.h"

#include "platform/base/DescribeRecords.h"
namespace Vo {
#include RECORDS
}
#include "platform/base/EndRecords.h"

#define ON_RECORD(Name) template const Type& TypeOf<Vo::MapOf<Vo::Name>>();
#include "platform/base/ListRecords.h"
#include RECORDS
#include "platform/base/EndRecords.h"
