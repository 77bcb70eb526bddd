#pragma once

#include <string>

#include "platform/scene/Component.h"

namespace KelEngine {

// Runs the routines of all loaders, collects what nobody holds, and knows where resources lie: the copies
// that were downloaded before those in the package.
class KResourceModule : public Component {
  REFLECTED
 public:
  static constexpr const char* BundlesFolder = "BundleResources/";

  static KResourceModule* Instance();
  Routine Init();

  static bool Exists(const std::string& url);  // without regard to case
  static bool ExistDocument(const std::string& url);
  static bool ExistStreaming(const std::string& url);
  static std::string GetResourceFullPath(const std::string& url);

 protected:
  void Update() override;
};

}  // namespace KelEngine
