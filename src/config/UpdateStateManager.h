#pragma once

#include <string>

#include "platform/base/Enum.h"
#include "platform/base/Reflected.h"

namespace Kel {

ENUM(EnumUpdateState, UpdateEnd, InUpdate, FirstInstallation)

// Which version of the content was downloaded, and whether the download was completed. It is kept for the
// next start.
struct LocalVersionInfo {
  REFLECTED_RECORD
  std::string initResourceVersion;  // the version that came with the package
  bool initSmallPackage = false;
  std::string curResourceVersion;  // the version of the last complete download
  int curUpdateState = 0;
};

// Reads and writes that record. Each change is written at once.
class UpdateStateManager {
 public:
  static std::string Path();
  static const LocalVersionInfo& Instance() { return Record(); }
  static void Save();
  static void Forget();  // the held record, so that the file is read again

  static EnumUpdateState UpdateState() { return static_cast<EnumUpdateState>(Record().curUpdateState); }
  static void SetUpdateState(EnumUpdateState state);
  static void SetResourceVersion(const std::string& version);

  static bool CheckForceUpdate();  // whether the last update was interrupted
  static void InitVersionState();  // begins a new record when a new package is installed

  static std::string ShowResourceVersion();
  static std::string formatVersionInfo(const std::string& version);

 private:
  static LocalVersionInfo& Record();
  static inline std::string readFrom_;  // the file that the held record was read from
};

}  // namespace Kel
