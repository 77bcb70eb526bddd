#pragma once

#include <string>

#include "platform/scene/Object.h"

// The platform without a display, with the game's fonts and pictures, and with the empty root of all windows.
class Stage {
 public:
  // `package` is searched before the game's own package.
  explicit Stage(const std::string& package = "");
  ~Stage();
  Stage(const Stage&) = delete;

  Ref<Object> root;
};
