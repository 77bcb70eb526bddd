// Compares a frame of the game with a bare program that gives the same quads to the same display.
#include "bench/drawing/BareProgram.h"
#include "platform/Platform.h"
#include "platform/input/Collider.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/sprites/MapSprite.h"
#include "platform/sprites/QuadBatch.h"
#include "platform/widgets/ButtonScale.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Sprite.h"

namespace {

constexpr int cells = 100, groundTiles = 500;

// Buildings and plants on 100 x 100 cells, over 500 tiles of ground. All of them are in view, and each is
// `pixels` wide. Over them there are as many buttons as on the main screen.
class Town {
 public:
  explicit Town(int thingCount, float pixels = 64)
  {
    Platform::Start({.isHeadless = true});
    const auto camera = Object::New("camera")->Add<Camera>();
    camera->layers = {"Map"};
    camera->halfHeight = 72;
    camera->object()->localPosition = {0, 64, -30};
    root = Object::New("map");
    root->SetLayer("Map");

    const TexturePtr sheet = Sheet();
    const auto ground = Object::New("ground", root)->Add<QuadBatch>();
    ground->depth = -1;
    ground->texture = sheet;
    for (int i = 0; i < groundTiles; i++) {
      places.push_back(PlaceOf(i * cells * cells / groundTiles));
      ground->quads.Add(places.back(), {0, 0, 0.125f, 0.125f}, {});
    }
    ground->Changed();
    for (int i = 0; i < thingCount; i++) {
      const auto image = std::make_shared<Image>(*Image::Whole(sheet));
      image->rect = {float(i % 8 * spriteSize), float(i / 8 % 8 * spriteSize), spriteSize, spriteSize};
      image->fullSize = {spriteSize, spriteSize};
      image->pixelsPerUnit = 5 * spriteSize / pixels;
      const Rect place = PlaceOf(i * 7 % thingCount * cells * cells / thingCount);
      places.push_back(place);
      const auto thing = Object::New("thing", root);
      things.push_back(thing);
      thing->localPosition = {place.center().x, place.center().y, place.center().y / 10};
      Object::New("bubble", thing)->SetActive(false);
      Object::New("body", thing)->Add<MapSprite>()->image = image;
    }
    AddButtons(sheet);
    Scene::Step();
  }
  ~Town() { Platform::Stop(); }

  Ref<Object> root;
  std::vector<Ref<Object>> things;
  std::vector<Rect> places;  // the places of all quads

 private:
  void AddButtons(const TexturePtr& sheet)
  {
    const auto camera = Object::New("UI camera")->Add<Camera>();
    camera->layers = {"UI"};
    camera->halfHeight = 360;
    const auto screen = Object::New("UI");
    screen->SetLayer("UI");
    screen->Add<Panel>();
    for (const float y : {328.0f, 264.0f, -328.0f}) {
      for (float x = -608; x < 640; x += spriteSize) {
        const auto button = Object::New("button", screen);
        button->localPosition = {x, y, 0};
        const auto sprite = button->Add<Sprite>();
        sprite->texture = sheet;
        sprite->textureRect = {0, 0, 0.125f, 0.125f};
        sprite->width = sprite->height = spriteSize;
        button->Add<Collider>()->size = {spriteSize, spriteSize};
        button->Add<ButtonScale>();
        places.push_back({x / 5 - 6.4f, 64 + y / 5 - 6.4f, 12.8f, 12.8f});
      }
    }
  }
  static Rect PlaceOf(int cell)
  {
    const float x = static_cast<float>(cell % cells), y = static_cast<float>(cell / cells);
    return {1.28f * (x - y) - 6.4f, 0.64f * (x + y) - 6.4f, 12.8f, 12.8f};
  }
};

// Moves `count` things nearer or farther away. Each call moves other things.
void MoveThings(Town& town, std::int64_t count)
{
  static size_t next = 0;
  for (; count > 0; count--) {
    Vec3& at = town.things[next++ % town.things.size()]->localPosition;
    at.z = std::fmod(at.z + 3, 12.8f);
  }
}

// Measures frames in which so many things have moved.
void DrawTown(benchmark::State& state)
{
  Town town(1500);
  const Rect view{-128, -8, 256, 144};
  CompareFrames(state, {town.places, view}, [&] {
    MoveThings(town, state.range(0));
    Scene::Step();
  });
}
BENCHMARK(DrawTown)->ArgName("moved")->Arg(0)->Arg(1)->Arg(100)->UseManualTime()->Unit(
    benchmark::kMillisecond);

// The things are as small as a dot, so that the time shows how long it takes to put them in order.
void OrderDots(benchmark::State& state)
{
  Town town(static_cast<int>(state.range(0)), 1);
  for (auto _ : state) {
    MoveThings(town, state.range(1));
    Scene::Step();
  }
}
BENCHMARK(OrderDots)
    ->ArgNames({"things", "moved"})
    ->ArgsProduct({{1500, 15000}, {0, 1, 100}})
    ->Unit(benchmark::kMillisecond);

}  // namespace
