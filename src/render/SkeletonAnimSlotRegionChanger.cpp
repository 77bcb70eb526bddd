/*
 * Loads pictures, attaches them to slots of a named skin and switches the skeleton to that skin.
 * Loaded pictures stay in a cache until ClearCache, and changes that failed go back to the caller,
 * who can pass them in again.
 */
#include "render/SkeletonAnimSlotRegionChanger.h"

#include "engine/loaders/GoodsTextures.h"
#include "platform/assets/Assets.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "platform/skeleton/SkeletonAnimation.h"

REFLECT_RECORD(SkeletonAnimSlotRegionChangerData, useInspectorValue, slotName, attachmentName, offset,
               rotation, scaleX, scaleY, bundleName, useAtlas, atlasName, spriteName)
REFLECT(SkeletonAnimSlotRegionChanger, Component)

SkeletonAnimSlotRegionChanger::Changes SkeletonAnimSlotRegionChanger::Change(const Changes& changerData,
                                                                             const std::string& skinName)
{
  const auto skeleton = object()->Get<SkeletonAnimation>();
  if (!skeleton || !skeleton->data) return changerData;
  // When the skin of this name is already worn, the one before it stays the base. For example,
  // "default" is worn and "armed" is made twice: both times it starts from "default", not from
  // itself.
  if (skeleton->skin() != skinName) wornSkin_ = skeleton->skin();
  skeleton->AddSkin(skinName, wornSkin_);
  Changes failed;
  for (const auto& change : changerData) {
    const ImagePtr image = Load(change);
    const Vec2 scale{change.scaleX == 0 ? 1 : change.scaleX, change.scaleY == 0 ? 1 : change.scaleY};
    const bool isShown = image && skeleton->SetAttachment(skinName, change.slotName, change.attachmentName,
                                                          {image, change.offset, scale, change.rotation});
    if (!isShown) failed.push_back(change);
  }
  // An empty list doesn't switch the skin either, as 0 < 0 is false.
  if (failed.size() < changerData.size()) skeleton->SetSkin(skinName);
  return failed;
}

ImagePtr SkeletonAnimSlotRegionChanger::Load(const SkeletonAnimSlotRegionChangerData& change)
{
  const std::string path = change.useAtlas ? change.atlasName + "/" + change.spriteName : change.bundleName;
  // A failed load leaves a null entry, which the next call tries to fill again.
  ImagePtr& image = images_[path];
  if (!image && change.useAtlas) image = Assets::Load<const Image>(path);
  if (!image && !change.useAtlas) {
    if (const TexturePtr texture = GoodsTextures::Load(path)) image = Image::Whole(texture);
  }
  return image;
}
