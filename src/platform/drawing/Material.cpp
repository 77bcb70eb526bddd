#include "platform/drawing/Material.h"

#include <array>

std::shared_ptr<Shader> Shader::Find(std::string_view name)
{
  static const std::array<std::shared_ptr<Shader>, 3> known = {
      std::make_shared<Shader>(Shader{"Unlit/Transparent Colored"}),
      std::make_shared<Shader>(Shader{"Diffuse"}), std::make_shared<Shader>(Shader{"Additive"})};
  for (const auto& shader : known) {
    if (shader->name == name) return shader;
  }
  return {};
}
