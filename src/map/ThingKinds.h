#pragma once

#include <string>
#include <vector>

#include "map/PutItem.h"

class ThingCtrller;
struct ThingDrop;

// One kind of things in the town, as its feature describes it. What it leaves out holds as for the wider
// kind.
struct ThingKind {
  using Controller = Ref<ThingCtrller> (*)(const Ref<Object>& thing);
  using Items = std::vector<PutItemPtr> (*)(const BuildingInfoPtr& building);
  using Drop = PutItemPtr (*)(const ThingDrop& drop);

  std::string art;  // the layout "Thing/<art>" of those that have none of their own
  // Added to things whose layout brings no controller; `ThingKinds::Add<C>` is one that adds a C.
  Controller controller = nullptr;
  // With what a building of the town is put on the map as that loads: itself, unless this says otherwise.
  Items items = nullptr;
  // Enters in the books of the town what comes out of the build shop, tells the server, and answers with what
  // it is put on the map.
  Drop drop = nullptr;
  bool isBuilding = false;  // put by the `ConstructionManager`, with a `ConstructionItem2`
};

// The kinds by the beginning of their ids: a main type (25), a subtype (2502) or a single thing (25080002).
// The closest one counts. Each feature adds its own with a static object of its own source file:
//   static const ThingKinds::Kind mine(25080002, {.controller = ThingKinds::Add<MineCtrller>});
// Several files may speak of one kind, but each only of what the others leave out.
class ThingKinds {
 public:
  struct Kind {
    Kind(int id, const ThingKind& kind);
    Kind(ThingType type, const ThingKind& kind) : Kind(static_cast<int>(type), kind) {}
  };
  template <class C>
  static Ref<ThingCtrller> Add(const Ref<Object>& thing)
  {
    return thing->Add<C>();
  }
  // For what the map doesn't put, because its feature does.
  static std::vector<PutItemPtr> Nothing(const BuildingInfoPtr&) { return {}; }

  static ThingKind Of(const PutItem& item);
  static std::vector<PutItemPtr> ItemsOf(const BuildingInfoPtr& building);
};
