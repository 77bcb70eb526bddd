#include "net/GameInitData.h"

#include "platform/base/Reflection.h"

#include "platform/base/DescribeRecords.h"

#include "net/records/init.def"

#include "platform/base/EndRecords.h"
