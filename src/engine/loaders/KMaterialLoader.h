/*
 * Declares a loader that makes a material from a stored description in several steps, with its
 * state in three members: the finished material and the loaders of the shader and the textures.
 * Holding those loaders keeps them referenced while this one needs them.
 */
#pragma once

#include "engine/loaders/KSerializeMaterial.h"
#include "engine/loaders/KShaderLoader.h"
#include "engine/loaders/KTextureLoader.h"

namespace KelEngine {

// Loads a shared material: it reads the description and loads the shader and the textures that are named
// there.
class KMaterialLoader : public KTypedAssetLoader {
 public:
  using CCMaterialLoaderDelegate = Delegate<void(bool isOk, const std::shared_ptr<Material>& mat)>;

  static std::shared_ptr<KMaterialLoader> Load(const std::string& path,
                                               const CCMaterialLoaderDelegate& callback = {});
  const std::shared_ptr<Material>& Mat() const { return mat_; }
  std::string Desc() const override { return mat_ ? mat_->shader->name : ""; }

 protected:
  void OnFileLoaded(bool isOk) override;
  void DoDispose() override;

 private:
  // The coroutine takes shared pointers by value, so the loader and the description stay alive
  // while it is suspended.
  static Routine CoGenerateMaterial(std::shared_ptr<KMaterialLoader> loader,
                                    std::shared_ptr<const KSerializeMaterial> description);
  // One text gives two results: the layer is returned, and the path is written to `path`.
  static Material::Layer ParseMaterialStr(const std::string& propValue, std::string& path);
  void SetValue(const KSerializeMaterialProperty& property);

  // While this is null, `Desc` returns an empty text.
  std::shared_ptr<Material> mat_;
  std::shared_ptr<KShaderLoader> shaderLoader_;
  std::vector<std::shared_ptr<KTextureLoader>> TextureLoaders;
};

}  // namespace KelEngine
