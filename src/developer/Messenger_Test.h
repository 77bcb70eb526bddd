#pragma once

#include "platform/base/Value.h"
#include "platform/scene/Component.h"

// Tries `Messenger`: when the pointer comes over its object, it sends an event with three arguments, first
// with a listener and then without. Only for scripts.
class Messenger_Test : public Component {
  REFLECTED
 public:
  int heard = 0;  // how often its own event reached it

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnHover(Object* over, bool isOver);
  void Hear(const std::string& eventType, const Args& param) { heard++; }
};
