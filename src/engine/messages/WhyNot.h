#pragma once

#include <string>

#include "platform/scene/Component.h"

// Holds the reason why a gray widget can't be used now. When the player taps the widget, it shakes, a dull
// sound plays, and the reason is shown:
//   GameObjectExtends::SetUsable(button, isEnough ? "" : "common_hint_missing");
// Without a reason it only shakes, for example while the game waits for an answer.
class WhyNot : public Component {
  REFLECTED
 public:
  static void Set(const Ref<Object>& thing, const std::string& reason);  // a text or its id
  // Its reason, or that of an object above it.
  static std::string Of(const Object& thing);
  static void Answer(Object* thing);  // reacts to a tap

 private:
  static void Shake(Object& thing);

  std::string reason;
};
