#pragma once

#include "platform/scene/Component.h"

// The root of the main scene. It runs the start-up and then the framework that opens the login.
class GameMain : public Component {
  REFLECTED
 protected:
  void Awake() override;
  void Start() override;
  void OnPause(bool paused) override;

 private:
  void Finish();
  static void ReloadSettings();
};
