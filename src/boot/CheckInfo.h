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
  bool isGathered = false;  // the downloaded copy lies with the next release already

  CheckStatus Status = CheckStatus::Unknown;
  bool NeedRemove = false;  // the downloaded copy

  void RefreshStatus();
  bool CanBe(std::int64_t length) const;  // a downloaded file of that length is worth being read
};

}  // namespace Kel
