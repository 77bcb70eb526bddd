#pragma once

#include <string>

#include "platform/base/Delegate.h"

struct GameLoginAck;

// What the ways to log in have in common.
struct LoginSteps {
  static void Prepare();                        // as the panel opens: nobody's town is left on the map
  static void Accept(const GameLoginAck& ack);  // from now on requests are this player's
  // `ended` runs first, whichever way it goes. A town that can't be entered leads back to the panel.
  static void EnterTown(const Delegate<void()>& ended, const Delegate<void()>& entered = {});
  // With a way to the help. `back` is what the other buttons do.
  static void ShowFailure(int code, const std::string& message, const Delegate<void()>& back);
  static void OpenPanel();
};
