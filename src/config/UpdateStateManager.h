#pragma once

#include <string>

#include "platform/base/Enum.h"
#include "platform/base/Reflected.h"

namespace Kel {

ENUM(EnumUpdateState, UpdateEnd, InUpdate, FirstInstallation)

// How far the downloaded content is, as it is kept from run to run.
struct LocalVersionInfo {
  REFLECTED_RECORD
  std::string initResourceVersion;  // that came with the package
  bool initSmallPackage = false;
  std::string curResourceVersion;  // to which the download folder was last completed
  int curUpdateState = 0;
};

// Keeps that record; each change is written at once.
class UpdateStateManager {
 public:
  static std::string Path();
  static const LocalVersionInfo& Instance() { return Record(); }
  static void Save();
  static void Forget();  // the file and what was read of it

  static EnumUpdateState UpdateState() { return static_cast<EnumUpdateState>(Record().curUpdateState); }
  static void SetUpdateState(EnumUpdateState state);
  static void SetResourceVersion(const std::string& version);

  static bool CheckForceUpdate();  // the last update didn't come to its end
  static void InitVersionState();  // for a new package

  static std::string ShowResourceVersion();
  static std::string formatVersionInfo(const std::string& version);

 private:
  static LocalVersionInfo& Record();
  static inline std::string readFrom;  // the file whose record is held
};

}  // namespace Kel
