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

// The only one who talks to the graphics library: a window or a picture in memory, and quads drawn on it.
class Display {
 public:
  // How the pixels of a batch get onto the screen.
  struct Style {
    Texture* texture = nullptr;
    bool isGray = false;
    bool addsLight = false;
    bool isClipped = false;
    Rect clip;  // pixels, from the upper left corner
    friend bool operator==(const Style&, const Style&) = default;
  };

  static bool Open(const Screen::Options& options);
  static void Close();
  static bool isOpen() { return renderer_ != nullptr; }
  static std::pair<int, int> pixelSize();      // of the window; on fine displays that is more than its size
  static void SetSize(int width, int height);  // of the picture, which is then fitted to the window
  static void Clear(Color color);
  // Vertices are pixels of the screen from the upper left corner, four a quad.
  static void Draw(const Style& style, std::span<const Vertex> vertices);
  static void Show();
  static TexturePtr Capture();
  static void Forget(Texture& texture);
  static SDL_Window* window() { return window_; }

 private:
  static SDL_Texture* CopyOf(Texture& texture, bool isGray);

  static inline SDL_Window* window_ = nullptr;
  static inline SDL_Surface* memory_ = nullptr;  // drawn on when there is no window
  static inline SDL_Renderer* renderer_ = nullptr;
  static inline bool needsSmallPieces_ = false;
  static inline void (*finish_)() = nullptr;     // waits until all is drawn
  static inline SDL_Texture* target_ = nullptr;  // of another size than the window
  static inline int number_ = 0;                 // another one each time that it opens
  static inline std::vector<int> indices_;
};
