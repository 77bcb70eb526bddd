/*
 * Looks up map pictures by name and shows them on a MapSprite. SetSprite takes the name, and each
 * access to the sprite itself goes through Shown(), which finds or adds it when first needed.
 */
#include "render/tk2dMixedSprite.h"

#include "platform/base/Log.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "render/SpriteX.h"
#include "render/TPSpritesManager.h"

REFLECT(tk2dMixedSprite, Component, SetSprite, OPTIONAL(SRenderer))

void tk2dMixedSprite::SetSprite(const std::string& name)
{
  const bool isHidden = name == "PlaceHolder";
  const ImagePtr picture = TPSpritesManager::Instance()->GetSprite(name);
  if (!isHidden && !name.empty() && !picture) {
    if (!TPSpritesManager::Instance()->isEmpty())  // empty in some tests
      Log::Write(Log::Level::Warning, "there is no map picture " + name);
    return;
  }
  // Set only after the check above, so an unknown name leaves the last accepted one here.
  current_ = name;
  object()->SetActive(!isHidden);
  // Hiding leaves the old image in place, so Sprite() can still return it while the name is
  // "PlaceHolder".
  if (!isHidden) Shown()->image = picture;
}

ImagePtr tk2dMixedSprite::Sprite()
{
  return Shown()->image;
}

int tk2dMixedSprite::GetSpriteIdByName(const std::string& name) const
{
  return TPSpritesManager::Instance()->GetIndex(name);
}

void tk2dMixedSprite::SetGray(bool gray)
{
  SpriteX::SetGray(Shown(), gray);
}

Ref<MapSprite> tk2dMixedSprite::Shown()
{
  if (!SRenderer) SRenderer = object()->Get<MapSprite>();
  if (!SRenderer) SRenderer = object()->Add<MapSprite>();
  return SRenderer;
}
