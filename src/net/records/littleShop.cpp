#include "net/records/LittleShop.h"

#include "platform/base/Reflection.h"

namespace Vo {

#include "platform/base/DescribeRecords.h"

#include "net/records/littleShop.def"

#include "platform/base/EndRecords.h"

}  // namespace Vo
