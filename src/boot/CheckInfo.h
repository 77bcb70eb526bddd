#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "platform/base/Enum.h"

namespace Kel {

ENUM(CheckStatus, Unknown, NeedUpdate, StorageInReadOnly, StorageInReadWrite, Unavailable, Disuse)

// A file as a list tells it, or as it lies here.
struct LocalResourceVersionInfo {
  std::int64_t length = 0;
  std::string md5;
  friend bool operator==(const LocalResourceVersionInfo&, const LocalResourceVersionInfo&) = default;
};

// One file of the content: what it should be, what the package has of it, and what was downloaded.
struct CheckInfo {
  std::optional<LocalResourceVersionInfo> version, readOnly, readWrite;
  bool isGathered = false;  // the downloaded copy lies with the next release already

  CheckStatus Status = CheckStatus::Unknown;
  bool NeedRemove = false;  // the downloaded copy

  void RefreshStatus();
  bool CanBe(std::int64_t length) const;  // a downloaded file of that length is worth being read
};

}  // namespace Kel
