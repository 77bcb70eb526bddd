#pragma once

#include <string>
#include <vector>

#include "platform/base/Asset.h"
#include "platform/base/Enum.h"
#include "platform/base/Reflected.h"

namespace KelEngine {

// One property of a material as text: a texture's path, perhaps followed by its tiling and offset,
// "Art/Water.png.unity3d|2|2|0.5|0"; a colour "RGBA(1, 1, 1, 0.5)"; a number "0.5"; a vector "(0, 1, 0, 0)".
struct KSerializeMaterialProperty {
  REFLECTED_RECORD
  MEMBER_ENUM(ShaderType, Texture, Color, Range, Vector, RenderTexture)

  ShaderType Type = ShaderType::Texture;
  std::string PropName, PropValue;
};

// A material as it is stored in archives. The shader is loaded from `ShaderPath`; if that is empty, it is
// found by its name.
struct KSerializeMaterial : Asset {
  REFLECTED_RECORD
  std::string MaterialName, ShaderName, ShaderPath;
  std::vector<KSerializeMaterialProperty> Props;
};

}  // namespace KelEngine
