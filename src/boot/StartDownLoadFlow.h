#pragma once

#include "boot/AFlower.h"

namespace Kel {

// Fetches the files that the check has listed, and notes the new version when all are there.
class StartDownLoadFlow : public AFlower {
 public:
  Routine DoFlow() override;

 private:
  void DownloadLength();
  Routine IsTipDownloadSize();  // asks before much goes over a mobile connection
  Routine StartDownLoad();
};

}  // namespace Kel
