#include "config/data/Records.h"

#include "platform/base/Reflection.h"

#include "platform/base/DescribeRecords.h"
namespace Verdania::Config {
#include "config/data/all.def"
}
#include "platform/base/EndRecords.h"
