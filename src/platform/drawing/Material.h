#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "platform/base/Vector.h"
#include "platform/drawing/Texture.h"

// Only a name: it picks one of the few ways to put pixels on the screen.
struct Shader {
  std::string name;
  static std::shared_ptr<Shader> Find(std::string_view name);  // none for a name that nobody knows
};

struct Material : Asset {
  std::shared_ptr<Shader> shader;
  TexturePtr texture;
  std::map<std::string, Vec4> values;  // _Sat, _Val, _Alpha, _HueShift
};
