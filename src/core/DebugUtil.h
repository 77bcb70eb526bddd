#pragma once

#include <string>

#include "platform/scene/Component.h"

// Reads, when the town's scene starts, whether things outside the view are made at once or as they come into
// it.
class DebugUtil : public Component {
  REFLECTED
 public:
  static inline bool IsLoadAll = false;
  static std::string GetLoadModeName() { return IsLoadAll ? "LoadAll" : "MoveLoad"; }

 protected:
  void Start() override;
};
