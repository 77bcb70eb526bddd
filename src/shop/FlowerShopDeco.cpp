/*
 * Draws one cell of the flower shop from three names, one for each layer, the lowest first. A name
 * also decides how its picture is handled: a number is read as an item, whose subtype tells
 * wallpaper and wall decorations from the rest. Afterwards callers can pick a single picture by
 * its layer to repaint it.
 */
#include "shop/FlowerShopDeco.h"

#include "building/DecorationCtrllers.h"
#include "items/goods/ID.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ConstructionManager.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "render/ThingDepth.h"
#include "shop/FlowerShopCtrller.h"

REFLECT(FlowerShopDeco, Component, Sprites)

Ref<tk2dMixedSprite> FlowerShopDeco::GetSpriteByLayer(int layer) const
{
  const bool isThere = layer >= 1 && layer <= static_cast<int>(Sprites.size());
  return isThere ? Sprites[layer - 1] : Ref<tk2dMixedSprite>();
}

Ref<tk2dMixedSprite> FlowerShopDeco::GetSpriteByLayer(DecorationType t) const
{
  return GetSpriteByLayer(FlowerShopCtrller::GetLayer(static_cast<int>(t)));
}

void FlowerShopDeco::SetSprites(bool open, WallType wt, const Names& decos, const Numbers& orients,
                                const Grid& grid, bool addSortDepth)
{
  constexpr int middle = 1;
  for (int i = 0; i < 3; i++) {
    const auto& sprite = Sprites[i];
    const int def = Text::ToNumber<int>(decos[i]).value_or(0);
    const auto kind = static_cast<DecorationType>(ID::ItemSubType(def));
    const bool isAtWall = kind == DecorationType::Wall || kind == DecorationType::Wall_Decoration;
    // `addSortDepth` is needed for a wall with its default picture, whose name is no number and so
    // doesn't show that it is a wall.
    if (i == middle && (addSortDepth || isAtWall)) {
      const bool isSorted = ConstructionManager::AddSimpleDepthCtrller(
          "SimpleWallCtrller", sprite->object(), grid.X(), grid.Y(), 0, 1, 1, false, !MapCtrller::IsInitPut);
      if (!isSorted) ThingDepthWrap::ReOrderDepths(sprite->object(), grid, PutItemLayer::Building, 0);
    } else {
      // Slots 0, 1 and 2 become layers 2, 3 and 4 of the drawing order.
      ThingDepthWrap::ReOrderDepths(sprite->object(), grid, static_cast<PutItemLayer>(i + 2), 0);
    }
    if (kind == DecorationType::Wall_Decoration) {
      sprite->SetFlipX(wt == WallType::Right);
      sprite->SetSprite(decos[i]);
    } else if (kind == DecorationType::Wall) {
      // Wallpaper has a picture for each side. `Paintable` builds the same endings, so the two
      // names can be compared.
      sprite->SetSprite(decos[i] + (wt == WallType::Right ? "r" : "l"));
    } else {
      sprite->SetSprite(decos[i]);
      sprite->SetFlipX(orients[i] == static_cast<int>(PutItemOrient::East));
    }
    sprite->SetGray(!open);
  }
}
