#include "platform/drawing/Display.h"

#include <SDL.h>

#include <algorithm>
#include <cstddef>
#include <cstdlib>
#include <string_view>

#include "platform/base/Log.h"
#include "platform/device/Device.h"

static_assert(sizeof(Vertex) == sizeof(SDL_Vertex) && offsetof(Vertex, r) == offsetof(SDL_Vertex, color) &&
              offsetof(Vertex, u) == offsetof(SDL_Vertex, tex_coord));

namespace {

std::vector<std::uint8_t> GrayPixels(const std::vector<std::uint8_t>& pixels, size_t begin, size_t end)
{
  std::vector<std::uint8_t> gray(pixels.begin() + static_cast<std::ptrdiff_t>(begin),
                                 pixels.begin() + static_cast<std::ptrdiff_t>(end));
  for (size_t i = 0; i < gray.size(); i += 4) {
    const int light = (gray[i] * 77 + gray[i + 1] * 150 + gray[i + 2] * 29) >> 8;
    gray[i] = gray[i + 1] = gray[i + 2] = static_cast<std::uint8_t>(light);
  }
  return gray;
}

bool IsSoftware(SDL_Renderer* renderer)
{
  SDL_RendererInfo info = {};
  return SDL_GetRendererInfo(renderer, &info) == 0 && (info.flags & SDL_RENDERER_SOFTWARE);
}

// SDL's software renderer calculates triangles with 32 bits. With a very large triangle it would read outside
// the texture. It would also draw two triangles as an upright rectangle, even if the picture is turned. It
// does this only if they share two corners. So each piece has its first corner twice, once for each triangle.
std::vector<Vertex> InSmallPieces(std::span<const Vertex> vertices)
{
  constexpr float largest = 256;
  std::vector<Vertex> pieces;
  pieces.reserve(vertices.size());
  for (size_t i = 0; i < vertices.size(); i += 4) {
    const Vertex* const corners = &vertices[i];
    const auto count = [&](int from, int to) {
      const float side = std::hypot(corners[to].x - corners[from].x, corners[to].y - corners[from].y);
      return std::clamp(static_cast<int>(std::ceil(side / largest)), 1, 64);
    };
    const int columns = count(1, 2), rows = count(0, 1);
    const auto point = [&](int column, int row) {
      return Between(corners, static_cast<float>(column) / static_cast<float>(columns),
                     static_cast<float>(row) / static_cast<float>(rows));
    };
    for (int row = 0; row < rows; row++) {
      for (int column = 0; column < columns; column++) {
        pieces.insert(pieces.end(), {point(column, row), point(column, row + 1), point(column + 1, row + 1),
                                     point(column + 1, row), point(column, row)});
      }
    }
  }
  return pieces;
}

// Makes a window's size no larger than the screen. False if there is no room left for the window's title and
// the desktop's panels.
bool FitOnScreen(int& width, int& height)
{
  constexpr int rest = 100;
  SDL_Rect screen{};
  if (SDL_GetDisplayBounds(0, &screen) != 0) return true;
  width = std::min(width, screen.w);
  height = std::min(height, screen.h);
  return width + rest <= screen.w && height + rest <= screen.h;
}

// The name of the graphics driver, or the name of the renderer if there is no driver.
void TellDevice(SDL_Renderer* renderer)
{
  constexpr unsigned vendorName = 0x1F00, rendererName = 0x1F01, versionName = 0x1F02;
  SDL_RendererInfo info = {};
  if (!renderer || SDL_GetRendererInfo(renderer, &info) != 0) return;
  Device::gpuName = Device::gpuVersion = info.name;
  using Tell = const unsigned char* (*)(unsigned);
  const auto tell =
      SDL_GL_GetCurrentContext() ? reinterpret_cast<Tell>(SDL_GL_GetProcAddress("glGetString")) : nullptr;
  if (!tell) return;
  for (const auto& [name, text] : {std::pair(vendorName, &Device::gpuVendor),
                                   {rendererName, &Device::gpuName},
                                   {versionName, &Device::gpuVersion}}) {
    if (const auto* told = tell(name)) *text = reinterpret_cast<const char*>(told);
  }
}

}  // namespace

bool Display::Open(const Screen::Options& options)
{
  number_++;
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
  SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");   // else `Input::composed` comes in pieces
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");    // else the first tap after another window is lost
  SDL_SetHint(SDL_HINT_APP_NAME, options.title.c_str());  // else the desktop tells "My SDL application"
  SDL_setenv("SDL_VIDEO_X11_WMCLASS", options.title.c_str(), false);  // else lists of windows tell "verdania"
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");      // else some desktops lose their effects
  if (options.isHeadless && !options.isSoftware) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  if (options.isSoftware) SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
  // Without a window nobody reads SDL's events, so Ctrl-C must not become one.
  if (options.isHeadless || options.isSoftware) SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
    Log::Write(Log::Level::Error, std::string("no display: ") + SDL_GetError());
    return false;
  }
  SDL_StopTextInput();  // until a text field is selected, no input method takes the keys
  for (const auto dropped : {SDL_DROPFILE, SDL_DROPTEXT}) SDL_EventState(dropped, SDL_IGNORE);
  // Without a display the library would draw into nothing, so report an error.
  if (!options.isHeadless && !options.isSoftware &&
      SDL_GetCurrentVideoDriver() == std::string_view("offscreen")) {
    Log::Write(Log::Level::Error,
               "The display can't be reached. With --pictures FOLDER the game needs none.");
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return false;
  }
  if (!options.isSoftware) {
    const Uint32 flags = options.isHeadless ? 0 : SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    int width = options.width, height = options.height;
    const bool isTight = options.fitsScreen && !FitOnScreen(width, height);
    window_ = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width,
                               height, flags);
    if (window_)
      renderer_ = SDL_CreateRenderer(window_, -1, options.isHeadless ? 0 : SDL_RENDERER_PRESENTVSYNC);
    // If `SDL_CreateWindow` did this, some desktops with Wayland would end the game.
    if (window_ && isTight) SDL_MaximizeWindow(window_);
  }
  if (!renderer_) {
    memory_ = SDL_CreateRGBSurfaceWithFormat(0, options.width, options.height, 32, SDL_PIXELFORMAT_ARGB8888);
    renderer_ = SDL_CreateSoftwareRenderer(memory_);
  }
  TellDevice(renderer_);
  if (!renderer_) Log::Write(Log::Level::Error, std::string("nothing to draw on: ") + SDL_GetError());
  needsSmallPieces_ = IsSoftware(renderer_);
  indices_.clear();
  // Without a screen nothing limits the frame rate, and the driver would collect more and more work. So wait
  // for it after each frame.
  const bool isAhead = options.isHeadless && renderer_ && SDL_GL_GetCurrentContext();
  finish_ = isAhead ? reinterpret_cast<void (*)()>(SDL_GL_GetProcAddress("glFinish")) : nullptr;
  return renderer_ != nullptr;
}

void Display::Close()
{
  if (renderer_) SDL_DestroyRenderer(renderer_);  // this also destroys all textures
  if (window_) SDL_DestroyWindow(window_);
  if (memory_) SDL_FreeSurface(memory_);
  renderer_ = nullptr;
  window_ = nullptr;
  memory_ = nullptr;
  target_ = nullptr;
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

std::pair<int, int> Display::pixelSize()
{
  // Without this the size of the target would be returned.
  SDL_SetRenderTarget(renderer_, nullptr);
  int width = 0, height = 0;
  SDL_GetRendererOutputSize(renderer_, &width, &height);
  SDL_SetRenderTarget(renderer_, target_);
  return {width, height};
}

void Display::SetSize(int width, int height)
{
  SDL_SetRenderTarget(renderer_, nullptr);
  if (target_) SDL_DestroyTexture(target_);
  target_ = nullptr;
  if (pixelSize() != std::pair(width, height)) {
    target_ = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, width, height);
  }
  SDL_SetRenderTarget(renderer_, target_);
}

void Display::Clear(Color color)
{
  const auto byte = [](float value) {
    return static_cast<Uint8>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f);
  };
  SDL_RenderSetClipRect(renderer_, nullptr);
  SDL_SetRenderDrawColor(renderer_, byte(color.r), byte(color.g), byte(color.b), 255);
  SDL_RenderClear(renderer_);
}

void Display::Draw(const Style& style, std::span<const Vertex> whole)
{
  const auto pieces = needsSmallPieces_ ? InSmallPieces(whole) : std::vector<Vertex>();
  const std::span<const Vertex> vertices = needsSmallPieces_ ? pieces : whole;
  const int corners = needsSmallPieces_ ? 5 : 4, last = needsSmallPieces_ ? 4 : 0;
  const size_t quads = vertices.size() / static_cast<size_t>(corners);
  for (size_t i = indices_.size() / 6; i < quads; i++) {
    for (const int corner : {0, 1, 2, 2, 3, last}) indices_.push_back(static_cast<int>(i) * corners + corner);
  }
  SDL_Texture* texture = style.texture ? CopyOf(*style.texture, style.isGray) : nullptr;
  const SDL_BlendMode blend = style.addsLight ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND;
  if (texture) {
    SDL_SetTextureBlendMode(texture, blend);
  } else {
    SDL_SetRenderDrawBlendMode(renderer_, blend);
  }
  const SDL_Rect clip{
      static_cast<int>(std::lround(style.clip.x)), static_cast<int>(std::lround(style.clip.y)),
      static_cast<int>(std::lround(style.clip.width)), static_cast<int>(std::lround(style.clip.height))};
  SDL_RenderSetClipRect(renderer_, style.isClipped ? &clip : nullptr);
  SDL_RenderGeometry(renderer_, texture, reinterpret_cast<const SDL_Vertex*>(vertices.data()),
                     static_cast<int>(vertices.size()), indices_.data(), static_cast<int>(quads * 6));
}

void Display::Show()
{
  if (target_) {
    SDL_SetRenderTarget(renderer_, nullptr);
    SDL_RenderSetClipRect(renderer_, nullptr);
    SDL_RenderCopy(renderer_, target_, nullptr, nullptr);
  }
  SDL_RenderPresent(renderer_);
  if (finish_) finish_();
  if (target_) SDL_SetRenderTarget(renderer_, target_);
}

TexturePtr Display::Capture()
{
  std::vector<std::uint8_t> pixels(size_t(Screen::width) * Screen::height * 4);
  SDL_RenderSetClipRect(renderer_, nullptr);
  if (SDL_RenderReadPixels(renderer_, nullptr, SDL_PIXELFORMAT_RGBA32, pixels.data(), Screen::width * 4) !=
      0) {
    Log::Write(Log::Level::Error, std::string("the screen can't be read: ") + SDL_GetError());
    return {};
  }
  return Texture::FromPixels(Screen::width, Screen::height, std::move(pixels));
}

void Display::Forget(Texture& texture)
{
  if (!renderer_ || texture.display_ != number_) return;
  if (texture.shown_) SDL_DestroyTexture(texture.shown_);
  if (texture.shownGray_) SDL_DestroyTexture(texture.shownGray_);
}

SDL_Texture* Display::CopyOf(Texture& texture, bool isGray)
{
  if (texture.display_ != number_) {
    texture.display_ = number_;
    texture.shown_ = texture.shownGray_ = nullptr;
  }
  const int width = texture.width;
  const auto make = [&] {
    SDL_Texture* made =
        SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, texture.height);
    if (!made) Log::Write(Log::Level::Error, texture.name + ": can't be shown: " + SDL_GetError());
    if (made && !texture.isSmooth) SDL_SetTextureScaleMode(made, SDL_ScaleModeNearest);
    return made;
  };
  const auto put = [&](SDL_Texture* copy, bool gray, int top, int bottom) {
    if (!copy || top >= bottom) return;
    const SDL_Rect rows{0, top, width, bottom - top};
    const size_t begin = size_t(top) * width * 4, end = size_t(bottom) * width * 4;
    const auto pixels = gray ? GrayPixels(texture.pixels_, begin, end) : std::vector<std::uint8_t>();
    SDL_UpdateTexture(copy, &rows, gray ? pixels.data() : &texture.pixels_[begin], width * 4);
  };
  put(texture.shown_, false, texture.changedTop_, texture.changedBottom_);
  put(texture.shownGray_, true, texture.changedTop_, texture.changedBottom_);
  texture.changedTop_ = texture.changedBottom_ = 0;
  SDL_Texture*& copy = isGray ? texture.shownGray_ : texture.shown_;
  if (!copy) {
    copy = make();
    put(copy, isGray, 0, texture.height);
  }
  return copy;
}
