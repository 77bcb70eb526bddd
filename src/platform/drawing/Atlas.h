#pragma once

#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/drawing/Image.h"

// Many pictures on one texture, found by name. Unknown names answer none, which draws nothing.
struct Atlas : Asset {
  std::vector<ImagePtr> images;  // in stored order

  ImagePtr Find(std::string_view name) const;
  void Add(ImagePtr image);

 private:
  std::unordered_map<std::string_view, ImagePtr> byName_;
};
using AtlasPtr = std::shared_ptr<Atlas>;
