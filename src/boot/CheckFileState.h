#pragma once

#include <functional>

#include "boot/AFlower.h"
#include "boot/CheckInfo.h"
#include "platform/base/OrderedMap.h"

namespace Kel {

// Decides by the version found what there is to do. For an update it compares the server's list of files with
// what the package and the download folder have, lists what is to be fetched and deletes what is stale.
class CheckFileState : public AFlower {
 public:
  Routine DoFlow() override;

  using FileCallback = std::function<void(const std::string& name, CheckInfo::Stored file)>;
  static void ParseFileInfoList(const std::string& text, const FileCallback& callback);

 private:
  Routine ResourceCheck();
  Routine ParseReadOnlyList();
  Routine ParseVersionInfoList();
  void ParseReadWriteList();
  void RefreshCheckInfoStatus();
  std::string ResourceUrl() const;
  void OpenVersionUpdateUrl();
  void ChangeError();

  OrderedMap<std::string, CheckInfo> m_CheckInfos;
  std::string random;
};

}  // namespace Kel
