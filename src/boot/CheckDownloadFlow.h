#pragma once

#include "boot/CheckFileState.h"

namespace Kel {

// The quick check of files: it trusts the package's list, compares digests only, and keeps what no list
// names.
class CheckDownloadFlow : public CheckFileState {
 protected:
  Routine ResourceCheck() override;

 private:
  std::string PresentMd5(const std::string& name, const CheckInfo& info) const;
};

}  // namespace Kel
