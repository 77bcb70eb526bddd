// A hundred rewards fly to their counter at once, with their numbers. A frame may take 1.3 times as long as
// in a bare program that gives as many quads to the same display.
#include "bench/Stage.h"
#include "bench/drawing/BareProgram.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Panel.h"
#include "ui/tips/UIAnimationHelper.h"

namespace {

constexpr int rewards = 100, coins = 11000001;

class Flight {
 public:
  Flight()
  {
    stage_.root->Add<Panel>();
    const auto flights = Object::New("Flights", stage_.root)->Add<UIAnimationHelper>();
    flights->m_ItemMoveSpeed = 0.1f;  // so slow that they fly during the whole measurement
    for (int i = 0; i < rewards; i++) {
      const Vec2 from(static_cast<float>(i % 20 * 60 + 70), static_cast<float>(i / 20 * 120 + 60));
      flights->MoveCurrency(coins, i, from, {640, 700});
    }
    for (int i = 0; i < 100; i++) Scene::Step();
    for (const auto& part : stage_.root->GetInChildren<Renderer>()) Note(*part);
  }

  std::vector<Rect> places;  // the places of all quads

 private:
  void Note(Renderer& part)
  {
    Quads quads;
    part.OnFill(quads);
    for (size_t i = 0; i < quads.vertices.size(); i += 4) {
      const Vec3 at = part.object()->position();
      const auto &low = quads.vertices[i], &high = quads.vertices[i + 2];
      places.push_back({at.x + low.x, at.y + low.y, high.x - low.x, high.y - low.y});
    }
  }

  const Stage stage_;
};

void DrawFlight(benchmark::State& state)
{
  const Flight flight;
  CompareFrames(state, {flight.places, {-640, -360, 1280, 720}}, [] { Scene::Step(); });
  state.counters["quads"] = static_cast<double>(flight.places.size());
}
BENCHMARK(DrawFlight)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
