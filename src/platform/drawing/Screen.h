#pragma once

#include <string>

#include "platform/base/Vector.h"
#include "platform/drawing/Texture.h"

// The window, or a picture in memory where there is no display.
struct Screen {
  struct Options {
    int width = 1280, height = 720;
    bool isHeadless = false;
    bool isSoftware = false;  // the plain renderer, without any graphics driver
    std::string title;
  };
  static int width, height;  // of what is drawn on, in pixels
  static float dpi;          // 0: unknown

  // The height that the widgets' layout has on this screen: one of 1280 x 720 always fits.
  static float uiHeight();
  // How far from its left and right edge, in the same units, nothing that matters may stand: phones as long
  // as this have round corners and a camera there.
  static float uiMargin();

  static bool Open(const Options& options);  // false, with a line in the log, when there is no way to draw
  static void Close();
  static void SetResolution(int width, int height);  // of the picture, never of the desktop's window
  static void FollowWindow();  // after it changed its size; the picture keeps its share of the pixels
  static void Clear(Color color);
  static void Show();           // what was drawn since the last time
  static TexturePtr Capture();  // what the scene looks like now
  static bool isHeadless();
};
