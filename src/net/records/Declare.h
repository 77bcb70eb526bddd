// No include guard: makes structs of the RECORDS, a list of this folder.
#include "net/records/Vo.h"

#include "platform/base/DeclareRecords.h"
namespace Vo {
#include RECORDS
}
#include "platform/base/EndRecords.h"
#undef RECORDS
