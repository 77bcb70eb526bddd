#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "platform/base/Vector.h"
#include "platform/drawing/Texture.h"

// Only a name: it picks one of the few ways to put pixels on the screen.
struct Shader : Asset {
  explicit Shader(std::string_view name) { this->name = name; }
  static std::shared_ptr<Shader> Find(std::string_view name);  // none for a name that nobody knows
};

struct Material : Asset {
  struct Layer {
    TexturePtr texture;
    Vec2 tiling{1, 1}, offset;
  };

  std::shared_ptr<Shader> shader;
  std::map<std::string, Layer> textures;
  std::map<std::string, Vec4> values;  // _Color, _Sat, _Val, _Alpha, _HueShift

  static bool Has(std::string_view value);  // whether a value of that name means anything
};
