#pragma once

#include "net/records/Vo.h"

#include "platform/base/DeclareRecords.h"

#include "net/records/init.def"

#include "platform/base/EndRecords.h"
