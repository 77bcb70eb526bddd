#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/grid/Grid.h"
#include "render/tk2dMixedSprite.h"

// The kinds of decoration, by subtype.
enum class DecorationType {
  None = 0,
  Wall = 2001,
  Floor = 2002,
  Door = 2301,
  Wall_Decoration = 2302,
  Floor_Decoration_NoneWalkable = 2303,
  Floor_Decoration_Walkable = 2304
};

enum class WallType { Left, Right };

// One cell of the shop's floor or walls: three pictures over each other.
class FlowerShopDeco : public Component {
  REFLECTED
 public:
  using Names = std::array<std::string, 3>;
  using Numbers = std::array<int, 3>;

  std::vector<Ref<tk2dMixedSprite>> Sprites;  // the lowest first

  Ref<tk2dMixedSprite> GetSpriteByLayer(int layer) const;
  Ref<tk2dMixedSprite> GetSpriteByLayer(PutItemLayer layer) const
  {
    return GetSpriteByLayer(static_cast<int>(layer));
  }
  Ref<tk2dMixedSprite> GetSpriteByLayer(DecorationType t) const;
  void SeUnderGray(bool gray) { Sprites[0]->SetGray(gray); }
  void SetMiddleGray(bool gray) { Sprites[1]->SetGray(gray); }
  void SetSprites(bool open, WallType wt, const Names& decos, const Numbers& orients, const Grid& grid,
                  bool addSortDepth);
};
