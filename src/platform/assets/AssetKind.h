#pragma once

#include <string>

#include "platform/base/Asset.h"

class Archive;

// How the bytes of an archive's entry become an asset, by the ending of its name. A folder adds its own
// kinds:
//   const AssetKind sounds(".ogg", ReadSound);
// What has no kind is a `TextAsset`.
struct AssetKind {
  // It may need other entries of the same archive. None when the bytes are no such thing.
  using Reader = AssetPtr (*)(const std::string& name, std::string bytes, Archive& archive);

  AssetKind(std::string ending, Reader reader);
  static AssetPtr Read(const std::string& name, std::string bytes, Archive& archive);
};
