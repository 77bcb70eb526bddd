#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "platform/base/Enum.h"

namespace Kel {

ENUM(CheckStatus, Unknown, NeedUpdate, StorageInReadOnly, StorageInReadWrite, Unavailable, Disuse)

// One file of the content: what it should be, and what the package and the download folder have of it.
struct CheckInfo {
  struct Stored {
    std::int64_t length = 0;
    std::string md5;
    friend bool operator==(const Stored&, const Stored&) = default;
  };
  std::optional<Stored> version, readOnly, readWrite;

  CheckStatus Status = CheckStatus::Unknown;
  bool NeedRemove = false;  // the copy in the download folder

  void RefreshStatus();
};

}  // namespace Kel
