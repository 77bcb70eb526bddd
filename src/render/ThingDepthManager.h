#pragma once

#include <unordered_set>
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
  void SortMovingThings();
  void SortStaticThing(ISortableThing* thing);  // puts that one in place again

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
  // Without those that fail to say where they are: they keep the depth that they have.
  void AddPlaces(const Things& things, Places& places, const ISortableThing* except = nullptr);
  static void SetDepth(Placed& thing, float z);
  static bool Insert(Placed& thing, const Places& others);  // false when no place or no room is left
  void SortAll();

  Things statics, movings;
  std::unordered_set<const ISortableThing*> listed;  // in one of them: a whole town comes in at once
  std::unordered_set<const ISortableThing*>
      failed;     // have been logged: they are asked several times a second
  Places sorted;  // the static ones, as they were put in order
  double nextSort = 0;
};
