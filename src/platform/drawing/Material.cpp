/*
 * Looks up built-in shaders and the names of material values in fixed lists, by exact match
 * including upper and lower case.
 */
#include "platform/drawing/Material.h"

#include <algorithm>
#include <array>

std::shared_ptr<Shader> Shader::Find(std::string_view name)
{
  // Made once, on the first call, so equal names give the same shared object.
  static const std::array<std::shared_ptr<Shader>, 3> known = {
      std::make_shared<Shader>("Unlit/Transparent Colored"), std::make_shared<Shader>("Diffuse"),
      std::make_shared<Shader>("Additive")};
  for (const auto& shader : known) {
    if (shader->name == name) return shader;
  }
  return {};
}

bool Material::Has(std::string_view value)
{
  constexpr std::string_view known[] = {"_Color", "_Sat", "_Val", "_Alpha", "_HueShift"};
  return std::find(std::begin(known), std::end(known), value) != std::end(known);
}
