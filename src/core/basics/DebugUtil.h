#pragma once

#include <string>

#include "platform/scene/Component.h"

// Decides, when the scene of the town starts, whether things outside the view are created at once or only
// when they come into view.
class DebugUtil : public Component {
  REFLECTED
 public:
  static inline bool IsLoadAll = false;
  static std::string GetLoadModeName() { return IsLoadAll ? "LoadAll" : "MoveLoad"; }

 protected:
  void Start() override;
};
