#pragma once

#include "map/ThingCtrller.h"
#include "platform/base/OrderedMap.h"
#include "shop/FlowerShopDeco.h"

// The flower shop: two walls that meet at a corner, a floor before them as large as the land that is open,
// and a door in the right wall. It knows where customers can walk and what may stand where.
class FlowerShopCtrller : public ThingCtrller {
  REFLECTED
 public:
  using WallType = ::WallType;
  using Grids = std::vector<Grid>;

  // One cell that has its piece.
  struct CacheInfo {
    ::WallType WallType = ::WallType::Left;
    Grid Start;
    FlowerShopDeco::Numbers DefIds{-1, -1, -1}, orients{-1, -1, -1};  // by layer
    Grids grids;                                                      // that these cover
    bool Open = false;
    Ref<FlowerShopDeco> Deco;

    int GetDef(int slot) const { return DefIds[slot]; }
    void SetDef(int layer, int def);
    void UpdateGrids();
  };

  Grid Pivot;                                          // the corner
  int MySizeX = 2, MySizeY = 2, SizeX = 2, SizeY = 2;  // of the open part, and of all
  Ref<FlowerShopDeco> DecoPiece, DoorInstance;
  Ref<Collider> LeftWallPolygon, RightWallPolygon;

  bool IsAvailable() const { return isOpen; }
  bool IsDoorOpen() const { return doorOpen; }  // somebody passes
  Grid Center() const;
  const Grids& GetOpenGrides() const { return openGrids; }
  const Grids& DoorGrids() const { return doorGrids; }
  const Grids& FloorGrids() const { return floorGrids; }
  const Grids& WallGrids() const { return wallGrids; }
  const Grids& LeftWallGrids() const { return leftWallGrids; }
  const Grids& RightWallGrids() const { return rightWallGrids; }
  const Grids& GetDoorAndOpenCloseGrids(Grids& door, Grids& open, Grids& close) const;
  PutItemOrient GetDoorOrWallOrient(const Grid& pos) const;
  WallType EstimateWallType(const Grid& grid) const;
  // -1: nothing of the shop; 1: only wall; 2: a door; 4: the cell inside a door; 0: the corner; 3: somebody.
  int IsOverlapsWallAreas(const Grid& s, const Grid& e) const;
  static bool NeedOverlayWallAreas(int subtype);
  static bool FitsWalls(int subtype, int overlap);  // a thing of that kind may stand where that answers so
  static int GetLayer(int subtype);
  static std::optional<Grid> FindPivot();

  // Painting its walls and floor. Changes are only seen, until `Commit` buys what is missing and tells the
  // server, or `RollBack` takes them back.
  Delegate<void()> DecorateContinually(Vec2 pos,
                                       const PutItemPtr& put);  // answers how to undo it; none: no news
  void HightLight(DecorationType dt);
  void Commit();
  void RollBack();

  void Init(int lv);
  void UpdateDecroOrient(const Grid& grid, int layer, PutItemOrient orient);

  bool UseNewDepth() const override { return false; }
  void OnClicked() override;  // brings the whole shop into view
  bool _UseDefaultMoveOnClick(ClickMove&) override { return true; }
  void ReDepth(const Grid&) override {}

 protected:
  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override;

 private:
  void OnDoor(const std::string& event, const Args& args);
  void OpenDoor(bool isToOpen);
  void onBlockUnlocked(const std::shared_ptr<BlockInfo>& block);
  void calSize(const std::vector<int>& areas, int& x, int& y) const;
  void FindOpenAndCloseGrids();
  void UpdateRecord();
  void UpdateOutline();  // for fingers
  void BuildWall(WallType side, bool open, bool revert);
  void BuildFloor(bool open, bool revert);
  // What the server knows of a cell: pictures, buildings and facings by layer.
  FlowerShopDeco::Names getDecos(const Grid& grid, CacheInfo& info, const std::string& defaultRes,
                                 int defaultLayer) const;
  Ref<Object> putOne(bool open, bool revert, const FlowerShopDeco::Names& decos, CacheInfo info,
                     bool addSortDepth);

  struct DecoStoreInfo {
    Grid Start;
    int ItemDefId = 0, Layer = 0;
    std::string SpriteId;  // what it showed
    Ref<tk2dMixedSprite> sprite;
  };
  struct Canvas {
    Grid cell;
    Ref<tk2dMixedSprite> sprite;
    std::string name;
  };
  Canvas Paintable(Vec2 pos, const PutItem& put) const;
  const CacheInfo* WallAt(Vec2 pos) const;
  bool Replace(const DecoStoreInfo& change) const;

  std::vector<DecoStoreInfo> tempStore;
  OrderedMap<std::string, CacheInfo> things;
  std::vector<int> doors;
  Grids wallGrids, floorGrids, leftWallGrids, rightWallGrids, openGrids, closeGrids, doorGrids;
  bool isOpen = false;
  bool doorOpen = false;
  int m_OpenDoorCount = 0;     // of those who pass
  bool fakingDefault = false;  // drawn in gray as large as it will be first
};

// The ground on which the shop will stand: a tap tells when.
class InitAreaCtrller : public Component {
  REFLECTED
 protected:
  void Awake() override;

 private:
  void OnClick();
};
