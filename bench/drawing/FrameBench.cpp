// What a frame costs against a bare program that hands the same quads to the same display: "times_bare" 1.1
// is a tenth more. Half of all frames are the bare program's, so that both feel the same load of the machine.
#include <SDL.h>
#include <benchmark/benchmark.h>

#include "bench/Allocations.h"
#include "bench/Timing.h"
#include "platform/Platform.h"
#include "platform/drawing/Display.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/sprites/MapSprite.h"
#include "platform/sprites/QuadBatch.h"

namespace {

constexpr int cells = 100, groundTiles = 500;
constexpr int sheetSize = 512, spriteSize = 64;

TexturePtr Sheet()
{
  std::vector<std::uint8_t> pixels;
  for (int y = 0; y < sheetSize; y++) {
    for (int x = 0; x < sheetSize; x++) {
      const float distance = std::hypot(x % spriteSize - 31.5f, y % spriteSize - 31.5f);
      const auto alpha = static_cast<std::uint8_t>(std::clamp((32 - distance) * 40, 0.0f, 255.0f));
      pixels.insert(pixels.end(), {std::uint8_t(x / 2), std::uint8_t(y / 2), 120, alpha});
    }
  }
  return Texture::FromPixels(sheetSize, sheetSize, std::move(pixels));
}

// Buildings and plants on 100 x 100 cells over 500 tiles of ground, all in view; each is so many pixels wide.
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
    Scene::Step();
  }
  ~Town() { Platform::Stop(); }

  Ref<Object> root;
  std::vector<Ref<Object>> things;
  std::vector<Rect> places;  // of all quads

 private:
  static Rect PlaceOf(int cell)
  {
    const float x = static_cast<float>(cell % cells), y = static_cast<float>(cell / cells);
    return {1.28f * (x - y) - 6.4f, 0.64f * (x + y) - 6.4f, 12.8f, 12.8f};
  }
};

// Draws the same quads with nothing around them.
class BareProgram {
 public:
  explicit BareProgram(const std::vector<Rect>& places) : places_(places)
  {
    const TexturePtr sheet = Sheet();
    renderer_ = SDL_GetRenderer(Display::window());
    texture_ =
        SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, sheetSize, sheetSize);
    SDL_UpdateTexture(texture_, nullptr, sheet->pixels().data(), sheetSize * 4);
    SDL_SetTextureBlendMode(texture_, SDL_BLENDMODE_BLEND);
    for (int i = 0; i < static_cast<int>(places.size()); i++) {
      for (const int corner : {0, 1, 2, 2, 3, 0}) indices_.push_back(i * 4 + corner);
    }
  }

  void Frame()
  {
    SDL_SetRenderDrawColor(renderer_, 143, 184, 107, 255);
    SDL_RenderClear(renderer_);
    vertices_.clear();
    const float scale = 720 / 144.0f;
    for (size_t i = 0; i < places_.size(); i++) {
      const Rect& place = places_[i];
      const float u = float(i % 8) / 8, v = float(i / 8 % 8) / 8, size = 0.125f;
      const float left = 640 + place.x * scale, right = left + place.width * scale;
      const float bottom = 360 - (place.y - 64) * scale, top = bottom - place.height * scale;
      vertices_.push_back({{left, bottom}, {255, 255, 255, 255}, {u, v + size}});
      vertices_.push_back({{left, top}, {255, 255, 255, 255}, {u, v}});
      vertices_.push_back({{right, top}, {255, 255, 255, 255}, {u + size, v}});
      vertices_.push_back({{right, bottom}, {255, 255, 255, 255}, {u + size, v + size}});
    }
    SDL_RenderGeometry(renderer_, texture_, vertices_.data(), static_cast<int>(vertices_.size()),
                       indices_.data(), static_cast<int>(indices_.size()));
    SDL_RenderPresent(renderer_);
  }

 private:
  const std::vector<Rect>& places_;
  SDL_Renderer* renderer_;
  SDL_Texture* texture_;
  std::vector<SDL_Vertex> vertices_;
  std::vector<int> indices_;
};

// Moves some things nearer or farther, others each time.
void MoveThings(Town& town, std::int64_t count)
{
  static size_t next = 0;
  for (; count > 0; count--) {
    Vec3& at = town.things[next++ % town.things.size()]->localPosition;
    at.z = std::fmod(at.z + 3, 12.8f);
  }
}

// Frames of the town and of the bare program by turns, after so many things have moved.
void DrawTown(benchmark::State& state)
{
  Town town(1500);
  BareProgram program(town.places);
  std::vector<double> own, bare;
  int allocated = 0;
  for (auto _ : state) {
    MoveThings(town, state.range(0));
    const int before = Allocations::count;
    own.push_back(Time(Scene::Step));
    allocated = Allocations::count - before;
    state.SetIterationTime(own.back());
    bare.push_back(Time([&] { program.Frame(); }));
  }
  state.counters["times_bare"] = Median(own) / Median(bare);
  state.counters["allocations"] = allocated;
}
BENCHMARK(DrawTown)->ArgName("moved")->Arg(0)->Arg(1)->Arg(100)->UseManualTime()->Unit(
    benchmark::kMillisecond);

// Things as small as a dot, so that putting them in order shows in the time.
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
