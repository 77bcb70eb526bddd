// No include guard. It makes structs from the list RECORDS of this folder.
#include "platform/base/Records.h"

#include "platform/base/DeclareRecords.h"
namespace Verdania::Config {
#include RECORDS
}
#include "platform/base/EndRecords.h"
#undef RECORDS

using namespace Verdania::Config;  // safe, as no other names are the same
