#include "platform/device/Window.h"

#include <SDL.h>

#include "platform/audio/Voice.h"
#include "platform/device/Preferences.h"
#include "platform/drawing/Display.h"
#include "platform/scene/Scene.h"

namespace {

const std::string maximizedKey = "window.isMaximized", fullScreenKey = "window.isFullScreen";
// What the player has chosen. SDL and some desktops forget it while the window is minimized.
bool isMaximized = false, isFull = false;
bool isRemembered = false;  // for the next start

bool Has(Uint32 flags)
{
  return SDL_GetWindowFlags(Display::window()) & flags;
}

// Some desktops give a window in full screen its normal size after it was minimized, and SDL doesn't notice
// this. So it leaves full screen first.
void Restore()
{
  SDL_SetWindowFullscreen(Display::window(), 0);
  if (isFull) {
    SDL_SetWindowFullscreen(Display::window(), SDL_WINDOW_FULLSCREEN_DESKTOP);
  } else if (isMaximized) {
    SDL_MaximizeWindow(Display::window());
  }
}

}  // namespace

void Window::SetIcon(const Texture& picture)
{
  std::vector<std::uint8_t> pixels = picture.pixels();
  SDL_Surface* const icon = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), picture.width, picture.height,
                                                               32, picture.width * 4, SDL_PIXELFORMAT_RGBA32);
  SDL_SetWindowIcon(Display::window(), icon);
  SDL_FreeSurface(icon);
}

bool Window::isMinimized()
{
  // If the window was maximized, SDL soon removes the first of these. With some desktops both are also set
  // while the player is on another workspace.
  return Has(SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN);
}

void Window::Remember()
{
  isRemembered = true;
  isMaximized = Preferences::GetInt(maximizedKey);
  isFull = Preferences::GetInt(fullScreenKey);
  Restore();
}

void Window::Follow()
{
  static bool isPaused = false;
  if (isPaused != isMinimized()) {
    isPaused = !isPaused;
    Scene::Pause(isPaused);
    Voice::Mute(isPaused);
    if (!isPaused) Restore();
  }
  if (isPaused) return;
  isFull = Has(SDL_WINDOW_FULLSCREEN);
  if (!isFull) isMaximized = Has(SDL_WINDOW_MAXIMIZED);
  if (!isRemembered) return;
  Preferences::SetInt(maximizedKey, isMaximized);
  Preferences::SetInt(fullScreenKey, isFull);
}

void Window::SwitchFullScreen()
{
  isFull = !isFull;
  // With Wayland, a window that is maximized before it has its title again would be too high. Some desktops
  // end the game for this.
  if (!isFull) SDL_RestoreWindow(Display::window());
  Restore();
}
