#pragma once

#include <optional>
#include <string>
#include <vector>

#include "map/things/PutItem.h"
#include "platform/base/Macros.h"

class ThingCtrller;
struct ThingDrop;

// Describes one kind of things in the town. Its feature fills it in. For an empty field the next wider kind
// counts.
struct ThingKind {
  using Controller = Ref<ThingCtrller> (*)(const Ref<Object>& thing);
  using Items = std::vector<PutItemPtr> (*)(const BuildingInfoPtr& building);
  using Drop = PutItemPtr (*)(const ThingDrop& drop);
  using Places = const std::vector<Grid>* (*)();
  using Facing = std::optional<PutItemOrient> (*)(const Grid& cell);

  std::string art;  // the layout "Thing/<art>" for things without a layout of their own
  // Adds a controller to things whose layout has none. `ThingKinds::Add<C>` adds a C.
  Controller controller = nullptr;
  // What is put on the map for a building when the town is loaded. By default that is the building itself.
  Items items = nullptr;
  // Called when a thing comes out of the build shop: it adds the thing to the town's data, tells the server,
  // and returns what is put on the map.
  Drop drop = nullptr;
  // The cells on which it must stay while it is dragged. By default it may go anywhere.
  Places places = nullptr;
  // How it must face on this cell. By default the player turns it.
  Facing facing = nullptr;
  bool isBuilding = false;  // the `ConstructionManager` puts it on the map, as a `ConstructionItem2`
};

// All kinds, found by the first digits of an id: a main type (25), a subtype (2502) or a single thing
// (25080002). The longest match counts. Each feature adds its kinds with a static object in its own source
// file:
//   REGISTER ThingKinds::Kind(25080002, {.controller = ThingKinds::Add<MineCtrller>});
// Several files may describe the same kind, but no field may be set twice.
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
  // For things that aren't put on the map here, because their feature does it.
  static std::vector<PutItemPtr> Nothing(const BuildingInfoPtr&) { return {}; }

  static ThingKind Of(const PutItem& item);
  static std::vector<PutItemPtr> ItemsOf(const BuildingInfoPtr& building);
  static std::optional<PutItemOrient> FacingAt(const PutItem& item, const Grid& cell);
};
