#pragma once

#include <string>

#include "platform/scene/Object.h"

namespace KelEngine {

// Short functions that place objects and read texts and arguments.
struct KEngineExtensions {
  static void SetLocalPositionX(const Ref<Object>& t, float x) { t->localPosition.x = x; }
  static void SetLocalPositionY(const Ref<Object>& t, float y) { t->localPosition.y = y; }
  static void SetLocalPositionZ(const Ref<Object>& t, float z) { t->localPosition.z = z; }
  static void SetPositionZ(const Ref<Object>& t, float z);  // in the world
  static void SetLocalScale(const Ref<Object>& t, float scale) { t->localScale = {scale, scale, scale}; }

  // 0 for an empty text. Throws when the text is no number.
  static int ToInt32(const std::string& text);
  static float ToFloat(const std::string& text);

  // The argument at this place. An empty value when it is missing or of another type.
  template <class T>
  static T Get(const Args& openArgs, size_t offset)
  {
    return Arg<T>(openArgs, offset);
  }
};

}  // namespace KelEngine
