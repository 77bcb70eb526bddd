// The guided beginning, and somebody who does everything else first. A lesson is a group of steps in June's
// table: new ones take part by themselves.

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

#include "config/ConfigManager.h"
#include "config/data/npcs.h"
#include "engine/GlobalBubble.h"
#include "gallery/Finger.h"
#include "items/ItemProxy.h"
#include "items/UserDataManager.h"
#include "platform/device/Preferences.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Ui.h"
#include "tests/play/Play.h"
#include "tests/play/Pupil.h"
#include "ui/UIDragDropItem.h"

namespace {

using namespace Ids;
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
  ContraryStory() { Preferences::SetInt("JuneGuidanceEnable", 1); }

  static BeginnerGuidance* June() { return BeginnerGuidance::Instance(); }
  static auto Steps(int lesson)
  {
    std::vector<Vd_game_guideConfig> steps;
    for (const auto& row : ConfigManager::FindTable<Vd_game_guideConfig>()) {
      if (row.guideGroup == lesson) steps.push_back(row);
    }
    return steps;
  }

  // Some follow from others, some are not about this town, and some wait for their windows.
  static bool IsTaughtAtHome()
  {
    const auto steps = Steps(GetParam());
    return !steps.empty() && std::ranges::all_of(steps, Pupil::IsBuilt) &&
           (GetParam() <= 2 || steps[0].trigger == BeginnerGuidance::Trigger1);
  }

  // He has just come to the lesson.
  bool Begins()
  {
    Json done = Json::List();
    for (int lesson = 1; lesson < GetParam(); lesson++) {
      for (const auto& row : Steps(lesson))
        done.list().push_back(std::to_string(lesson) + "_" + std::to_string(row.step));
    }
    Json records;
    records["profileInfoList"]["210"]["info"] = done.ToText();
    const int level = std::max(1, Steps(GetParam())[0].triggerValue);
    return game.LogIn("June", {.level = level, .items = {{coins, 5000}, {tulip, 9}}, .records = records}) &&
           HearsJune();
  }
  // On a busy machine that may take long. After the most important step she is silent.
  bool HearsJune() const
  {
    return game.Until([] { return !Pupil::IsOver() || June()->IsGroupKeyCompleted(GetParam()); });
  }
  bool GoesOn() const
  {
    return pupil.HearsMore() && Pupil::Step().starts_with(std::to_string(GetParam()) + "/");
  }

  // The first time he switches the device off before anybody has heard of the last step; then he loses the
  // connection, at some of them; then he strays. At last he gives in, though an answer is lost.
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
    if (game.LogIn("June") && HearsJune()) return testing::AssertionSuccess();
    Game::TakePicture("contrary");
    return testing::AssertionFailure() << "he can't come back";
  }

  // What he gets or pays for all that is his own affair. Often something lies over what he wants.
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
    game.Rest(2);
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
  // Whatever the build shop shows first.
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

  Pupil pupil{game};
  std::set<std::pair<int, int>> killedAt, cutOffAt, strayedAt;
  std::map<std::string, int> own;
};

// Who leaves after the most important step isn't told the rest. So he begins anew until he has been contrary
// at every step, and then once more, to do as he is told. Each time it brings the same.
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

constexpr int firstAbroad = 20;  // the lessons from there on belong to other towns and to guilds
INSTANTIATE_TEST_SUITE_P(Lesson, ContraryStory, testing::Range(1, firstAbroad),
                         [](const auto& lesson) { return std::to_string(lesson.param); });

}  // namespace
