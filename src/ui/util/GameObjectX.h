/*
 * Helpers that copy a scene object under the same parent and tell its path.
 */
#pragma once

#include "platform/scene/Object.h"

namespace UI::Util {

struct GameObjectX {
  static Ref<Object> Clone(const Object& obj) { return obj.Clone(obj.parent()); }  // beside it
  static std::string GetPath(const Object& obj) { return obj.path(); }
};

}  // namespace UI::Util
