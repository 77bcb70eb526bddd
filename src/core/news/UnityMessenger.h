#pragma once

#include <string>

#include "platform/base/Enum.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

// When its object is touched, it calls a method of another object with a number. Layouts set it up.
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
