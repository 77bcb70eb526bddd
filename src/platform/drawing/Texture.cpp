#include "platform/drawing/Texture.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <cstring>

#include "platform/drawing/Display.h"

namespace {

// A few bytes may claim to hold billions of pixels. Whoever unpacked them would run out of memory.
bool IsTooLarge(std::span<const std::byte> picture)
{
  constexpr size_t widthAt = 16, heightAt = 20;  // of a PNG, whose header comes first
  constexpr Uint32 largest = 8192;
  if (picture.size() < heightAt + 4 || std::memcmp(picture.data(), "\x89PNG", 4) != 0) return false;
  const auto number = [&](size_t at) {
    Uint32 bytes = 0;
    std::memcpy(&bytes, &picture[at], sizeof bytes);
    return SDL_SwapBE32(bytes);
  };
  return number(widthAt) > largest || number(heightAt) > largest;
}

}  // namespace

std::shared_ptr<Texture> Texture::FromBytes(std::span<const std::byte> bytes, std::string name)
{
  if (IsTooLarge(bytes)) return {};
  SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
  if (!file) return {};
  SDL_Surface* read = IMG_Load_RW(file, 1);
  if (!read) return {};
  SDL_Surface* surface = read;
  if (read->format->format != SDL_PIXELFORMAT_RGBA32) {
    surface = SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_RGBA32, 0);
    SDL_FreeSurface(read);
  }
  if (!surface) return {};
  const size_t rowLength = size_t(surface->w) * 4;
  std::vector<std::uint8_t> pixels;
  pixels.reserve(rowLength * surface->h);
  for (int y = 0; y < surface->h; y++) {
    const auto* row = static_cast<const std::uint8_t*>(surface->pixels) + size_t(y) * surface->pitch;
    pixels.insert(pixels.end(), row, row + rowLength);
  }
  auto texture = FromPixels(surface->w, surface->h, std::move(pixels));
  texture->name = std::move(name);
  SDL_FreeSurface(surface);
  return texture;
}

std::shared_ptr<Texture> Texture::FromPixels(int width, int height, std::vector<std::uint8_t> pixels)
{
  auto texture = std::make_shared<Texture>();
  texture->width = width;
  texture->height = height;
  texture->pixels_ = std::move(pixels);
  return texture;
}

bool Texture::SavePng(const std::string& file) const
{
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(pixels_.data()), width,
                                                            height, 32, width * 4, SDL_PIXELFORMAT_RGBA32);
  const bool isSaved = surface && IMG_SavePNG(surface, file.c_str()) == 0;
  SDL_FreeSurface(surface);
  return isSaved;
}

void Texture::Update(int x, int y, int w, int h, const std::uint8_t* pixels, int stride)
{
  for (int row = 0; row < h; row++) {
    std::memcpy(&pixels_[(size_t(y + row) * width + x) * 4], pixels + size_t(row) * stride, size_t(w) * 4);
  }
  if (changedTop_ >= changedBottom_) {
    changedTop_ = y;
    changedBottom_ = y + h;
  } else {
    changedTop_ = std::min(changedTop_, y);
    changedBottom_ = std::max(changedBottom_, y + h);
  }
}

Texture::~Texture()
{
  Display::Forget(*this);
}
