// No include guard: describes the RECORDS, a file of this folder. One source file a list: all in one would take
// long to compile.
#include "config/data/Records.h"
#include "platform/base/Reflection.h"

#include "platform/base/DescribeRecords.h"
namespace Verdania::Config {
#include RECORDS
}
#include "platform/base/EndRecords.h"
