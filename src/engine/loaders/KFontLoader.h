/*
 * Gives typed access to a font file that callers with the same path share.
 */
#pragma once

#include "engine/loaders/KTypedAssetLoader.h"
#include "platform/drawing/Font.h"

namespace KelEngine {

// A shared font file.
class KFontLoader : public KTypedAssetLoader {
 public:
  static std::shared_ptr<KFontLoader> Load(
      const std::string& path, const Delegate<void(bool isOk, const FontPtr& font)>& callback = {});
  // None before the file is loaded.
  FontPtr Asset() const;
};

}  // namespace KelEngine
