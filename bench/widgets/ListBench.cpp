// Measures how long it takes to open a list and to scroll it by finger, with few and with many lines. One
// list is plain, and the other is the list of a depot. "times_short" tells how much longer 3,000 lines take
// than 30: 1.1 is a tenth more. Scrolling must not ask for memory.
#include <benchmark/benchmark.h>

#include <map>

#include "bench/Allocations.h"
#include "bench/Stage.h"
#include "bench/Timing.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "items/goods/ItemInfo.h"
#include "platform/assets/Template.h"
#include "platform/input/Collider.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/ButtonScale.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/WrapList.h"
#include "ui/lists/DataWrapContent.h"

namespace {

constexpr int lineHeight = 90, linesInView = 6, lineWidth = 700;

// A list whose lines have a background, a picture, a name, a number and a button.
class List {
 public:
  explicit List(int count)
  {
    const auto view = Object::New("view", Scene::FindTag("GuiRoot"));
    window_ = view;
    const auto panel = view->Add<Panel>();
    panel->clips = true;
    panel->clipRegion = {0, 0, lineWidth, linesInView * lineHeight};
    view->Add<ScrollView>();
    const auto lines = Object::New("lines", view);
    lines->localPosition.y = (linesInView - 1) * lineHeight / 2.0f;
    for (int i = 0; i <= linesInView; i++) AddLine(lines, i);
    const auto list = lines->Add<WrapList>();
    list->itemSize = lineHeight;
    list->minIndex = 1 - count;
    list->onInitializeItem = [this](Object* line, int, int index) {
      filled++;
      line->Find("name")->Get<Label>()->SetText("Neighbour");
      line->Find("number")->Get<Label>()->SetText(std::to_string(1 - index));
    };
  }
  ~List() { window_->DestroyNow(); }

  void Show(bool isShown) { window_->SetActive(isShown); }
  int filled = 0;  // how often a line was filled

 private:
  static void AddLine(const Ref<Object>& lines, int place)
  {
    const auto line = AddPicture("line", lines, {0, static_cast<float>(-place * lineHeight)}, lineWidth, 86);
    line->Add<Collider>()->size = {lineWidth, lineHeight};
    AddPicture("picture", line, {-300, 0}, 70, 70);
    for (const auto& [name, x] : {std::pair("name", -100.0f), std::pair("number", 100.0f)}) {
      const auto text = Object::New(name, line);
      text->localPosition.x = x;
      text->Add<Label>()->depth = 1;
      text->Get<Label>()->width = 200;
    }
    const auto button = AddPicture("button", line, {280, 0}, 120, 60);
    button->Add<Collider>()->size = {120, 60};
    button->Add<ButtonScale>();
    EventListener::Get(*button);
  }
  static Ref<Object> AddPicture(const char* name, const Ref<Object>& parent, Vec3 at, int width, int height)
  {
    static const TexturePtr white = Texture::FromPixels(1, 1, {255, 255, 255, 255});
    const auto picture = Object::New(name, parent);
    picture->localPosition = at;
    const auto sprite = picture->Add<Sprite>();
    sprite->texture = white;
    sprite->width = width;
    sprite->height = height;
    return picture;
  }

  Ref<Object> window_;
};

// The list of a depot's window with `count` goods. The goods are made only once, as in the game they exist
// before the window.
class DepotList {
 public:
  explicit DepotList(int count)
  {
    const auto loader = KelEngine::KStaticAssetLoader::Load("Views/StoragePanel.prefab.unity3d", {},
                                                            KelEngine::LoaderMode::Sync);
    const auto window = std::dynamic_pointer_cast<Template>(loader->TheAsset());
    window_ = window->root->Find("Frame/List")->Clone(Scene::FindTag("GuiRoot"));
    window_->Get<DataWrapContent>()->SetDatas(Goods(count), true);
  }
  ~DepotList() { window_->DestroyNow(); }
  void Show(bool isShown) { window_->SetActive(isShown); }

 private:
  static const Args& Goods(int count)
  {
    static std::map<int, Args> known;
    Args& goods = known[count];
    while (static_cast<int>(goods.size()) < count)
      goods.emplace_back(std::make_shared<ItemInfo>(40010001 + static_cast<int>(goods.size()) % 9, nullptr));
    return goods;
  }

  Ref<Object> window_;
};

// Measures until the first picture of the list.
template <class List>
void OpenList(benchmark::State& state)
{
  const Stage stage;
  std::vector<double> many, few;
  const auto open = [](int count) {
    std::unique_ptr<List> list;
    const double time = Time([&] {
      list = std::make_unique<List>(count);
      Scene::Step();
    });
    list = nullptr;
    Scene::Step();
    return time;
  };
  for (auto _ : state) {
    few.push_back(open(30));
    many.push_back(open(3000));
    state.SetIterationTime(many.back());
  }
  state.counters["times_short"] = Median(many) / Median(few);
}
BENCHMARK(OpenList<List>)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(OpenList<DepotList>)->UseManualTime()->Unit(benchmark::kMillisecond);

// Measures while a finger moves up and down over the list.
template <class List>
void ScrollList(benchmark::State& state)
{
  const Stage stage;
  List few(30), many(3000);
  int frame = 0, allocated = 0;
  std::vector<double> times[2];
  const auto scroll = [&] {
    const int way = frame % 40;
    Input::Put(0, Vec2{600, 160.0f + 20 * static_cast<float>(way < 20 ? way : 40 - way)});
    Scene::Step();
  };
  const auto sweep = [&](List& shown, List& hidden) {
    hidden.Show(false);
    shown.Show(true);
    Input::Put(0, {});
    Scene::Step();
    Scene::Step();
    for (frame = 0; frame <= 40; frame++) scroll();  // what the list needs only once is made here
    const int before = Allocations::count;
    const double time = Time([&] {
      for (; frame <= 120; frame++) scroll();
    });
    allocated = Allocations::count - before;
    return time / 80;
  };
  for (auto _ : state) {
    times[0].push_back(sweep(few, many));
    times[1].push_back(sweep(many, few));
    state.SetIterationTime(times[1].back());
  }
  state.counters["times_short"] = Undisturbed(times[1]) / Undisturbed(times[0]);
  state.counters["allocations"] = allocated;
  if constexpr (requires { many.filled; })
    state.counters["lines"] = many.filled / static_cast<double>(times[1].size());
}
BENCHMARK(ScrollList<List>)->UseManualTime()->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK(ScrollList<DepotList>)->UseManualTime()->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace
