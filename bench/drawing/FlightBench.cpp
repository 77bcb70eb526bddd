// A hundred rewards that fly over the screen at once, each with a tail of sparks, against a bare program that
// hands as many quads to the same display.
#include "bench/drawing/BareProgram.h"
#include "platform/Platform.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/sprites/Particles.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Sprite.h"

namespace {

constexpr int rewards = 100, sparks = 10;

class Flight {
 public:
  Flight()
  {
    Platform::Start({.isHeadless = true});
    const auto camera = Object::New("camera")->Add<Camera>();
    camera->layers = {"UI"};
    camera->halfHeight = 360;
    const auto root = Object::New("UI");
    root->SetLayer("UI");
    root->Add<Panel>();
    const TexturePtr sheet = Sheet();
    const auto image = std::make_shared<Image>(*Image::Whole(sheet));
    image->rect = {0, 0, spriteSize, spriteSize};
    image->fullSize = {spriteSize, spriteSize};
    for (int i = 0; i < rewards; i++) {
      const auto reward = Object::New("reward", root);
      reward->localPosition = {static_cast<float>(i % 20 * 60 - 570), static_cast<float>(i / 20 * 60 - 300)};
      const auto sprite = reward->Add<Sprite>();
      sprite->image = image;
      sprite->width = sprite->height = spriteSize;
      sprite->depth = 1;
      const Vec3 from = reward->localPosition;
      ValueTween::Begin(*reward, ValueTween::Kind::Position, 1, {-from.x, -from.y, 0, 0})->style =
          Tween::Style::PingPong;
      const auto inner = Object::New("sparks", reward);
      inner->localScale = {100, 100, 1};
      const auto tail = inner->Add<Particles>();
      tail->image = image;
      tail->life = 0.5f;
      tail->rate = sparks / tail->life;
      places.push_back({from.x - 32, from.y - 32, spriteSize, spriteSize});
      for (int k = 0; k < sparks; k++) places.push_back({from.x - 10, from.y - 10 + 5.0f * k, 20, 20});
    }
    for (int i = 0; i < 100; i++) Scene::Step();
  }
  ~Flight() { Platform::Stop(); }

  std::vector<Rect> places;  // of all quads
};

void DrawFlight(benchmark::State& state)
{
  const Flight flight;
  CompareFrames(state, {flight.places, {-640, -360, 1280, 720}}, [] { Scene::Step(); });
}
BENCHMARK(DrawFlight)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
