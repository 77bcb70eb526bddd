#pragma once

#include <string>

#include "platform/base/Ini.h"

namespace KelEngine {

// Settings of the engine, in sections. Values of the package replace those that are built in.
class EngineConfigs {
 public:
  static const char* const DefaultEngineConfigs;

  explicit EngineConfigs(const std::string& text);
  // For a missing value it reports an error, or returns "".
  std::string GetConfig(const std::string& section, const std::string& key, bool throwError) const;

  // The settings of this program, read at the first call, or again with `forceReload`.
  static const EngineConfigs& Preload(bool forceReload = false);

 private:
  Ini ini_;
};

}  // namespace KelEngine
