#include "config/Records.h"

#include "platform/base/Reflection.h"

#include "platform/base/DescribeRecords.h"
namespace Verdania::Config {
#include "config/records/all.def"
}
#include "platform/base/EndRecords.h"
