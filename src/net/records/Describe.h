// No include guard. It makes the type descriptions for the list RECORDS of this folder and for maps of these
// records. There is one source file for each list, as one file for all would take long to compile.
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
#undef RECORDS
