/*
 * Keeps the size of the picture and passes the drawing on to Display while that is open. Open and
 * FollowWindow both set the size through SetResolution, which stores in `share` how much of the
 * window's width the picture has. A later FollowWindow uses it to keep a reduced resolution in
 * proportion.
 */
#include "platform/drawing/Screen.h"

#include <SDL.h>

#include <algorithm>

#include "platform/drawing/Display.h"
#include "platform/drawing/Painter.h"

int Screen::width = 1280;
int Screen::height = 720;
float Screen::dpi = 0;

namespace {

bool isInMemory = false;
float share = 1;  // size of the picture as a part of the window's pixels, in each direction

}  // namespace

float Screen::uiHeight()
{
  // 1024 x 768 gives 960, while 2400 x 1080 gives 576, which is raised to 720.
  return std::max(720.0f, 1280.0f * static_cast<float>(height) / static_cast<float>(std::max(width, 1)));
}

bool Screen::Contains(Vec2 point)
{
  return point.x >= 0 && point.y >= 0 && point.x <= static_cast<float>(width) &&
         point.y <= static_cast<float>(height);
}

float Screen::uiMargin()
{
  constexpr float longest = 1.9f;  // greatest ratio of width and height for phones without round corners
  return static_cast<float>(width) > longest * static_cast<float>(height) ? 48.0f : 0.0f;
}

bool Screen::Open(const Options& options)
{
  if (!Display::Open(options)) return false;
  // Must come before FollowWindow, which would otherwise scale the new window by an earlier share.
  share = 1;
  FollowWindow();
  isInMemory = options.isHeadless || options.isSoftware;
  if (isInMemory || SDL_GetDisplayDPI(0, &dpi, nullptr, nullptr) != 0) dpi = 0;
  return true;
}

void Screen::Close()
{
  Display::Close();
}

void Screen::SetResolution(int newWidth, int newHeight)
{
  width = newWidth;
  height = newHeight;
  if (!Display::isOpen()) return;
  Display::SetSize(width, height);
  // A width of 960 in a window of 1920 gives 0.5. If the window then changes to 1600, the picture
  // gets 800.
  share = static_cast<float>(width) / static_cast<float>(Display::pixelSize().first);
}

void Screen::FollowWindow()
{
  const auto [windowWidth, windowHeight] = Display::pixelSize();
  SetResolution(static_cast<int>(static_cast<float>(windowWidth) * share),
                static_cast<int>(static_cast<float>(windowHeight) * share));
}

void Screen::Clear(Color color)
{
  if (!Display::isOpen()) return;
  Display::Clear(color);
  Display::Show();
}

void Screen::Show()
{
  if (Display::isOpen()) Display::Show();
}

// Showing a picture removes its pixels, so draw it again.
TexturePtr Screen::Capture()
{
  Painter::DrawFrame();
  return Display::isOpen() ? Display::Capture() : TexturePtr();
}

bool Screen::isHeadless()
{
  // Also true for the software renderer, not just for `Options::isHeadless`.
  return isInMemory;
}
