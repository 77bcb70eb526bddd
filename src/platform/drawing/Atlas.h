#pragma once

#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/drawing/Image.h"

// Many pictures in one texture, found by their names. An unknown name gives none, and nothing is drawn.
struct Atlas : Asset {
  std::vector<ImagePtr> images;  // in the order of the file

  ImagePtr Find(std::string_view name) const;
  void Add(ImagePtr image);

 private:
  std::unordered_map<std::string_view, ImagePtr> byName_;
};
using AtlasPtr = std::shared_ptr<Atlas>;
