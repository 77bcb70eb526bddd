// Measures a large town that the player sees from far above, with people walking through it.
#include <random>

#include "bench/drawing/BareProgram.h"
#include "core/grid/MapMath.h"
#include "platform/Platform.h"
#include "platform/input/TouchCamera.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/sprites/MapSprite.h"
#include "platform/sprites/QuadBatch.h"
#include "render/DepthOrder.h"
#include "render/SimpleDepthSortableThing.h"
#include "render/SkeletonAnimationPlayer.h"
#include "render/ThingDepthManager.h"

namespace {

constexpr int cells = 100;

// A person of seven pictures that swing while it walks.
constexpr const char* person = R"({
  "atlas": "people",
  "bones": [{"name": "body", "y": 20}, {"name": "head", "parent": "body", "y": 14},
            {"name": "arm1", "parent": "body", "x": -6}, {"name": "arm2", "parent": "body", "x": 6},
            {"name": "leg1", "parent": "body", "x": -3, "y": -12}, {"name": "leg2", "parent": "body", "x": 3, "y": -12},
            {"name": "hat", "parent": "head", "y": 8}],
  "slots": [{"name": "arm1", "bone": "arm1", "attachment": "a"}, {"name": "leg1", "bone": "leg1", "attachment": "a"},
            {"name": "leg2", "bone": "leg2", "attachment": "a"}, {"name": "body", "bone": "body", "attachment": "a"},
            {"name": "head", "bone": "head", "attachment": "a"}, {"name": "hat", "bone": "hat", "attachment": "a"},
            {"name": "arm2", "bone": "arm2", "attachment": "a"}],
  "skins": {"default": {
    "arm1": {"a": {"image": "a"}}, "arm2": {"a": {"image": "a"}}, "leg1": {"a": {"image": "a"}},
    "leg2": {"a": {"image": "a"}}, "body": {"a": {"image": "a"}}, "head": {"a": {"image": "a"}},
    "hat": {"a": {"image": "a"}}}},
  "animations": {"walk": {"bones": {
    "arm1": {"turn": [[0, -30], [0.4, 30], [0.8, -30]]}, "arm2": {"turn": [[0, 30], [0.4, -30], [0.8, 30]]},
    "leg1": {"turn": [[0, 25], [0.4, -25], [0.8, 25]]}, "leg2": {"turn": [[0, -25], [0.4, 25], [0.8, -25]]},
    "body": {"move": [[0, 0, 0], [0.2, 0, 1], [0.4, 0, 0]]}}}}})";
// Has to match the number of slots in `person`, because AddWalkers counts so many quads for each
// walker.
constexpr int partsOfPerson = 7;

// Builds the scene and, at the same time, the list of quads that the bare program has to draw.
// Whatever adds a picture to the scene must also call Count, or the two sides of the comparison no
// longer draw the same amount.
class Town {
 public:
  Town(int thingCount, int walkerCount)
  {
    Platform::Start({.isHeadless = true});
    const auto camera = Object::New("camera")->Add<Camera>();
    camera->layers = {"Map"};
    camera->object()->localPosition = {0, 64, -30};
    camera->object()->Add<TouchCamera>()->SetZoom(0);  // as far away as the player can zoom
    // Read only after the zoom is set, because Count and AddWalkers below depend on the final
    // view.
    view = camera->view();
    root_ = Object::New("map");
    root_->SetLayer("Map");
    const auto ground = Object::New("ground", root_)->Add<QuadBatch>();
    ground->texture = sheet_;
    // Farther from the camera, which is at z = -30, than the walkers at 0.
    ground->object()->localPosition.z = 10;
    // One tile covers 4 x 4 cells, so there are 25 * 25 = 625 tiles.
    for (int x = 0; x < cells; x += 4) {
      for (int y = 0; y < cells; y += 4) {
        const Vec2 at = Grid(x, y).Position();
        const Rect tile{at.x - 5.12f, at.y, 10.24f, 5.12f};
        ground->quads.Add(tile, {0, 0, 0.125f, 0.125f}, {});
        Count(tile);
      }
    }
    ground->Changed();
    // Steps of 37 cells scatter the things instead of filling row after row: thing 3 has the
    // number 111 and stands on cell (11, 1). As 37 and 10,000 have no common factor, no cell is
    // used twice up to 10,000 things.
    for (int i = 0; i < thingCount; i++) AddThing(Grid(i * 37 % cells, i * 37 / cells % cells));
    AddWalkers(walkerCount);
    // The things that stand still are sorted once, after all of them have been added. The first
    // frame is also drawn here, outside the measurement.
    ThingDepthManager::Instance()->SortStaticThings();
    Scene::Step();
  }
  ~Town() { Platform::Stop(); }

  // Moves walkers with even and odd numbers in opposite directions. Their footprint has to follow
  // the new position, because Start and End don't change by themselves. `places` keeps the quads
  // where the walkers began.
  void Walk()
  {
    for (size_t i = 0; i < walkers_.size(); i++) {
      Object& walker = *walkers_[i]->object();
      const Vec2 step = MapMath::XVector * (0.02f * (i % 2 ? 1.0f : -1.0f));
      walker.localPosition.x += step.x;
      walker.localPosition.y += step.y;
      walkers_[i]->Start = walkers_[i]->End = MapMath::WorldPosToGrid(walker.position());
    }
  }

  Rect view;
  std::vector<Rect> places;  // the places of all quads in view

 private:
  // Keeps a quad if it overlaps the view, even partly. Touching the edge isn't enough: with a view
  // that begins at x = 0, a tile from -5 to 5.24 counts, but one from -10.24 to 0 doesn't.
  void Count(Rect place)
  {
    const bool isSeen = place.x < view.x + view.width && view.x < place.x + place.width &&
                        place.y < view.y + view.height && view.y < place.y + place.height;
    if (isSeen) places.push_back(place);
  }
  // Takes one of the 8 x 8 pictures on the sheet, and numbers from 64 on begin again. Number 13 is
  // column 5 in row 1. Each call makes an Image of its own, but they share the texture.
  ImagePtr Picture(int number, float pixelsPerUnit) const
  {
    const auto image = std::make_shared<Image>(*Image::Whole(sheet_));
    image->rect = {float(number % 8 * spriteSize), float(number / 8 % 8 * spriteSize), spriteSize,
                   spriteSize};
    image->fullSize = {spriteSize, spriteSize};
    image->pixelsPerUnit = pixelsPerUnit;
    return image;
  }
  void AddThing(Grid cell)
  {
    constexpr float width = 5.12f;
    const Ref<Object> thing = Object::New("thing", root_);
    thing->localPosition = Vec3(cell.Position());
    const auto sprite = Object::New("body", thing)->Add<MapSprite>();
    // With this scale the picture is 5.12 units wide, whatever spriteSize is, and that agrees with
    // the rectangle given to Count.
    sprite->image = Picture(cell.X(), spriteSize / width);
    const auto place = thing->Add<SimpleDepthSortableThing>();
    place->Start = cell;
    place->End = cell + Grid(1, 1);
    ThingDepthManager::Instance()->AddStaticThing(place.get(), false);
    Count({cell.Position().x - width / 2, cell.Position().y - width / 2, width, width});
  }
  void AddWalkers(int count)
  {
    // The skeleton is read once and shared by all walkers. Each attachment gets the same picture,
    // whatever name it asks for.
    const SkeletonPtr data =
        SkeletonData::Read(person, "person", [&](const std::string&) { return Picture(3, 1); });
    for (int i = 0; i < count; i++) {
      const Ref<Object> walker = Object::New("walker", root_);
      // Ten walkers in a row, beginning a fifth of the view away from its edge. Walker 37 is in
      // column 7 and row 3, at 0.62 of the width and 0.5 of the height. With 60 walkers the last
      // row is at 0.7.
      walker->localPosition = {view.x + view.width * (0.2f + 0.6f * float(i % 10) / 10),
                               view.y + view.height * (0.2f + 0.6f * float(i / 10) / 6), 0};
      const auto player = walker->Add<SkeletonAnimationPlayer>();
      player->SetData(data);
      player->Play("walk");
      walkers_.push_back(walker->Add<SimpleDepthSortableThing>());
      ThingDepthManager::Instance()->AddMovingThing(walkers_.back().get());
      // Reckons 25 pixels to a unit. All seven parts are counted at the same place, so for the
      // bare program they lie on top of each other and the swinging is left out.
      constexpr float size = spriteSize / 25.0f;
      for (int part = 0; part < partsOfPerson; part++)
        Count({walker->localPosition.x - size / 2, walker->localPosition.y, size, size});
    }
  }

  const TexturePtr sheet_ = Sheet();
  Ref<Object> root_;
  std::vector<Ref<SimpleDepthSortableThing>> walkers_;
};

// Walks before each step, so that a measured frame includes putting the moved walkers in order.
// "quads" tells how many quads are in view, which can be fewer than the scene holds.
void DrawWalkedTown(benchmark::State& state)
{
  Town town(3000, static_cast<int>(state.range(0)));
  CompareFrames(state, {town.places, town.view}, [&] {
    town.Walk();
    Scene::Step();
  });
  state.counters["quads"] = static_cast<double>(town.places.size());
}
BENCHMARK(DrawWalkedTown)
    ->ArgName("walkers")
    ->Arg(0)
    ->Arg(60)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

// Puts all things in order from the beginning. They stand as close together as in a full town.
void OrderTown(benchmark::State& state)
{
  const int count = static_cast<int>(state.range(0));
  // Keeps the density of 3000 things on 100 x 100 cells: 30000 things get a side of 316. The
  // product has to fit into an int, which it does up to 214,748 things.
  const int side = static_cast<int>(std::sqrt(count * cells * cells / 3000));
  // The fixed seed gives the same things in each run, so that results can be compared.
  std::mt19937 random(1);
  std::vector<DepthOrder::Footprint> things;
  for (int i = 0; i < count; i++) {
    // The size is 0, 1 or 2, so a footprint ends up to two cells after its start.
    const int x = random() % side, y = random() % side, size = random() % 3;
    things.push_back({x, y, x + size, y + size, static_cast<int>(random() % 5)});
  }
  for (auto _ : state) benchmark::DoNotOptimize(DepthOrder::FrontToBack(things));
}
BENCHMARK(OrderTown)->ArgName("things")->Arg(3000)->Arg(30000)->Unit(benchmark::kMillisecond);

}  // namespace
