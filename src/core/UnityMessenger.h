#pragma once

#include <string>

#include "platform/base/Enum.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

// Turns one touch event of its object into a message with a number to another object. Set up in layouts.
class UnityMessenger : public Component {
  REFLECTED
 public:
  MEMBER_ENUM(SendEventType, None = -1, Submit, Click, DoubleClick, DragStart, DragOver, DragOut, DragEnd)

  Ref<Object> Target;
  std::string MethodName;
  int intValue = 0;
  SendEventType EType = SendEventType::Click;

  void SendMessage();

 protected:
  void Start() override;
};
