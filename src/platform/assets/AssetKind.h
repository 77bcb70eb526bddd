#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/base/Asset.h"

// How the bytes of an archive's entry become an asset, by the ending of its name. A folder adds its own
// kinds:
//   const AssetKind sounds(".ogg", ReadSound);
// What has no kind is a `TextAsset`.
struct AssetKind {
  using Siblings = std::function<AssetPtr(std::string_view name)>;  // what lies beside it
  // None when the bytes are no such thing.
  using Reader = AssetPtr (*)(const std::string& name, std::string bytes, const Siblings& siblings);

  AssetKind(std::string ending, Reader reader);
  static AssetPtr Read(const std::string& name, std::string bytes, const Siblings& siblings);
};
