#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "platform/base/Enum.h"

namespace Kel {

ENUM(CheckStatus, Unknown, NeedUpdate, StorageInReadOnly, StorageInReadWrite, Unavailable, Disuse)

// Length and digest of a file, from a list or from the file itself.
struct LocalResourceVersionInfo {
  std::int64_t m_Length = 0;
  std::string m_HashCode;
  friend bool operator==(const LocalResourceVersionInfo&, const LocalResourceVersionInfo&) = default;
};

// One file of the content. `m_VersionInfo` is what it should be, `m_ReadOnlyInfo` is in the package, and
// `m_ReadWriteInfo` was downloaded.
struct CheckInfo {
  std::optional<LocalResourceVersionInfo> m_VersionInfo, m_ReadOnlyInfo, m_ReadWriteInfo;
  bool isGathered = false;  // the downloaded copy is already in the folder of the next release

  CheckStatus Status = CheckStatus::Unknown;
  bool NeedRemove = false;  // the downloaded copy must be deleted

  void RefreshStatus();
  // Whether a downloaded file of this length may be right, so that reading it makes sense.
  bool CanBe(std::int64_t length) const;
};

}  // namespace Kel
