/*
 * Measures how long a window takes to build from its packed layout, and how long a clone of a
 * built one takes. Both benchmarks start from the same packed text and step the scene after each
 * round with the clock paused, so that destroyed objects don't pile up.
 */
#include <benchmark/benchmark.h>

#include "platform/assets/LayoutBuilder.h"
#include "platform/scene/Scene.h"

namespace {

// A window of 200 objects: a hundred buttons, each with a text.
std::string PackedWindow()
{
  const Layout::Element text{
      "object",
      {{"name", "Text", {}}, {"at", "0 5", {}}},
      {{"Label", {{"text", "Buy", {}}, {"fontSize", "26", {}}, {"outline", "#5a3620", {}}}, {}, {}}},
      {}};
  const Layout::Element button{
      "object",
      {{"name", "Button", {}}, {"at", "120 -40", {}}},
      {{"Sprite", {{"width", "156", {}}, {"height", "64", {}}, {"type", "Sliced", {}}}, {}, {}},
       {"Collider", {{"size", "156 64", {}}}, {}, {}},
       {"ButtonScale", {}, {}, {}},
       text},
      {}};
  Layout window;
  window.top = {"object", {{"name", "Window", {}}}, std::vector<Layout::Element>(100, button), {}};
  return window.Pack();
}

TemplatePtr Build(const std::string& packed)
{
  // The second callback ends the program, so no benchmark goes on after it was called.
  return LayoutBuilder([](std::string_view) { return nullptr; },
                       [](const Layout::Place&, const std::string&) { std::abort(); })
      .Build(*Layout::Unpack(packed));
}

// Destroyed objects are freed at the end of a frame.
void EndFrame(benchmark::State& state)
{
  state.PauseTiming();
  Scene::Step();
  state.ResumeTiming();
}

void BuildWindow(benchmark::State& state)
{
  const std::string packed = PackedWindow();
  for (auto _ : state) {
    // The result is dropped at once, so letting go of it is measured too.
    Build(packed);
    EndFrame(state);
  }
}
BENCHMARK(BuildWindow)->Unit(benchmark::kMicrosecond);

void CloneWindow(benchmark::State& state)
{
  // Built before the loop, so that only cloning and destroying are measured.
  const auto window = Build(PackedWindow());
  for (auto _ : state) {
    window->root->Clone()->DestroyNow();
    EndFrame(state);
  }
}
BENCHMARK(CloneWindow)->Unit(benchmark::kMicrosecond);

}  // namespace
