#pragma once

#include <unordered_map>
#include <vector>

#include "core/basics/Singleton.h"
#include "map/ground/MapCtrller.h"
#include "render/SimpleDepthSortableThing.h"

class ConstructionCtrller2;

// Describes a building or decoration that is put on the map.
class ConstructionItem2 : public PutItem {
 public:
  bool AlreadyInMap = false;  // it was there before

  std::shared_ptr<UtilityItem> Clone(const std::shared_ptr<UtilityItem>& dst) const override;
};

ENUM(ConstructType, None, Single, Continuous)

// Why something can't be dragged out of the build shop.
struct ConstructionCanntDragCode {
  static constexpr int LevelLock = 1, UpperLimit = 2, NotCollected = 3, EventLimit = 4;
  static std::string GetText(int code);
};

// Makes the thing on the map, with its controller, from the record of a building. It also decides where
// buildings may stand.
class ConstructionManager : public SingletonSimple<ConstructionManager> {
 public:
  void Put(const std::shared_ptr<ConstructionItem2>& item, bool alreadyInMap, const MapCtrller::Done& done,
           bool sortDepth);
  void BuildInstanceCallback(const PutItemPtr& item, const Ref<Object>& object);
  Ref<ThingCtrller> AddCtrller(const PutItem& item, const Ref<Object>& object);
  static void PlayPutEffect(const Grid& start, const Grid& end);  // dust around a thing that was just placed
  void MoveConstruction(const Grid& oldGrid, const Grid& newGrid);
  void Clear() { controllers_.clear(); }
  // The steps of a building. Written in `building/ConstructionSteps.cpp`, which is in a higher folder.
  Ref<ConstructionCtrller2> GetCtrller(const Grid& grid, int layer) const;
  // Pays for the next step and starts it. `done` is called only if that worked.
  void Upgrade(const BuildingInfoPtr& info, const Delegate<void()>& done);
  // Ends the building time of the player's own building, which needn't be on the map. The gems were paid
  // before.
  static bool EndStep(const BuildingInfo& info, int price);

  // Gives an object that isn't a building a place in the drawing order.
  static bool AddSimpleDepthSortableThing(const Ref<Object>& object, int startX, int startY, int xSize,
                                          int ySize, bool isMovingDepthThing, bool sortDepth, int priority);
  // The same with a controller: `kind` is the name of its class.
  static bool AddSimpleDepthCtrller(std::string_view kind, const Ref<Object>& object, int startX, int startY,
                                    int itemDefId, int xSize, int ySize, bool isMovingDepthThing,
                                    bool sortDepth);

  // Returns 0 if the thing may stand there. `ignore` is the thing that is being moved.
  int CanPut(int defId, const Grid& start, PutItemOrient orient, const Ref<Object>& ignore) const;
  int CanPut(int defId, const std::optional<Grid>& start, const std::optional<Grid>& end,
             const Ref<Object>& ignore) const;
  // A short reason for the player why the thing can't stand there. Empty when it can.
  std::string WhyNot(int defId, const Grid& start, const Grid& end, const Ref<Object>& ignore) const;
  // Tells the player this reason.
  void TellWhyNot(int defId, const Grid& start, const Grid& end, const Ref<Object>& ignore) const;
  static std::string WhyNowhere(int defId);  // the reason when no place for this thing was found
  static std::shared_ptr<BlockInfo> NeededLand(int defId);  // none when land of its kind is open
  Grid GetConstructionEndGrid(int defId, const Grid& start, PutItemOrient orient) const;
  bool isOverlayRoad(const Grid& start, const Grid& end) const;
  int CanDragAndDrop(int defId) const;  // returns 0 or a code of `ConstructionCanntDragCode`
  bool IsUserLevelUnlock(int constructionDefId) const;

 private:
  void BeginStep(const BuildingInfoPtr& info, int target, const Delegate<void()>& done);
  static void Register(ISortableThing* thing, bool isMoving, bool sortDepth);
  static bool SetSimpleItem(const Ref<ThingCtrller>& thing, const Grid& start, int itemDefId, int xSize,
                            int ySize, bool isMoving, bool sortDepth);

  std::unordered_map<Grid, std::vector<Ref<ThingCtrller>>> controllers_;  // by their first cell
};
