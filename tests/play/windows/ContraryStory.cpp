// The beginner's guide with a player who first does everything except what June says. There is a test for
// each group of steps in the guide's table, so new ones are tested without any change here.

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

#include "config/ConfigManager.h"
#include "config/data/npcs.h"
#include "engine/messages/GlobalBubble.h"
#include "gallery/Finger.h"
#include "items/goods/ItemProxy.h"
#include "items/town/UserDataManager.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Ui.h"
#include "production/mine/MineProxy.h"
#include "tests/play/game/Play.h"
#include "tests/play/players/Pupil.h"
#include "ui/drag/UIDragDropItem.h"

namespace {

using namespace Ids;
constexpr int lavender = 40010004;
const std::string root = "UI Root/", buildButton = root + "GameMainUI/BottomLeftAnchor/Build",
                  shelves = root + "FlowerStandSellUI/Frame/";

std::map<std::string, int> Wealth()
{
  const auto* player = UserDataManager::Instance();
  return {{"experience", player->UserExp()},
          {"coins", player->GetCurrency(coins)},
          {"gems", player->GetCurrency(gems)},
          {"tulips", ItemProxy::Instance()->GetItemCount(tulip)}};
}

class ContraryStory : public Play, public testing::WithParamInterface<int> {
 protected:
  static BeginnerGuidance* June() { return BeginnerGuidance::Instance(); }
  static auto Steps(int lesson)
  {
    std::vector<Vd_game_guideConfig> steps;
    for (const auto& row : ConfigManager::FindTable<Vd_game_guideConfig>()) {
      if (row.guideGroup == lesson) steps.push_back(row);
    }
    return steps;
  }

  // Leave out lessons that follow another one, that are about other towns, or whose windows don't exist yet.
  static bool IsTaughtAtHome()
  {
    const auto steps = Steps(GetParam());
    return !steps.empty() && std::ranges::all_of(steps, Pupil::IsBuilt) &&
           (GetParam() <= 2 || steps[0].trigger == BeginnerGuidance::Trigger1);
  }

  // Starts the game just before this lesson, with a new player: what players sell on the market stays there.
  bool Begins()
  {
    name = "Robin" + std::to_string(++players);
    Game::SetLessons(name, true);
    // The others are done. The last ones in the list are those before this lesson.
    constexpr int lessons = 23;
    Json done = Json::List();
    const auto add = [&](int first, int end) {
      for (int lesson = first; lesson < end; lesson++) {
        for (const auto& row : Steps(lesson))
          done.list().push_back(std::to_string(lesson) + "_" + std::to_string(row.step));
      }
    };
    if (GetParam() > 2) add(GetParam() + 1, lessons + 1);
    add(1, std::min(GetParam(), lessons + 1));
    Json records;
    records["profileInfoList"]["210"]["info"] = done.ToText();
    const int level = std::max(1, Steps(GetParam())[0].triggerValue);
    return game.LogIn(
               name, {.level = level,
                      .items = {{coins, 5000}, {tulip, 9}, {lavender, 9}, {deed, 1}, {MineProxy::pickaxe, 1}},
                      .rows = Steps(GetParam())[0].parentLevel == bed ? BusyBeds() : "",
                      .records = records}) &&
           HearsJune();
  }
  // June speaks of another bed while something grows in all others.
  static std::string BusyBeds()
  {
    std::string rows;
    for (const char* const cell : {"48\t54", "50\t54", "52\t54", "48\t56", "50\t56", "52\t56"})
      rows += "crop\t" + std::to_string(rose) + "\t" + cell + "\t99999\n";
    return rows;
  }
  // On a busy machine this may take long. When the key step of the lesson is done, June may say nothing more.
  bool HearsJune() const
  {
    return game.Until([] { return !Pupil::IsOver() || June()->IsGroupKeyCompleted(GetParam()); });
  }
  bool GoesOn() const
  {
    const bool isLearned = June()->IsGroupKeyCompleted(GetParam());
    return (isLearned ? pupil.HearsMore(12) : pupil.HearsMore()) &&
           Pupil::Step().starts_with(std::to_string(GetParam()) + "/");
  }

  // At the first visit to a step the player switches the device off. Later the player loses the connection at
  // some steps, and then does other things. At last the player does the step, although an answer is lost.
  Player::Result MeetsStep()
  {
    const auto step = std::pair(June()->CurrentGuide()->guideGroup, June()->CurrentGuide()->step);
    if (killedAt.insert(step).second) {
      game.Restart();
      return IsBack();
    }
    const bool mayLeave = !June()->IsGroupKeyCompleted(GetParam()), isChosen = step.second % 2 == 0;
    if (mayLeave && isChosen && cutOffAt.insert(step).second) return LosesConnection();
    if (strayedAt.insert(step).second) {
      Strays();
      return testing::AssertionSuccess();
    }
    server.Lose({.times = 1});
    return pupil.Obeys();
  }

  Player::Result LosesConnection()
  {
    const Ref<Object> notice = GlobalBubble::I->Reconnect;
    server.Kill();
    pupil.Try();
    for (int i = 0; i < 10 && !notice->activeInScene(); i++) game.Rest(1);
    server.Restart();
    return notice->activeInScene() ? IsBack() : testing::AssertionSuccess();
  }
  Player::Result IsBack()
  {
    if (game.LogIn(name) && HearsJune()) return testing::AssertionSuccess();
    Game::TakePicture("contrary");
    return testing::AssertionFailure() << "the player can't come back";
  }

  // Taps and buys other things. What that brings or costs doesn't matter here. Often another window is in the
  // way.
  void Strays()
  {
    const auto before = Wealth();
    for (const Vec2 beside : {Vec2(200, 400), Vec2(640, 360), Vec2(1000, 300)}) game.Tap(beside);
    ClosesWindows();
    Buys();
    ClosesWindows();
    if (MayTouchMap()) game.Tap(stand);
    Tries({shelves + "Flowers/List/View/Grid/0", shelves + "Choice/Place"});
    ClosesWindows();
    game.Drag({Vec2(900, 300), Vec2(300, 500)}, 0);
    game.Rest(3);
    ClosesWindows();  // that of the first letter only has a button after some seconds
    for (const auto& [kind, count] : Wealth()) own[kind] += count - before.at(kind);
  }
  static bool MayTouchMap() { return Finger::Find(*Scene::Find(buildButton)).point.has_value(); }
  void Tries(const std::vector<std::string>& taps)
  {
    for (const std::string& widget : taps) {
      if (!Finger::Tap(widget)) return;
      game.Rest(1);
    }
  }
  // Buys the first thing that the build shop shows.
  void Buys()
  {
    Tries({buildButton});
    const auto shop = Scene::Find(root + "ThingFactoryUI/Content");
    if (!shop) return;
    const auto icons = shop->GetInChildren<UIDragDropItem>(false);
    if (!icons.empty()) Tries({icons[0]->object()->path(), root + "ManipulateUI/BuyItem/Box/Yes"});
  }
  void ClosesWindows()
  {
    const std::vector<Object*> windows(Ui::root()->children().begin(), Ui::root()->children().end());
    for (const Ref<Object> window : windows) {
      const auto button = window && window->activeInScene() ? CloseButtonOf(*window) : Ref<Object>();
      if (button) Tries({button->path()});
    }
  }
  static Ref<Object> CloseButtonOf(const Object& widget)
  {
    for (Object* child : widget.children()) {
      if (!child->activeSelf()) continue;
      if (child->name == "Close" || child->name == "closeBtn") return child;
      if (const auto found = CloseButtonOf(*child)) return found;
    }
    return {};
  }

  // Some steps jump over the next ones, as when no place on the market is free.
  void ExpectAllWasLearned() const
  {
    bool mayBeLeftOut = false;
    for (const auto& row : Steps(GetParam())) {
      const int key = June()->FindKeyStepIndex(row.guideGroup);
      if (row.step > key) break;
      if (!mayBeLeftOut || row.step == key) {
        EXPECT_TRUE(June()->IsCompleted(row.guideGroup, row.step)) << "step " << row.step;
      }
      if (row.additionalLogic.find("JumpTo") != std::string::npos) mayBeLeftOut = true;
    }
  }

  size_t Grudges() const { return killedAt.size() + cutOffAt.size() + strayedAt.size(); }

  int players = 0;
  std::string name;  // of the last player
  Pupil pupil{game};
  std::set<std::pair<int, int>> killedAt, cutOffAt, strayedAt;
  std::map<std::string, int> own;
};

// If the game is restarted after the key step, the rest of the lesson is skipped. So the lesson is started
// again until the player has disobeyed at every step, and then once more without that. The gains must be the
// same each time.
TEST_P(ContraryStory, LearnsItAllTheSame)
{
  ASSERT_TRUE(game.ComesToLogin());
  if (!IsTaughtAtHome()) return;
  std::vector<std::map<std::string, int>> gains;
  for (size_t before = 0; gains.empty() || Grudges() > before;) {
    before = Grudges();
    ASSERT_TRUE(Begins());
    const auto first = Wealth();
    own.clear();
    while (GoesOn()) ASSERT_TRUE(MeetsStep());
    ExpectAllWasLearned();
    gains.push_back(Wealth());
    for (auto& [kind, count] : gains.back()) count -= first.at(kind) + own[kind];
    ASSERT_TRUE(game.Leave());
  }
  for (auto& gained : gains) {
    for (const auto& [kind, fair] : gains.back()) EXPECT_LE(gained[kind], std::max(fair, 0)) << kind;
  }
}

constexpr int lessonsAtHome = 32;
INSTANTIATE_TEST_SUITE_P(Lesson, ContraryStory, testing::Range(1, lessonsAtHome + 1),
                         [](const auto& lesson) { return std::to_string(lesson.param); });

}  // namespace
