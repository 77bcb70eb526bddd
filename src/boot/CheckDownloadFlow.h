#pragma once

#include "boot/CheckFileState.h"

namespace Kel {

// The quick check of files. It trusts the package's list, compares only digests, and keeps files that aren't
// in any list.
class CheckDownloadFlow : public CheckFileState {
 protected:
  Routine ResourceCheck() override;

 private:
  std::string PresentMd5(const std::string& name, const CheckInfo& info) const;
};

}  // namespace Kel
