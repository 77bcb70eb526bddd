#pragma once

#include "platform/drawing/Texture.h"

// The game's window on the desktop. Without a window these do nothing.
struct Window {
  static void SetIcon(const Texture& picture);  // for its title, and for lists of windows
  // Opens it maximized or in full screen if the player has left it so. From then on it remembers changes.
  static void Remember();
  static void Follow();  // called after each frame; pauses the game while the window is minimized
  static bool isMinimized();
  static void SwitchFullScreen();  // and back
};
