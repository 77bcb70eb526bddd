#include "render/TPSpritesManager.h"

#include "platform/base/Log.h"

REFLECT(TPSpritesManager, Component, sheets)

void TPSpritesManager::Awake()
{
  for (const AtlasPtr& sheet : sheets) {
    if (!sheet) {
      Log::Write(Log::Level::Error, "a sheet of map pictures is missing");
      continue;
    }
    for (const ImagePtr& picture : sheet->images)
      pictures.try_emplace(picture->name, Picture{picture, static_cast<int>(pictures.size())});
  }
  IsLoaded = true;
}

ImagePtr TPSpritesManager::GetSprite(const std::string& name) const
{
  const auto found = pictures.find(name);
  return found == pictures.end() ? nullptr : found->second.image;
}

int TPSpritesManager::GetIndex(const std::string& name) const
{
  const auto found = pictures.find(name);
  return found == pictures.end() ? -1 : found->second.index;
}
