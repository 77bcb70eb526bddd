#pragma once

#include <string>

#include "platform/scene/Component.h"

class Object;

// Explains something that is no button: a tap shows this text. The object needs a collider.
class TellOnTap : public Component {
  REFLECTED
 public:
  std::string text;  // a text id

 protected:
  void Awake() override;

 private:
  void Tap(Object*);
};
