#pragma once

#include <unordered_map>
#include <vector>

#include "core/Singleton.h"
#include "map/MapCtrller.h"
#include "render/SimpleDepthSortableThing.h"

class ConstructionCtrller2;

// What a building or decoration is put on the map with.
class ConstructionItem2 : public PutItem {
 public:
  bool AlreadyInMap = false;  // it isn't new there

  std::shared_ptr<UtilityItem> Clone(const std::shared_ptr<UtilityItem>& dst) const override;
};

ENUM(ConstructType, None, Single, Continuous)

// Why something can't be dragged out of the build shop.
struct ConstructionCanntDragCode {
  static constexpr int LevelLock = 1, UpperLimit = 2, NotCollected = 3, EventLimit = 4;
  static std::string GetText(int code);
};

// Turns the record of a building into a thing on the map with its controller, and says where buildings may
// stand.
class ConstructionManager : public SingletonSimple<ConstructionManager> {
 public:
  void Put(const std::shared_ptr<ConstructionItem2>& item, bool alreadyInMap, const MapCtrller::Done& done,
           bool sortDepth);
  void BuildInstanceCallback(const PutItemPtr& item, const Ref<Object>& object);
  Ref<ThingCtrller> AddCtrller(const PutItem& item, const Ref<Object>& object);
  static void PlayPutEffect(const Grid& start, const Grid& end);  // dust around what is set down
  void MoveConstruction(const Grid& oldGrid, const Grid& newGrid);
  Ref<ConstructionCtrller2> GetCtrller(const Grid& grid, int layer) const;
  void Clear() { controllers.clear(); }
  // Pays for the next step of a building and begins it; `done` only if that went well.
  void Upgrade(const BuildingInfoPtr& info, const Delegate<void()>& done);

  // A place in the drawing order for an object that is no building.
  template <class T>
  bool AddSimpleDepthSortableThing(const Ref<Object>& object, int startX, int startY, int xSize, int ySize,
                                   bool isMovingDepthThing, bool sortDepth, int priority)
  {
    if (!object) return false;
    auto thing = object->Get<T>();
    if (!thing) thing = object->Add<T>();
    thing->Start = Grid(startX, startY);
    thing->End = Grid(startX + xSize - 1, startY + ySize - 1);
    thing->Priority = priority;
    Register(thing.get(), isMovingDepthThing, sortDepth);
    return true;
  }
  // The same with a controller of the kind T.
  template <class T>
  bool AddSimpleDepthCtrller(const Ref<Object>& object, int startX, int startY, int itemDefId, int xSize,
                             int ySize, bool isMovingDepthThing, bool sortDepth)
  {
    if (!object) return false;
    auto thing = object->Get<ThingCtrller>();
    if (!thing) thing = object->Add<T>();
    return SetSimpleItem(thing, Grid(startX, startY), itemDefId, xSize, ySize, isMovingDepthThing, sortDepth);
  }

  // 0 when it may stand there. `ignore` is the thing that is moved.
  int CanPut(int defId, const Grid& start, PutItemOrient orient, const Ref<Object>& ignore) const;
  int CanPut(int defId, const std::optional<Grid>& start, const std::optional<Grid>& end,
             const Ref<Object>& ignore) const;
  // In a few words; empty when nothing keeps it from standing there.
  std::string WhyNot(int defId, const Grid& start, const Grid& end, const Ref<Object>& ignore) const;
  static Grid GetConstructionEndGrid(int defId, const Grid& start, PutItemOrient orient);
  static bool isOverlayRoad(const Grid& start, const Grid& end);
  int CanDragAndDrop(int defId) const;  // 0, or a code of `ConstructionCanntDragCode`
  static bool IsUserLevelUnlock(int constructionDefId);

 private:
  void BeginStep(const BuildingInfoPtr& info, int target, const Delegate<void()>& done);
  static void Register(ISortableThing* thing, bool isMoving, bool sortDepth);
  static bool SetSimpleItem(const Ref<ThingCtrller>& thing, const Grid& start, int itemDefId, int xSize,
                            int ySize, bool isMoving, bool sortDepth);

  std::unordered_map<Grid, std::vector<Ref<ThingCtrller>>> controllers;  // by start cell
};
