#pragma once

#include <string>

#include "platform/base/Ini.h"

namespace KelEngine {

// Settings of the engine in sections: those built in, and over them those of the package.
class EngineConfigs {
 public:
  static const char* const DefaultEngineConfigs;

  explicit EngineConfigs(const std::string& text);
  // A missing one is an error, or reads "".
  std::string GetConfig(const std::string& section, const std::string& key, bool throwError) const;

  // The program's own, read once or anew.
  static const EngineConfigs& Preload(bool forceReload = false);

 private:
  Ini ini_;
};

}  // namespace KelEngine
