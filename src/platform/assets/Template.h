#pragma once

#include <memory>
#include <vector>

#include "platform/base/Asset.h"
#include "platform/scene/Object.h"

// A layout that can be cloned. Its objects aren't in the scene.
struct Template : Asset {
  Ref<Object> root;
  std::vector<AssetPtr> uses;  // other templates that it refers to

  void Destroy();
  ~Template() override;
};
using TemplatePtr = std::shared_ptr<Template>;
