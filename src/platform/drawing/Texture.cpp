/*
 * Unpacks PNG files into tightly packed RGBA bytes, saves them again and overwrites parts of them.
 * `FromBytes` first walks through the chunks of a file without unpacking anything, then lets
 * SDL_image decode it and passes the rows to `FromPixels`. `Update` changes the bytes in memory
 * and only notes which rows are new, for the copies on the display. The destructor tells the
 * display that the texture is going.
 */
#include "platform/drawing/Texture.h"

#include <SDL.h>
#include <SDL_image.h>
#include <png.h>

#include <algorithm>
#include <cstring>

#include "platform/drawing/Display.h"

namespace {

constexpr Uint32 largest = 8192;  // greatest width and height in pixels

// Checks whether a PNG file can be unpacked safely. The library trusts the file, but a small file may claim
// to have billions of pixels or a huge text.
bool IsSoundPng(std::span<const std::byte> file)
{
  constexpr size_t signature = 8, frame = 12;  // bytes around the data of a chunk: length, kind and checksum
  constexpr size_t bestPacked = 1032;          // the most bytes that can come from one packed byte
  constexpr int channels[] = {1, 0, 3, 1, 2, 0, 4};
  if (file.size() < signature || std::memcmp(file.data(), "\x89PNG\r\n\x1a\n", signature) != 0) return false;
  // PNG numbers have the highest byte first and may lie at odd addresses, so they are copied and
  // then swapped.
  const auto number = [&](size_t at) {
    Uint32 bytes = 0;
    std::memcpy(&bytes, &file[at], sizeof bytes);
    return SDL_SwapBE32(bytes);
  };
  size_t unpacked = 0, packed = 0;
  for (size_t at = signature; file.size() - at >= frame;) {
    const size_t length = number(at), data = at + 8;
    const auto isKind = [&](const char* kind) { return std::memcmp(&file[at + 4], kind, 4) == 0; };
    // The length is compared with what is left, as adding it to `at` could overflow. This also
    // keeps `at` within the file, so the subtraction in the loop never wraps.
    if (length > file.size() - at - frame) return false;
    if (at == signature) {
      if (!isKind("IHDR") || length != 13) return false;
      const size_t width = number(data), height = number(data + 4);
      const auto depth = static_cast<size_t>(file[data + 8]), color = static_cast<size_t>(file[data + 9]);
      if (width > largest || height > largest || depth > 16 || color >= std::size(channels)) return false;
      // At 100 x 50 pixels with depth 8 and 4 channels this is 50 * 400 = 20000 bytes. Then the
      // IDAT chunks need at least 20 bytes, as 19 * 1032 is only 19608.
      unpacked = height * (width * depth * channels[color] / 8);
    }
    if (isKind("IDAT")) packed += length;
    if (isKind("IEND")) return unpacked <= packed * bestPacked;
    at += frame + length;
  }
  return false;
}

}  // namespace

std::shared_ptr<Texture> Texture::FromBytes(std::span<const std::byte> bytes, std::string name)
{
  if (!IsSoundPng(bytes)) return {};
  SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
  if (!file) return {};
  SDL_Surface* read = IMG_LoadPNG_RW(file);
  SDL_RWclose(file);
  if (!read) return {};
  SDL_Surface* surface = read;
  // A conversion makes a second surface, so the first is freed even if that fails.
  if (read->format->format != SDL_PIXELFORMAT_RGBA32) {
    surface = SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_RGBA32, 0);
    SDL_FreeSurface(read);
  }
  if (!surface) return {};
  const size_t rowLength = size_t(surface->w) * 4;
  std::vector<std::uint8_t> pixels;
  pixels.reserve(rowLength * surface->h);
  for (int y = 0; y < surface->h; y++) {
    // `pitch` may be larger than the row itself, so the rows are copied one by one without the
    // padding.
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
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = static_cast<png_uint_32>(width);
  image.height = static_cast<png_uint_32>(height);
  image.format = PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;  // slightly larger files, but they are written three times as fast
  return png_image_write_to_file(&image, file.c_str(), 0, pixels_.data(), 0, nullptr) != 0;
}

// The part must lie within the picture. `stride` is the distance in bytes between rows of the
// source, which may be longer than `w` pixels.
void Texture::Update(int x, int y, int w, int h, const std::uint8_t* pixels, int stride)
{
  for (int row = 0; row < h; row++) {
    std::memcpy(&pixels_[(size_t(y + row) * width + x) * 4], pixels + size_t(row) * stride, size_t(w) * 4);
  }
  // Equal values mean that no rows are waiting. Merging with 0 and 0 would turn an update of rows
  // 100 to 119 into rows 0 to 119.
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
