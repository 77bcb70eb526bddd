#pragma once

#include "boot/AFlower.h"

namespace Kel {

// Downloads the files that the check has listed, and saves the new version when all are there.
class StartDownLoadFlow : public AFlower {
 public:
  Routine DoFlow() override;

 private:
  void DownloadLength();
  Routine IsTipDownloadSize();  // asks the player before a large download over a mobile connection
  Routine StartDownLoad();
  void WebRequestSuccess();
  void UpdateWebRequestProgress(std::int64_t size);
  void WebRequestFailure(WebReconnection* webReconnection);
  void SaveResourceVersion();

  bool isDownloadSuccess = false;
};

}  // namespace Kel
