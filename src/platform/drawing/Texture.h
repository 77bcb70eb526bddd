#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "platform/base/Asset.h"

struct SDL_Texture;

// A picture that can be drawn. Its pixels are decoded at once. They are passed to the display when it is
// first shown. A gray copy is made when it is first needed.
struct Texture : Asset {
  int width = 0, height = 0;
  std::string format = "RGBA32";
  bool isSmooth = true;

  // None when the bytes aren't a PNG, or when it is wider or higher than 8192 pixels.
  static std::shared_ptr<Texture> FromBytes(std::span<const std::byte> bytes, std::string name = "");
  // Uses these pixels: red, green, blue and alpha, with the top row first.
  static std::shared_ptr<Texture> FromPixels(int width, int height, std::vector<std::uint8_t> pixels);
  bool SavePng(const std::string& file) const;
  const std::vector<std::uint8_t>& pixels() const { return pixels_; }
  // Changes a part of the picture, for example to add letters to a font page.
  void Update(int x, int y, int width, int height, const std::uint8_t* pixels, int stride);

  ~Texture() override;

 private:
  friend class Display;
  std::vector<std::uint8_t> pixels_;
  SDL_Texture* shown_ = nullptr;  // its copy on the display
  SDL_Texture* shownGray_ = nullptr;
  int display_ = 0;                         // number of the display with this copy
  int changedTop_ = 0, changedBottom_ = 0;  // changed rows that the copies don't have yet
};
using TexturePtr = std::shared_ptr<Texture>;
