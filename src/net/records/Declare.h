// No include guard. It makes structs from the list RECORDS of this folder.
#include "net/records/Vo.h"

#include "platform/base/DeclareRecords.h"
namespace Vo {
#include RECORDS
}
#include "platform/base/EndRecords.h"
#undef RECORDS
