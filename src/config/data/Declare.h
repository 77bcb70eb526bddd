// No include guard: makes structs of the RECORDS, a list of this folder.
#include "platform/base/Records.h"

#include "platform/base/DeclareRecords.h"
namespace Verdania::Config {
#include RECORDS
}
#include "platform/base/EndRecords.h"
#undef RECORDS

using namespace Verdania::Config;  // nothing else is named like them
