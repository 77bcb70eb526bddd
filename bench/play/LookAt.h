#pragma once

#include "platform/base/Clock.h"
#include "platform/device/Application.h"
#include "platform/drawing/Screen.h"
#include "tests/play/game/Game.h"

// Shows the town in a window of the usual size, and uses the machine's own clock.
inline void LookAt(Game& game)
{
  Game::Rest(5);
  game.exceptions = {""};  // from here on the clocks of game and server differ, and so may their data
  Clock::UseSystem();
  Application::isSeen = true;
  Screen::SetResolution(1280, 720);
  Game::Rest(0.5);
}
