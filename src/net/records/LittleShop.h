#pragma once

#include "net/records/Vo.h"

namespace Vo {

#include "platform/base/DeclareRecords.h"

#include "net/records/littleShop.def"

#include "platform/base/EndRecords.h"

}  // namespace Vo
