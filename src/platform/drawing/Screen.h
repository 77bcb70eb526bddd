#pragma once

#include <string>

#include "platform/base/Vector.h"
#include "platform/drawing/Texture.h"

// The window, or a picture in memory when there is no display.
struct Screen {
  struct Options {
    int width = 1280, height = 720;
    bool fitsScreen = false;  // makes the window smaller on a small screen
    bool isHeadless = false;
    bool isSoftware = false;  // uses the plain renderer without a graphics driver
    std::string title;
  };
  static int width, height;  // size of the picture that is drawn, in pixels
  static float dpi;          // 0 when unknown

  // The height of the screen in units of windows. A layout of 1280 x 720 always fits.
  static float uiHeight();
  // The space at the left and right edges, in the same units, that must be free of important things. Long
  // phones have round corners and a camera there.
  static float uiMargin();
  static bool Contains(Vec2 point);  // on a desktop a drag can leave the window

  static bool Open(const Options& options);  // logs an error and returns false when nothing can be drawn
  static void Close();
  static void SetResolution(int width, int height);  // changes the picture, not the size of the window
  static void FollowWindow();                        // call it when the window has another size
  static void Clear(Color color);
  static void Show();           // shows what was drawn since the last call
  static TexturePtr Capture();  // draws the scene and returns the picture
  static bool isHeadless();
};
