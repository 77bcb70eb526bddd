// No include guard. It makes the type descriptions for the list RECORDS of this folder, whose header must be
// included first. There is one source file for each list, as one file for all would take long to compile.
#include "platform/base/Reflection.h"

#include "platform/base/DescribeRecords.h"
namespace Verdania::Config {
#include RECORDS
}
#include "platform/base/EndRecords.h"
#undef RECORDS
