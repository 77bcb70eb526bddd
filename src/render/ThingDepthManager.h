#pragma once

#include <unordered_set>
#include <vector>

#include "core/basics/SingleInstance.h"
#include "render/DepthOrder.h"
#include "render/ISortableThing.h"

// Sorts all things and people of the town, and gives each of them its depth.
class ThingDepthManager : public SingleInstance<ThingDepthManager> {
  REFLECTED
 public:
  Event<> SortCompleteCallback;

  // A thing is in one of the two lists. Things that move are sorted again and again.
  void AddStaticThing(ISortableThing* thing, bool sortImmediately, bool showGridMark = false);
  void AddMovingThing(ISortableThing* thing, bool showGridMark = false);
  void DelThing(ISortableThing* thing);
  void ResetThings();

  void SortStaticThings() { SortAll(); }
  void SortMovingThings();
  void SortStaticThing(ISortableThing* thing);  // finds its place again

 protected:
  void Update() override;

 private:
  using Things = std::vector<Ref<ISortableThing>>;
  struct Placed {
    Ref<Object> object;
    DepthOrder::Footprint footprint;
    float z;
    bool operator==(const Placed&) const = default;
  };
  using Places = std::vector<Placed>;

  static bool Has(const Things& things, const ISortableThing* thing);
  static void Remove(Things& things, const ISortableThing* thing);
  void Add(Things& things, ISortableThing* thing);
  static std::optional<Placed> PlaceOf(const ISortableThing& thing);
  // Leaves out things that fail to say where they are. They keep their depth.
  void AddPlaces(const Things& things, Places& places, const ISortableThing* except = nullptr);
  static void SetDepth(Placed& thing, float z);
  // False when there is no room between its neighbours.
  static bool Insert(Placed& thing, const Places& others);
  void SortAll();

  Things statics_, movings_;
  // Things of both lists, to find one quickly while a whole town is added.
  std::unordered_set<const ISortableThing*> listed_;
  std::unordered_set<const ISortableThing*> failed_;  // these have been logged already
  Places sorted_;                                     // the static things in their order
  double nextSort_ = 0;
};
