#pragma once

#include <string>

#include "boot/KelSingleInstance.h"

namespace Kel {

// Fetches assets for scripts, which find it through `LuaHelper`, and keeps them for the rest of the run. A
// template arrives as its object, ready to be cloned, any other asset as itself, and what there isn't as
// none.
class ResourceManager : public KelSingleInstance<ResourceManager> {
  REFLECTED
 public:
  using Callback = Delegate<void(const Value& asset)>;

  void LoadResource(const std::string& abName, const Callback& callBack);
  // One of several in an archive, also by a part of its name.
  void LoadResource(const std::string& packName, const std::string& abName, const Callback& callBack);
};

}  // namespace Kel
