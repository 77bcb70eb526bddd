#pragma once

#include "platform/base/Clock.h"
#include "platform/device/Application.h"
#include "platform/drawing/Screen.h"
#include "tests/play/Game.h"

// A player looks at the town, in a window of the usual size and by the machine's clock.
inline void LookAt(Game& game)
{
  Game::Rest(5);
  game.exceptions = {""};  // its clock and that of the server part here
  Clock::UseSystem();
  Application::isSeen = true;
  Screen::SetResolution(1280, 720);
  Game::Rest(0.5);
}
