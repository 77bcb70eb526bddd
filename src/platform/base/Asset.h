#pragma once

#include <memory>
#include <string>

// Base of all that an archive holds: textures, atlases, sounds, texts, fonts, layouts, data.
struct Asset {
  std::string name;
  virtual ~Asset() = default;
};
using AssetPtr = std::shared_ptr<Asset>;
