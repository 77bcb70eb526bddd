#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "platform/base/Asset.h"

struct SDL_Texture;

// A picture that can be drawn. Its pixels are decoded when it is made and handed to the display when it is
// first shown; a gray copy is made when something first needs one.
struct Texture : Asset {
  int width = 0, height = 0;
  std::string format = "RGBA32";
  bool isSmooth = true;

  // None when the bytes aren't a PNG, or one of more than 8192 pixels in a direction.
  static std::shared_ptr<Texture> FromBytes(std::span<const std::byte> bytes, std::string name = "");
  // Takes over the pixels: red, green, blue, alpha, rows from the top.
  static std::shared_ptr<Texture> FromPixels(int width, int height, std::vector<std::uint8_t> pixels);
  bool SavePng(const std::string& file) const;
  const std::vector<std::uint8_t>& pixels() const { return pixels_; }
  // Changes a part of it, as glyphs are added to a page.
  void Update(int x, int y, int width, int height, const std::uint8_t* pixels, int stride);

  ~Texture() override;

 private:
  friend class Display;
  std::vector<std::uint8_t> pixels_;
  SDL_Texture* shown_ = nullptr;  // its copy on the display
  SDL_Texture* shownGray_ = nullptr;
  int display_ = 0;                         // the one that has them
  int changedTop_ = 0, changedBottom_ = 0;  // rows that the copies don't have yet
};
using TexturePtr = std::shared_ptr<Texture>;
