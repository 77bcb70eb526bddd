#pragma once

#include <string>

#include "platform/base/Delegate.h"

struct GameLoginAck;

// What all ways to log in have in common.
struct LoginSteps {
  static void Prepare();                        // when the panel opens: removes the town of the last player
  static void Accept(const GameLoginAck& ack);  // from now on, requests are sent for this player
  // `ended` is always called first. `back` is called when the town can't be entered.
  static void EnterTown(const Delegate<void()>& ended, const Delegate<void()>& entered = {},
                        const Delegate<void()>& back = &OpenPanel);
  // The server writes letters and names in this language. `told` isn't called if it knows the language
  // already.
  static void TellLanguage(const Delegate<void()>& told = {});
  // With a button for help. `back` is called by the other buttons.
  static void ShowFailure(int code, const std::string& message, const Delegate<void()>& back);
  static void OpenPanel();
};
