#pragma once

// Not built yet: the bar over a thing that is held, with which it is moved, turned and taken back.

#include "platform/base/Enum.h"
#include "platform/scene/Component.h"

class ManipulateUI : public Component {
 public:
  MEMBER_ENUM(ManipulateType, PressTime, ToolBox, BuyItem, HideUI)
  void StopEntering(bool close) {}
};
