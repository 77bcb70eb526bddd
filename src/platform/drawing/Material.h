#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "platform/base/Vector.h"
#include "platform/drawing/Texture.h"

// The name of one of the built-in ways to draw.
struct Shader : Asset {
  explicit Shader(std::string_view name) { this->name = name; }
  static std::shared_ptr<Shader> Find(std::string_view name);  // none for an unknown name
};

struct Material : Asset {
  struct Layer {
    TexturePtr texture;
    Vec2 tiling{1, 1}, offset;
  };

  std::shared_ptr<Shader> shader;
  std::map<std::string, Layer> textures;
  std::map<std::string, Vec4> values;  // _Color, _Sat, _Val, _Alpha, _HueShift

  static bool Has(std::string_view value);  // whether there is a value with this name
};
