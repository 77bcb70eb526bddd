#pragma once

#include <string>
#include <vector>

#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

namespace KelFramework {

// Gives scripts parts of a window by name.
class UILuaOutlet : public Component {
  REFLECTED
 public:
  struct OutletInfo {
    REFLECTED_RECORD
    std::string Name, ComponentType;
    Ref<::Object> Object;
  };
  std::vector<OutletInfo> OutletInfos;
};

}  // namespace KelFramework
