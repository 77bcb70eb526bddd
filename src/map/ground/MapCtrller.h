#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "config/data/ground.h"
#include "core/grid/MapMath.h"
#include "map/things/ThingOnMap.h"
#include "platform/assets/Template.h"
#include "platform/base/Event.h"
#include "platform/input/TouchCamera.h"
#include "platform/scene/Camera.h"
#include "platform/tween/ClipPlayer.h"

class BlockInfo;
class FlowerShopCtrller;
class MapSprite;
class PlantInfo;
class ScissorUIItem;
class ThingCtrller;
struct FlowerShopThingInfo;
struct Touch;

// The town. It makes the ground once, and the things on it at each login or visit. It knows which cells are
// taken, tells where things may stand, and passes touches to the things.
class MapCtrller : public Component {
  REFLECTED
 public:
  using Done = Delegate<void(const Ref<Object>&)>;
  using Restrictions = std::vector<ThingType>;
  using Things = std::vector<ThingOnMapPtr>;

  static Ref<MapCtrller> I;

  Ref<Camera> tkCam;
  Ref<ClipPlayer> EntranceAnim;
  Ref<MapSprite> highLightPad, selectedPad;  // mark the cell under the pointer, and the chosen one
  float TweenDuration = 0.5f;
  static inline bool IsInitPut = false;  // true while the things of a loaded town are placed
  bool bInitedData = false;              // true after the entrance animation
  Event<const std::shared_ptr<BlockInfo>&> UnlockBlockCallback;
  Delegate<void(const Grid&)> ClickBlockCallback;  // set while the player chooses a place
  Ref<Object> thingToPlace;                        // only this thing reacts then
  bool isOnlyOffered = false;  // the game offers it by itself after the last one, so others react too
  std::shared_ptr<FlowerShopThingInfo> ShopThingInfoCache;
  std::map<int, Ref<Object>> unlockTipDic;  // the signs, by the number of their land

  // Loading
  void GenerateMap(const Delegate<void()>& progressCallback);
  int AdvanceResourceCount() const { return 3; }  // how often `GenerateMap` calls its callback
  // Builds up the town. `shown` is called when the player sees it, and `done` after the entrance animation.
  void Init(const Delegate<void()>& done, const Delegate<void()>& shown = {});
  void PutThing(const PutItemPtr& item, bool checkAvailable, const Done& done, bool sortDepth);
  Ref<Object> LoadCallback(const TemplatePtr& res, const PutItemPtr& item, bool sortDepth);
  void InitThing(const Ref<Object>& thing, const PutItemPtr& item, bool sortDepth);  // places and records it
  void ClearAllThings();
  void DestroyAndRemoveThing(ThingType tt, const Grid& start, PutItemLayer layer);

  // Takes a ripe crop from its bed into the depot, if there is room. `scissors` isn't used. Written in
  // `farm/Harvest.cpp`, which is in a higher folder.
  void GatherFlower(const Ref<ScissorUIItem>& scissors, const std::shared_ptr<PlantInfo>& flower,
                    const std::shared_ptr<BuildingInfo>& field);

  // The record of the things
  ThingOnMapPtr GetThingOnMap(const std::function<bool(const ThingOnMap&)>& predicate) const;
  Things GetThingsOnMap(const std::function<bool(const ThingOnMap&)>& predicate) const;
  ThingOnMapPtr GetField(const Grid& g) const;
  ThingOnMapPtr GetFlowerByGrid(const Grid& g) const;
  std::vector<Grid> GetAllFlowersGrids(int subTypeFilter) const;

  Vec2 ScreenToWorldPoint(Vec2 pos) const { return MapMath::ScreenToWorldPoint(pos); }
  Grid ScreenPosToGrid(Vec2 pos, const std::vector<Grid>* constrain2Grids = nullptr) const;
  Grid WorldPosToGrid(Vec3 worldPos, const std::vector<Grid>* constrain2Grids = nullptr) const;
  void SetPredictablePad(const PutItemPtr& put) { predict = put; }

  // Where things may stand. `self` is the thing that is moved: its own cells are free.
  bool IsAvailable(const Grid& start, const Grid& end, const PutItem& item, const Ref<Object>& self) const;
  Restrictions HasTypeRestrictions(ThingType input) const;
  bool IsOcupiedByOther(const Grid& start, const Grid& end, const Ref<Object>& self, Things* all) const;
  // Scripts need this one, as they can't pass `all`.
  bool IsOcupiedByOther(const Grid& start, const Grid& end, const Ref<Object>& self) const;
  bool IsOcupiedByOtherLayer(const Grid& start, const Grid& end, PutItemLayer layer,
                             const Ref<Object>& self) const;
  bool IsBlockUnlock(const Grid& start, const Grid& end) const;
  bool IsBlockByType(const Grid& start, const Grid& end, int blockType) const;
  bool IsBlockOtherType(const Grid& start, const Grid& end, int blockType) const;
  // Returns 0 if all cells are inside of the flower shop, 1 if all are outside, and 2 if there are both.
  int IsFlowerShopArea(const std::optional<Grid>& startGrid, const std::optional<Grid>& endGrid) const;
  bool CheckIsMoveThingValid(int x, int y, const PutItem* putItem) const;

  // The flower shop. Written in `shop/ShopOnMap.cpp`, which is in a higher folder.
  struct ShopAreas {
    std::vector<int> mine, allAreas;
    bool hasAny = false;
    std::vector<const Verdania::Config::Vd_ground_blockConfig*> blocks;
    bool isOpen() const { return !mine.empty() && hasAny; }
  };
  static ShopAreas FlowerShopCalculate(int lv);
  bool IsFlowerShopAvailable() const;  // whether the shop is open
  // Whether this thing may stand on these cells of the shop.
  bool IsFlowerShopAvailable(const Grid& start, const Grid& end, const PutItem& item,
                             const Ref<Object>& self) const;
  // False when the shop's walls or doors are in the way of such a thing, or when it needs a wall and none is
  // there.
  bool FitsFlowerShop(int subtype, const Grid& start, const Grid& end) const;
  std::optional<Grid> MiddleOfFlowerShop() const;
  ThingOnMapPtr GetFlowerShopThing() const;
  Ref<FlowerShopCtrller> GetFlowerShopOnMap() const;
  std::shared_ptr<FlowerShopThingInfo> GetFlowerShopThingInfo() const;
  std::shared_ptr<FlowerShopThingInfo> GetFlowerShopThingInfoCache();
  void RefreshFlowerShopThingInfoCache() { ShopThingInfoCache = GetFlowerShopThingInfo(); }
  void ManipulateIndoorBuildingsInShop(bool active, int defId);
  void UpdateDecroOrient(const Grid& grid, int layer, PutItemOrient orient);

  // Touches
  void OnMapDown(Vec3 clickPosition);
  void OnMapUp(Vec3 clickPosition);
  void OnMapMoved();
  int NGUIGetInputTouchCount() const;  // touches for the widgets: 0 while something is dragged
  void HighLight(Vec2 pos);
  void SelectGrid(const Touch* wTouch);  // puts the second mark on the highlighted cell
  bool CheckMoveCameraAtEdge();
  float HeldDepth() const;  // z for a dragged thing, in front of all others
  bool isCameraTooFar(Vec3& wPos) const;
  bool NeedMoveThingToCenterArea(const ThingCtrller* thingCtrller, Vec3& dstWorldPos) const;
  void RevertScreenCamera();

  // Land
  void InitBlockAutoUnlock();  // opens land that costs nothing
  void __AddUnlockTip();       // puts signs on land that can be opened next
  void OpenLand(
      const std::shared_ptr<BlockInfo>& block);  // gives the player this land; the caller tells the server
  void ClickBlock(Vec3 clickPosition, bool isDoubleClick);
  void OfferLand(const BlockInfo& block);  // sells land that isn't open, or tells what it still needs
  void ShowBlockEdge(bool isShow, int blockId);

 protected:
  void Awake() override;
  void OnDestroy() override;

 private:
  void gatherFlower(const std::shared_ptr<PlantInfo>& flower, const std::shared_ptr<BuildingInfo>& field);
  Routine generateMap(Delegate<void()> progressCallback);
  void loadMapRelated(const std::string& key, const Ref<Object>& parent,
                      const Delegate<void()>& progressCallback);
  Routine Init2(Delegate<void()> done);
  Routine putThings(Delegate<void()> done);
  void addFakeBuildings();
  void parse(const BuildingInfoPtr& building, const std::shared_ptr<void>& missing);
  Routine playEntrance(Delegate<void()> done);
  Delegate<void()> whenShown_;
  void locateAndClampBoundary();
  void generateTruck();

  void ShowOpenLand(const std::shared_ptr<BlockInfo>& block);
  void ShowNewLand(int levelBefore);
  void ClearLand(const BlockInfo& block);
  void createBlockTip(int blockType, const std::shared_ptr<BlockInfo>& block, int id);
  // The first room of the flower shop. It opens together with the shop, so it needs no sign.
  int getFlowerShopDefaultBlockId() const;

  using AssetDone = std::function<void(const TemplatePtr& asset)>;
  void LoadThingAsset(const PutItemPtr& item, const AssetDone& done);
  void putThing(const PutItemPtr& item, ThingType thingType, const Done& done, bool sortDepth = false);
  Ref<Object> MakeThing(const TemplatePtr& asset, const PutItemPtr& item, bool sortDepth);
  // Finds the record, or makes one. A thing may have its record already, for example the flower shop.
  ThingOnMapPtr RecordOf(const PutItem& item, const Ref<Object>& thing = {});
  void Settle(const Ref<Object>& thing, const PutItem& item);
  static void ReportDuplicate(const PutItem& item);
  static void AddToDepth(ThingCtrller& thing, bool sortDepth);
  // Only for scripts: the highlighted cell.
  int validX() const { return curGrid ? curGrid->X() : 0; }
  int validY() const { return curGrid ? curGrid->Y() : 0; }

  Ref<Object> mapRoot;
  Ref<TouchCamera> mtc;
  Things thingsOnMap;
  std::vector<Ref<Object>> strays_;  // things without a record; they are removed with the others
  PutItemPtr predict;
  std::optional<Grid> curGrid;  // the highlighted cell
  double downTime = 0;
  bool isForWindow_ = false;  // the touch has begun on a window, or was meant for one that has closed since
  float m_DragMoveSpeed = 0.3f;  // speed of the camera at the screen's edge, in units a frame
  double lastDateTime = 0;       // when the making of the things began
};
