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

bool CheckInfo::CanBe(std::int64_t length) const
{
  return version && version->length == length && version != readOnly && version != readWrite;
}

}  // namespace Kel
