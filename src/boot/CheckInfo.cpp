#include "boot/CheckInfo.h"

namespace Kel {

void CheckInfo::RefreshStatus()
{
  if (!version) {
    Status = CheckStatus::Disuse;
  } else if (readOnly == version) {
    Status = CheckStatus::StorageInReadOnly;
  } else if (readWrite == version) {
    Status = CheckStatus::StorageInReadWrite;
  } else {
    Status = CheckStatus::NeedUpdate;
  }
  NeedRemove = readWrite && Status != CheckStatus::StorageInReadWrite;
}

}  // namespace Kel
