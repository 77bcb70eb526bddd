#pragma once

#include <memory>
#include <string>

// Base of everything that comes from archives: textures, atlases, sounds, texts, fonts, layouts and data.
struct Asset {
  std::string name;
  virtual ~Asset() = default;
};
using AssetPtr = std::shared_ptr<Asset>;
