/*
 * Builds a material from a stored description. `OnFileLoaded` starts the routine
 * `CoGenerateMaterial`, which loads the shader and then goes through the properties in order,
 * waiting for each texture before the next. A missing shader or texture doesn't make the load
 * fail, but a missing description does. The loaders of the shader and the textures are held until
 * `DoDispose`.
 */
#include "engine/loaders/KMaterialLoader.h"

#include "engine/loaders/KResourceModule.h"
#include "engine/tools/KTool.h"
#include "platform/base/Text.h"

namespace KelEngine {

namespace {

using ShaderType = KSerializeMaterialProperty::ShaderType;

// An unreadable number counts as 0, so that the rest of the material is still loaded.
float ToFloat(const std::string& text)
{
  return Text::ToNumber<float>(text).value_or(0);
}

// The numbers of "RGBA(1, 0, 0, 1)" or "(1, 2, 3, 4)"; missing ones are 0.
Vec4 ReadNumbers(std::string_view text)
{
  if (text.starts_with("RGBA")) text.remove_prefix(4);
  auto parts = Text::Split(Text::Trim(text, "() "), ",");
  // Makes it exactly four parts: "(5)" becomes 5, 0, 0, 0, and a fifth number would be dropped.
  parts.resize(4);
  return {ToFloat(parts[0]), ToFloat(parts[1]), ToFloat(parts[2]), ToFloat(parts[3])};
}

}  // namespace

std::shared_ptr<KMaterialLoader> KMaterialLoader::Load(const std::string& path,
                                                       const CCMaterialLoaderDelegate& callback)
{
  return AutoNew(path, LoaderMode::Async, callback, &KMaterialLoader::Mat);
}

void KMaterialLoader::OnFileLoaded(bool)
{
  // The flag isn't needed, as a file that failed or holds something else gives no description.
  const auto description = std::dynamic_pointer_cast<KSerializeMaterial>(file_->Asset());
  if (!description) return OnFinish(false);
  const auto self = std::static_pointer_cast<KMaterialLoader>(shared_from_this());
  KResourceModule::Instance()->StartRoutine(CoGenerateMaterial(self, description));
}

Routine KMaterialLoader::CoGenerateMaterial(std::shared_ptr<KMaterialLoader> loader,
                                            std::shared_ptr<const KSerializeMaterial> description)
{
  loader->shaderLoader_ = KShaderLoader::Load(description->ShaderPath);
  while (!loader->shaderLoader_->IsCompleted()) co_await Frame();
  const auto mat = std::make_shared<Material>();
  mat->name = description->MaterialName;
  mat->shader = loader->shaderLoader_->ShaderAsset();
  // The shader loaded by path comes first, then the one with the stored name, then "Diffuse".
  if (!mat->shader) mat->shader = KTool::FindShader(description->ShaderName);
  if (!mat->shader) mat->shader = KTool::FindShader("Diffuse");
  // This must be set before the loop, because `SetValue` writes to `mat_`.
  loader->mat_ = mat;

  for (const KSerializeMaterialProperty& property : description->Props) {
    if (property.Type != ShaderType::Texture) {
      loader->SetValue(property);
      continue;
    }
    std::string path;
    Material::Layer layer = ParseMaterialStr(property.PropValue, path);
    const auto texture = KTextureLoader::Load(path);
    // The loader is kept even when its texture is missing, so that `DoDispose` gives back each one
    // taken here.
    loader->TextureLoaders.push_back(texture);
    while (!texture->IsCompleted()) co_await Frame();
    layer.texture = texture->Asset();
    // Without a texture the whole layer is left out, with its numbers.
    if (layer.texture) mat->textures[property.PropName] = layer;
  }
  loader->OnFinish(true);
}

Material::Layer KMaterialLoader::ParseMaterialStr(const std::string& propValue, std::string& path)
{
  const auto parts = Text::Split(propValue, "|");
  path = parts[0];
  // "wood.png|0|0|2|3" gives the path "wood.png" and the pairs (0, 0) and (2, 3). With fewer than
  // five parts, as in "wood.png|1", only the path counts and the layer keeps its defaults.
  if (parts.size() < 5) return {};
  return {{}, {ToFloat(parts[1]), ToFloat(parts[2])}, {ToFloat(parts[3]), ToFloat(parts[4])}};
}

void KMaterialLoader::SetValue(const KSerializeMaterialProperty& property)
{
  // Render textures and names that `Material` doesn't have are skipped.
  if (property.Type == ShaderType::RenderTexture || !Material::Has(property.PropName)) return;
  mat_->values[property.PropName] = ReadNumbers(property.PropValue);
}

void KMaterialLoader::DoDispose()
{
  for (const auto& loader : std::exchange(TextureLoaders, {})) loader->Release(IsBeenReleaseNow());
  if (shaderLoader_) std::exchange(shaderLoader_, nullptr)->Release(IsBeenReleaseNow());
  mat_ = nullptr;
  KTypedAssetLoader::DoDispose();
}

}  // namespace KelEngine
