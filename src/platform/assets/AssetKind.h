#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/base/Asset.h"
#include "platform/base/Macros.h"

// Decides by the ending of its name how an entry of an archive becomes an asset. Each folder adds its own
// kinds:
//   REGISTER AssetKind(".ogg", ReadSound);
// For an unknown ending the entry becomes a `TextAsset`.
struct AssetKind {
  using Siblings = std::function<AssetPtr(std::string_view name)>;  // loads another entry of the same archive
  // None when the bytes don't fit the kind.
  using Reader = AssetPtr (*)(const std::string& name, std::string bytes, const Siblings& siblings);

  AssetKind(std::string ending, Reader reader);
  static AssetPtr Read(const std::string& name, std::string bytes, const Siblings& siblings);
};
