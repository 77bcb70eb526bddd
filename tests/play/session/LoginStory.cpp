/*
 * Plays the way from the start of the game into the town, and the ways in which it can fail:
 * damaged tables, an outdated version, a silent server. Each test starts its own Game against the
 * server of the fixture and waits with Until for a window before it touches it. What matters is
 * when a test interferes: the tables are spoiled before the game starts, but the new release and
 * the dead server come only once the login window is open. The last tests cover the name field,
 * its prefilled name and its keys.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <set>

#include "engine/messages/GlobalBubble.h"
#include "engine/messages/LoadingPanel.h"
#include "engine/sounds/SoundManager.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "hud/UserInfoMainUI.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/input/Input.h"
#include "platform/widgets/InputField.h"
#include "session/DataManager.h"
#include "session/LoginPanelNoSDK.h"
#include "tests/LaterRelease.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Game.h"

namespace {

// Joins the digits of the label and drops everything else, so "1,250" gives 1250. That fits only
// numbers written out in full, as a sign or a decimal point is lost too. A text without digits
// gives -1, because stoi would throw on it.
int NumberOn(const Ref<Label>& label)
{
  std::string digits;
  std::copy_if(label->text().begin(), label->text().end(), std::back_inserter(digits),
               [](unsigned char letter) { return std::isdigit(letter); });
  return digits.empty() ? -1 : std::stoi(digits);
}

class LoginStory : public testing::Test {
 protected:
  const TestFolder folder;
  // Must stay below the folder: members are built in this order and destroyed in reverse, so the
  // folder exists for as long as the server does.
  Server server{folder / "towns"};
};

TEST_F(LoginStory, LeadsFromTheLoadingBarIntoTheTown)
{
  Game game(server, folder / "robin");
  std::set<float> shown;
  int silentFrames = 0;
  // The condition also takes the measurements each time it is asked. A bar that stands still adds
  // nothing to the set, so more than five entries mean real steps. While the bar is missing or
  // hidden, the music isn't judged.
  ASSERT_TRUE(game.Until([&] {
    const auto loading = Scene::FindComponent<LoadingPanel>();
    if (!loading || !loading->Bar->object()->activeInScene()) return Game::IsLoginOpen();
    shown.insert(loading->Bar->value());
    const auto music = SoundManager::GetAudioSources(SoundManager::BackgroundMusicType);
    if (music.size() != 1 || !music[0]->isPlaying()) silentFrames++;
    return Game::IsLoginOpen();
  }));
  EXPECT_GT(shown.size(), 5u);
  EXPECT_EQ(silentFrames, 0) << "the music begins with the first picture";
  EXPECT_TRUE(Game::TakePicture("login"));

  ASSERT_TRUE(game.LogIn("Robin"));
  game.Rest(3);
  EXPECT_TRUE(Game::TakePicture("town"));
  EXPECT_FALSE(Game::IsLoginOpen());
  const auto bar = Scene::FindComponent<UserInfoMainUI>();
  ASSERT_TRUE(bar && bar->object()->activeInScene());
  const auto* player = UserDataManager::Instance();
  EXPECT_EQ(NumberOn(bar->LBLevel), player->user->level);
  EXPECT_EQ(NumberOn(bar->LBToken), player->GetCurrency(static_cast<int>(ItemType::Token)));
  EXPECT_EQ(NumberOn(bar->LBGem), player->GetCurrency(static_cast<int>(ItemType::Gem)));
  // Without this, two zeros would pass as equal above.
  EXPECT_GT(NumberOn(bar->LBToken), 0);
}

TEST_F(LoginStory, SaysThatItsDataAreDamaged)
{
  // The start comes before the Game, as the copy below already needs the package folder. Only that
  // copy is damaged.
  Application::Start({"--data", folder / "robin"});
  const std::string package = folder / "package";
  std::filesystem::copy(Application::packageFolder, package, std::filesystem::copy_options::recursive);
  const std::string tables = package + "/BundleResources/bundlesettinginfo/configuration/data.unity3d";
  Files::Write(tables, "no tables");
  Game game(server, folder / "robin", {"--content", package});
  ASSERT_TRUE(
      game.Until([] { return GlobalBubble::I && GlobalBubble::I->Dialog->object()->activeInScene(); }));
  EXPECT_NE(GlobalBubble::I->Dialog->Message->text().find("can't be read"), std::string::npos);
  EXPECT_TRUE(Game::TakePicture("damaged"));
}

TEST_F(LoginStory, LetsNobodyInWithAnOldVersion)
{
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.Until(Game::IsLoginOpen));
  // The release appears after the loading is over, so it is the tap on Start that must notice it.
  Files::Write(folder / ("towns/releases/Android/" + LaterRelease() + "/version.txt"), "");
  const auto window = KelEngine::UI::UIModule::Instance()->GetUIBase("LoginPanelNoSDK")->object();
  ASSERT_TRUE(Finger::Tap(window->path() + "/Frame/Start"));
  const Ref<Object> dialog = GlobalBubble::I->Dialog->object();
  ASSERT_TRUE(game.Until([&] { return dialog->activeInScene(); }));
  EXPECT_NE(GlobalBubble::I->Dialog->Message->text().find("restart the game"), std::string::npos);
  EXPECT_FALSE(GlobalBubble::I->Dialog->CloseBtn->object()->activeInScene()) << "it would do nothing";
  EXPECT_FALSE(DataManager::IsGameLoggedIn);
}

TEST_F(LoginStory, TellsThatTheServerIsSilentAtTheLogin)
{
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.Until(Game::IsLoginOpen));
  server.Kill();
  const auto window = KelEngine::UI::UIModule::Instance()->GetUIBase("LoginPanelNoSDK")->object();
  ASSERT_TRUE(Finger::Tap(window->path() + "/Frame/Start"));
  const auto loading = Scene::FindComponent<LoadingPanel>();
  const Ref<Object> dialog = GlobalBubble::I->Dialog->object();
  bool isWaiting = false;
  // The waiting sign is only there for a while, so the condition catches its first frame. Setting
  // isWaiting at once keeps the picture from being taken again.
  ASSERT_TRUE(game.Until([&] {
    const bool begins = !isWaiting && loading->Mum->enabled();
    isWaiting |= begins;
    if (begins) Game::TakePicture("login-waits");
    return dialog->activeInScene();
  }));
  EXPECT_TRUE(isWaiting);
  EXPECT_FALSE(loading->Mum->enabled());
  server.Restart();
  ASSERT_TRUE(game.Until([&] { return Finger::Tap(dialog->path() + "/Box/Confirm"); }));
  ASSERT_TRUE(game.Until([&] { return !dialog->activeInScene() && Game::IsLoginOpen(); }));
  EXPECT_TRUE(game.LogIn("Robin"));
}

TEST_F(LoginStory, FindsTheTownAgainWithoutItsSettings)
{
  const auto name = [] { return Scene::FindComponent<LoginPanelNoSDK>()->UserNameInput->text(); };
  int player = 0;
  {
    Game game(server, folder / "robin");
    ASSERT_TRUE(game.Until(Game::IsLoginOpen));
    game.Rest(1);
    EXPECT_EQ(name(), "");
    ASSERT_TRUE(game.LogIn(""));
    player = AppData::USER_ID;
  }
  // The first Game has ended with its block. This one has another data folder, so the name can't
  // come from the settings in the old one, and it may appear later than the window.
  Game game(server, folder / "new");
  ASSERT_TRUE(game.Until(Game::IsLoginOpen));
  ASSERT_TRUE(game.Until([&] { return !name().empty(); }));
  ASSERT_TRUE(game.LogIn(name()));
  EXPECT_EQ(AppData::USER_ID, player);
}

// This must work even with very slow frames.
TEST_F(LoginStory, TakesAllKeysOfAFrameInTheirOrder)
{
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.Until(Game::IsLoginOpen));
  const auto window = KelEngine::UI::UIModule::Instance()->GetUIBase("LoginPanelNoSDK")->object();
  const auto name = window->Find("Frame/Name")->Get<InputField>();
  name->SetText("Jane");
  ASSERT_TRUE(Finger::Tap(name->object()->path()));
  game.Rest(1);
  // All these keys fall between two steps, so one frame must take them in order: "Jane" becomes
  // "J", then "Jünö", then "Jün", then "Jüne". Handling the text apart from the Backspaces would
  // give something else.
  for (int i = 0; i < 3; i++) Input::PressKey("Backspace");
  Input::Type("ünö");
  Input::PressKey("Backspace");
  Input::Type("e");
  Scene::Step();
  EXPECT_EQ(name->text(), "Jüne");
}

}  // namespace
