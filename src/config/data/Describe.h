// No include guard: describes the RECORDS, a list of this folder, whose header comes first. One source file a
// list: all in one would take long to compile.
#include "platform/base/Reflection.h"

#include "platform/base/DescribeRecords.h"
namespace Verdania::Config {
#include RECORDS
}
#include "platform/base/EndRecords.h"
