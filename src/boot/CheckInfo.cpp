/*
 * Weighs what a file should be against the copies in the package and on disk.
 */
#include "boot/CheckInfo.h"

namespace Kel {

void CheckInfo::RefreshStatus()
{
  // Must come first: if `m_VersionInfo` is empty, an equally empty `m_ReadOnlyInfo` would compare
  // as equal and pass as a right copy.
  if (!m_VersionInfo) {
    Status = CheckStatus::Disuse;
  } else if (m_ReadOnlyInfo == m_VersionInfo) {
    // The package wins over a download, so even a right downloaded copy gets `NeedRemove` here.
    Status = CheckStatus::StorageInReadOnly;
  } else if (m_ReadWriteInfo == m_VersionInfo) {
    Status = CheckStatus::StorageInReadWrite;
  } else {
    Status = CheckStatus::NeedUpdate;
  }
  NeedRemove = m_ReadWriteInfo && Status != CheckStatus::StorageInReadWrite;
}

bool CheckInfo::CanBe(std::int64_t length) const
{
  return m_VersionInfo && m_VersionInfo->m_Length == length && m_VersionInfo != m_ReadOnlyInfo &&
         m_VersionInfo != m_ReadWriteInfo;
}

}  // namespace Kel
