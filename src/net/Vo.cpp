#include "net/Vo.h"

#include "platform/base/Reflection.h"

namespace Vo {

#include "platform/base/DescribeRecords.h"

#include "net/records/orders.def"
#include "net/records/people.def"
#include "net/records/profile.def"
#include "net/records/town.def"

#include "platform/base/EndRecords.h"

}  // namespace Vo
