#pragma once

#include <string>

#include "platform/scene/Component.h"

// Why something gray can't be used now. It takes no touches; who taps it all the same sees it shake, hears a
// dull sound and reads the reason:
//   GameObjectExtends::SetUsable(button, isEnough ? "" : "common_hint_missing");
// Without a reason, as while an answer is awaited, it only shakes.
class WhyNot : public Component {
  REFLECTED
 public:
  static void Set(const Ref<Object>& thing, const std::string& reason);  // words or a text's id
  static std::string Of(const Object& thing);                            // or of what it is a part of
  static void Answer(Object* thing);                                     // to a tap

 private:
  static void Shake(Object& thing);

  std::string reason;
};
