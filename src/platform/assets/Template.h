#pragma once

#include <memory>
#include <vector>

#include "platform/base/Asset.h"
#include "platform/scene/Object.h"

// A layout ready to be cloned. Its objects stand outside the scene.
struct Template : Asset {
  Ref<Object> root;
  std::vector<AssetPtr> uses;  // other templates that its fields refer to

  void Destroy();
  ~Template() override;
};
using TemplatePtr = std::shared_ptr<Template>;
