#pragma once

#include <span>
#include <string>
#include <vector>

#include "platform/base/Vector.h"
#include "platform/drawing/Quads.h"
#include "platform/drawing/Screen.h"
#include "platform/drawing/Texture.h"

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Window;

// The only class that uses the graphics library. It has a window or a picture in memory, and draws quads on
// it.
class Display {
 public:
  // How the pixels of a batch are drawn.
  struct Style {
    Texture* texture = nullptr;
    bool isGray = false;
    bool addsLight = false;
    bool isClipped = false;
    Rect clip;  // in pixels from the upper left corner
    friend bool operator==(const Style&, const Style&) = default;
  };

  static bool Open(const Screen::Options& options);
  static void Close();
  static bool isOpen() { return renderer_ != nullptr; }
  // Of the window; on some displays this is more than the window's size.
  static std::pair<int, int> pixelSize();
  static void SetSize(int width, int height);  // size of the picture, which is scaled to the window
  static void Clear(Color color);
  // The vertices are pixels of the screen from the upper left corner, four for each quad.
  static void Draw(const Style& style, std::span<const Vertex> vertices);
  static void Show();
  static TexturePtr Capture();
  static void Forget(Texture& texture);
  static SDL_Window* window() { return window_; }

 private:
  static SDL_Texture* CopyOf(Texture& texture, bool isGray);

  static inline SDL_Window* window_ = nullptr;
  static inline SDL_Surface* memory_ = nullptr;  // used when there is no window
  static inline SDL_Renderer* renderer_ = nullptr;
  static inline bool needsSmallPieces_ = false;
  static inline void (*finish_)() = nullptr;     // waits until everything is drawn
  static inline SDL_Texture* target_ = nullptr;  // used when the picture has another size than the window
  static inline int number_ = 0;                 // a new number each time the display is opened
  static inline std::vector<int> indices_;
};
