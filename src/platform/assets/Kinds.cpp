// The kinds of assets that come from archives.

#include "platform/assets/AssetKind.h"
#include "platform/assets/Assets.h"
#include "platform/assets/AtlasFile.h"
#include "platform/assets/LayoutBuilder.h"
#include "platform/audio/AudioClip.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/drawing/Font.h"
#include "platform/drawing/Material.h"
#include "platform/skeleton/SkeletonData.h"

namespace {

AssetPtr ReadTexture(const std::string& name, std::string bytes, const AssetKind::Siblings&)
{
  return Texture::FromBytes(std::as_bytes(std::span(bytes)), name);
}
REGISTER AssetKind(".png", ReadTexture);

AssetPtr ReadAtlas(const std::string& name, std::string bytes, const AssetKind::Siblings& siblings)
{
  return AtlasFile::Read(bytes, name, [&](const std::string& texture) -> TexturePtr {
    // Accept only pictures here: another atlas could refer to this one again without end.
    if (!Text::ToLower(texture).ends_with(".png")) return nullptr;
    // The cast also gives null when the sibling is something other than a texture, so the atlas
    // reader gets a texture or nothing.
    return std::dynamic_pointer_cast<Texture>(siblings(texture));
  });
}
REGISTER AssetKind(".atlas", ReadAtlas);

AssetPtr ReadSkeleton(const std::string& name, std::string bytes, const AssetKind::Siblings&)
{
  // Pictures are loaded by path through Assets, not through the siblings as for an atlas.
  return SkeletonData::Read(bytes, name, [](const std::string& path) { return Assets::Load<Image>(path); });
}
REGISTER AssetKind(".skeleton", ReadSkeleton);

// The game finds a playing sound by its name, which is the file name without the ending.
AssetPtr ReadSound(const std::string& name, std::string bytes, const AssetKind::Siblings&)
{
  auto clip = std::make_shared<AudioClip>();
  // Cuts at the last dot only: "door.open.ogg" becomes "door.open". Without a dot rfind gives
  // npos, and the whole name stays.
  clip->name = name.substr(0, name.rfind('.'));
  clip->bytes = std::move(bytes);
  return clip;
}
REGISTER AssetKind(".ogg", ReadSound);
REGISTER AssetKind(".wav", ReadSound);

AssetPtr ReadFont(const std::string&, std::string bytes, const AssetKind::Siblings&)
{
  return Font::FromBytes(std::move(bytes));
}
REGISTER AssetKind(".ttf", ReadFont);

// The file contains the name of a built-in shader.
AssetPtr ReadShader(const std::string&, std::string bytes, const AssetKind::Siblings&)
{
  // Trimming lets the file end with a line break.
  const auto shader = Shader::Find(Text::Trim(bytes));
  // The asset is a copy, so it has a Shader object of its own apart from the built-in one. An
  // unknown name gives no asset.
  return shader ? std::make_shared<Shader>(*shader) : nullptr;
}
REGISTER AssetKind(".shader", ReadShader);

AssetPtr ReadLayout(const std::string& name, std::string bytes, const AssetKind::Siblings&)
{
  const auto layout = Layout::Unpack(std::move(bytes));
  if (!layout) return {};
  LayoutBuilder builder([](std::string_view path) { return Assets::Load(path); },
                        [&](const Layout::Place&, const std::string& problem) {
                          // A packed layout has no file or line for its elements, so the message
                          // names the asset instead.
                          Log::Write(Log::Level::Error, name + ": " + problem);
                        });
  // The top element decides what is made, not the ending of the file, so both endings below can
  // share this reader.
  return layout->isData() ? builder.BuildData(*layout) : builder.Build(*layout);
}
REGISTER AssetKind(".prefab", ReadLayout);
REGISTER AssetKind(".asset", ReadLayout);

}  // namespace
