#pragma once

#include <functional>
#include <optional>
#include <string>

#include "boot/AFlower.h"
#include "boot/CheckInfo.h"
#include "platform/base/OrderedMap.h"

namespace Kel {

class WWWHelper;

// Decides by the version what to do. For an update it compares the server's list of files with the package
// and the downloaded files. It keeps files that the next release can use, and lists those that must be
// downloaded.
class CheckFileState : public AFlower {
 public:
  Routine DoFlow() override;

  using FileCallback = std::function<void(const std::string& name, LocalResourceVersionInfo file)>;
  static void ParseFileInfoList(const std::string& text, const FileCallback& callback);

 protected:
  virtual Routine ResourceCheck();
  Routine ReadLists();  // reads the lists of the package and of the server
  void AddDownLoadUnit(const std::string& name, const CheckInfo& info);

  OrderedMap<std::string, CheckInfo> m_CheckInfos;

 private:
  Routine ParseReadOnlyList();
  Routine ParseVersionInfoList();
  Routine ParseReadWriteList(std::string folder);
  Routine WaitFor(const WWWHelper& request);
  bool IsOfPackage(const std::string& list) const;
  void RefreshCheckInfoStatus();
  std::string ResourceUrl() const;
  void OpenVersionUpdateUrl();
  void ChangeError();

  std::string random;
  std::optional<std::string> packageList_;
};

}  // namespace Kel
