#pragma once

#include "map/things/ThingCtrller.h"
#include "platform/base/OrderedMap.h"
#include "shop/FlowerShopDeco.h"

// The flower shop: two walls that meet in a corner, a floor in front of them that grows with the land, and a
// door in the right wall. It knows where customers can walk and which things may stand where.
class FlowerShopCtrller : public ThingCtrller {
  REFLECTED
 public:
  using WallType = ::WallType;
  using Grids = std::vector<Grid>;

  // One cell of the shop and the pieces on it.
  struct CacheInfo {
    ::WallType WallType = ::WallType::Left;
    Grid Start;
    FlowerShopDeco::Numbers DefIds{-1, -1, -1}, orients{-1, -1, -1};  // by layer
    Grids grids;                                                      // the cells that the pieces cover
    bool Open = false;
    Ref<FlowerShopDeco> Deco;

    int GetDef(int slot) const { return DefIds[slot]; }
    void SetDef(int layer, int def);
    void UpdateGrids();
  };

  Grid Pivot;                                          // the cell in the corner of the walls
  int MySizeX = 2, MySizeY = 2, SizeX = 2, SizeY = 2;  // size of the part that is open, and of the whole shop
  Ref<FlowerShopDeco> DecoPiece, DoorInstance;
  Ref<Collider> LeftWallPolygon, RightWallPolygon;

  bool IsAvailable() const { return isOpen; }
  bool IsDoorOpen() const { return doorOpen; }  // true while somebody passes
  Grid Center() const;
  Bounds Area() const;  // the floor
  const Grids& GetOpenGrides() const { return openGrids; }
  const Grids& DoorGrids() const { return doorGrids; }
  const Grids& FloorGrids() const { return floorGrids; }
  const Grids& WallGrids() const { return wallGrids; }
  const Grids& LeftWallGrids() const { return leftWallGrids; }
  const Grids& RightWallGrids() const { return rightWallGrids; }
  const Grids& GetDoorAndOpenCloseGrids(Grids& door, Grids& open, Grids& close) const;
  PutItemOrient GetDoorOrWallOrient(const Grid& pos) const;
  WallType EstimateWallType(const Grid& grid) const;
  // What the cells cover. -1: nothing of the shop; 0: the corner; 1: only walls; 2: a door; 3: somebody
  // stands there; 4: the cell behind a door.
  int IsOverlapsWallAreas(const Grid& s, const Grid& e) const;
  static bool NeedOverlayWallAreas(int subtype);
  static bool FitsWalls(int subtype, int overlap);  // `overlap` comes from `IsOverlapsWallAreas`
  static int GetLayer(int subtype);

  // Decorating the walls and the floor. Changes are only shown, until `Commit` buys the pieces and tells the
  // server, or `RollBack` takes the changes back.
  // Returns a function that undoes it; none when nothing changed.
  Delegate<void()> DecorateContinually(const Grid& cell, const PutItemPtr& put);
  Delegate<void()> DecorateOnce(const Grid& cell, const PutItemPtr& put);  // for a door
  // Only for scripts: the same at a point of the screen.
  Delegate<void()> DecorateContinually(Vec2 pos, const PutItemPtr& put);
  Delegate<void()> DecorateOnce(Vec2 pos, const PutItemPtr& put);
  Grid PieceAt(Vec2 pos, const PutItem& put) const;  // the cell whose piece shows at this point of the screen
  std::optional<Grid> WallAt(Vec2 pos) const;        // the same for pieces of wall only
  void HightLight(DecorationType dt);
  void Commit(const Delegate<void()>& callback = {});  // `callback` is called for each new piece
  void RollBack();

  void Init(int lv);
  void UpdateDecroOrient(const Grid& grid, int layer, PutItemOrient orient);

  bool UseNewDepth() const override { return false; }
  void OnClicked() override;  // moves the camera until the whole shop is visible
  bool _UseDefaultMoveOnClick(ClickMove&) override { return true; }
  void ReDepth(const Grid&) override {}

 protected:
  void Awake() override;
  void OnEnable() override;
  void OnDestroy() override;

 private:
  void OnDoor(const std::string& event, const Args& args);
  void OpenDoor() { MoveDoor(true); }
  void CloseDoor() { MoveDoor(false); }
  void MoveDoor(bool isToOpen);
  void onBlockUnlocked(const std::shared_ptr<BlockInfo>& block);
  void calSize(const std::vector<int>& areas, int& x, int& y) const;
  void FindOpenAndCloseGrids();
  void UpdateRecord();
  void UpdateOutline();  // the area that can be tapped
  void BuildWall(WallType side, bool open, bool revert);
  void BuildFloor(bool open, bool revert);
  // Reads a cell from the server's data: pictures, buildings and directions by layer.
  FlowerShopDeco::Names getDecos(const Grid& grid, CacheInfo& info, const std::string& defaultRes,
                                 int defaultLayer) const;
  Ref<Object> putOne(bool open, bool revert, const FlowerShopDeco::Names& decos, CacheInfo info,
                     bool addSortDepth);

  struct DecoStoreInfo {
    Grid Start;
    int ItemDefId = 0, Layer = 0;
    std::string SpriteId;  // the picture before the change
    Ref<tk2dMixedSprite> sprite;
  };
  struct Canvas {
    Grid cell;
    Ref<tk2dMixedSprite> sprite;
    std::string name;
  };
  Canvas Paintable(const Grid& cell, const PutItem& put) const;
  bool Replace(const DecoStoreInfo& change, const Delegate<void()>& callback) const;

  std::vector<DecoStoreInfo> tempStore;
  OrderedMap<std::string, CacheInfo> things;
  std::vector<int> doors;
  Grids wallGrids, floorGrids, leftWallGrids, rightWallGrids, openGrids, closeGrids, doorGrids;
  bool isOpen = false;
  bool doorOpen = false;
  int m_OpenDoorCount = 0;     // how many people are passing the door
  bool fakingDefault = false;  // draws the first size of the shop in gray
};

// The ground on which the shop will stand later. A tap tells the player when.
class InitAreaCtrller : public Component {
  REFLECTED
 protected:
  void Awake() override;

 private:
  void OnClick();
};
