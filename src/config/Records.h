#pragma once

#include "platform/base/Records.h"

// The rows of the game data, one struct a table. Their lists fix names and order of the columns, for the file
// of tables as well as for the sheets in content/tables.
#include "platform/base/DeclareRecords.h"
namespace Verdania::Config {
#include "config/records/all.def"
}
#include "platform/base/EndRecords.h"
