/*
 * Turns the ids of goods, packages and gifts into a group, a name pattern and a name for
 * `GoodsTextures`, which builds the path and loads the picture. The loader wrappers below serve
 * other assets and are defined in the source file.
 */
#pragma once

#include <memory>
#include <string>

#include "engine/loaders/GoodsTextures.h"

class Archive;
namespace KelEngine {
// The loaders are only declared here; who calls a method on a returned one has to include its
// header.
class KAssetBundleFileLoader;
class KAssetBundleLoader;
class KStaticAssetLoader;
class KTextureLoader;
// An enum class declared without its values is already a complete type over int, so the defaults
// `{}` below compile and mean the value 0.
enum class LoaderMode;
}  // namespace KelEngine

// Loads pictures of goods, and assets that may be missing.
struct AssetUtility {
  // --- pictures of goods, see `GoodsTextures`

  static void GetGoodsSprite(int goodsDefId, const GoodsTextures::Callback& callback)
  {
    // Id 12 gives "12fs" and in the end the file "goodssprite_sprite/12fs.png.unity3d".
    GoodsTextures::Get("Sprite", "{0}fs", std::to_string(goodsDefId), callback);
  }
  static void GetGoodsPackageSprite(int packageDefId, bool isFront, const GoodsTextures::Callback& callback)
  {
    GetGoodsPackageSprite(std::to_string(packageDefId), isFront, callback);
  }
  static void GetGoodsPackageSprite(const std::string& packageResName, bool isFront,
                                    const GoodsTextures::Callback& callback)
  {
    // For "rose" the front is "rosef" and the back "roseb", both in the group "Package".
    GoodsTextures::Get("Package", isFront ? "{0}f" : "{0}b", packageResName, callback);
  }
  static void GetGoodsGiftSprite(int giftDefId, const GoodsTextures::Callback& callback)
  {
    GoodsTextures::Get("Gift", "{0}", std::to_string(giftDefId), callback);
  }

  // --- loaders; when there is no such asset they return none and call back at once

  static std::shared_ptr<KelEngine::KStaticAssetLoader> KStaticAssetLoaderWrapper(
      const std::string& url, const Delegate<void(bool isOk, const AssetPtr& asset)>& callback = {},
      KelEngine::LoaderMode loaderMode = {});
  static std::shared_ptr<KelEngine::KAssetBundleLoader> KAssetBundleLoaderWrapper(
      const std::string& url,
      const Delegate<void(bool isOk, const std::shared_ptr<Archive>& ab)>& callback = {},
      KelEngine::LoaderMode loaderMode = {});
  static std::shared_ptr<KelEngine::KAssetBundleFileLoader> KAssetBundleFileLoaderWrapper(
      const std::string& url,
      const Delegate<void(bool isOk, const std::shared_ptr<Archive>& ab)>& callback = {},
      KelEngine::LoaderMode loaderMode = {});
  static std::shared_ptr<KelEngine::KTextureLoader> KTextureLoaderWrapper(
      const std::string& path, const Delegate<void(bool isOk, const TexturePtr& tex)>& callback = {});
  static void ReleaseAimlessly();  // frees at once what nobody uses any more
};
