#pragma once

#include "platform/scene/Object.h"

namespace UI::Util {

// Only for scripts.
struct GameObjectX {
  // The copy gets the same parent.
  static Ref<Object> Clone(const Object& obj) { return obj.Clone(obj.parent()); }
  static std::string GetPath(const Object& obj) { return obj.path(); }
};

}  // namespace UI::Util
