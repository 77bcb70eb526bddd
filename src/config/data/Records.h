#pragma once

#include "platform/base/Records.h"

// The rows of the game data, one struct a table. Their lists fix the names and the order of the columns, in
// the packed tables as in the sheets of content/tables.
#include "platform/base/DeclareRecords.h"
namespace Verdania::Config {
#include "config/data/all.def"
}
#include "platform/base/EndRecords.h"

using namespace Verdania::Config;  // nothing else is named like them
