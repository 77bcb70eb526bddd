#pragma once

#include <vector>

#include "core/SingleInstance.h"
#include "render/DepthOrder.h"
#include "render/ISortableThing.h"

// Keeps one drawing order of all that stands and walks in the town, and gives each thing its depth.
class ThingDepthManager : public SingleInstance<ThingDepthManager> {
  REFLECTED
 public:
  Event<> SortCompleteCallback;

  // A thing is in one of the two lists; those that move are sorted anew all the time.
  void AddStaticThing(ISortableThing* thing, bool sortImmediately, bool showGridMark = false);
  void AddMovingThing(ISortableThing* thing, bool showGridMark = false);
  void DelThing(ISortableThing* thing);
  void ResetThings();

  void SortStaticThings() { SortAll(); }
  void SortMovingThings() { SortAll(); }
  void SortStaticThing(ISortableThing* thing);  // puts that one in place again

 protected:
  void Update() override;

 private:
  using Things = std::vector<Ref<ISortableThing>>;
  struct Placed {
    Ref<Object> object;
    DepthOrder::Footprint footprint;
  };

  static bool Has(const Things& things, const ISortableThing* thing);
  static void Remove(Things& things, const ISortableThing* thing);
  static std::optional<DepthOrder::Footprint> FootprintOf(const ISortableThing& thing);
  void SortAll();
  bool Insert(const ISortableThing& thing);  // false when no place or no room is left

  Things statics, movings;
  double nextSort = 0;
};
