// Changes in the settings work at once and are kept.

#include "config/ConfigManagerExt.h"
#include "config/SettingProxy.h"
#include "core/time/TimeStringFormat.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundManager.h"
#include "items/town/UserDataManager.h"
#include "platform/audio/UiSound.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/InputField.h"
#include "platform/widgets/Label.h"
#include "social/LikeProxy.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"

namespace {

// It ends with a slash, so the path of a part is simply appended.
const std::string frame = "UI Root/SettingPanel/Frame/";

REGISTER Books::Page<LikeProxy>("likes", [] { return LikeProxy::Instance()->sum_total; });

class SettingsStory : public Play {
 protected:
  // Logs in and opens the settings from the face in the main screen. The first step that fails
  // ends it with its own message, so callers wrap it in ASSERT_TRUE and go no further.
  Player::Result OpenSettings()
  {
    if (!game.LogIn("Robin", Start())) return testing::AssertionFailure() << "no town";
    if (const auto result = game.Tap("UI Root/GameMainUI/TopLeftAnchor/Face"); !result) return result;
    return game.Sees("SettingPanel");
  }
  // Gives the text as the player sees it, after the label's modifier if there is one. A missing
  // object or label gives an empty string instead of a crash, so the function can be polled before
  // a window is there. An empty result therefore doesn't prove that the label exists.
  static std::string Shown(const std::string& path)
  {
    const auto found = Scene::Find(path);
    const auto label = found ? found->Get<Label>() : Ref<Label>();
    if (!label) return "";
    return label->textModifier ? label->textModifier(label->text()) : label->text();
  }
};

TEST_F(SettingsStory, NamesTheTownAndChoosesAFace)
{
  ASSERT_TRUE(OpenSettings());
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("settings player"));
  ASSERT_TRUE(game.Tap(frame + "Player/Name/Edit"));
  ASSERT_TRUE(game.Sees("EditNamePanel"));
  ASSERT_TRUE(game.Tap("UI Root/EditNamePanel/Frame/Slot"));
  game.Type("Rose & Co");
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("settings name"));
  ASSERT_TRUE(game.Tap("UI Root/EditNamePanel/Frame/Ok"));
  ASSERT_TRUE(game.Until([] { return Shown(frame + "Player/Name/Text") == "Rose & Co"; }));
  EXPECT_EQ(Shown("UI Root/GameMainUI/TopLeftAnchor/Face/Name"), "Rose & Co");
  ASSERT_TRUE(game.Misses("EditNamePanel"));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("settings named"));

  ASSERT_TRUE(game.Tap(frame + "Player/Face"));
  ASSERT_TRUE(game.Sees("EditHeadIconPanel"));
  // The name of the cell in the grid is the number expected in playerIconId below.
  ASSERT_TRUE(game.Tap("UI Root/EditHeadIconPanel/Frame/Grid/4"));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("settings face"));
  ASSERT_TRUE(game.Tap("UI Root/EditHeadIconPanel/Frame/Ok"));
  ASSERT_TRUE(game.Misses("EditHeadIconPanel"));
  EXPECT_EQ(UserDataManager::Instance()->personalInfo.playerIconId, 4);
  // A new login must bring back the face and the name, not just the screen that was changed.
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(UserDataManager::Instance()->personalInfo.playerIconId, 4);
  EXPECT_EQ(Shown("UI Root/GameMainUI/TopLeftAnchor/Face/Name"), "Rose & Co");
}

TEST_F(SettingsStory, RefusesNamesThatNobodyCouldRead)
{
  ASSERT_TRUE(OpenSettings());
  ASSERT_TRUE(game.Tap(frame + "Player/Name/Edit"));
  ASSERT_TRUE(game.Sees("EditNamePanel"));
  const std::string panel = "UI Root/EditNamePanel/Frame/", dialog = "UI Root/GlobalBubble/Dialog";
  // The long names fit a limit of 24 bytes in UTF-8. The 25 letters take 25 bytes and the nine
  // Chinese characters 9 * 3 = 27, so both are refused. The name after the loop has seven such
  // characters and three ASCII ones, 7 * 3 + 3 = 24, and is accepted.
  const std::pair<std::string, std::string> cases[] = {
      {"", "common_txt_inputEmpty"},
      {"   ", "common_txt_inputEmpty"},
      {"0", "common_txt_blockWord"},
      {"my admin", "common_txt_blockWord"},
      {"abcdefghijklmnopqrstuvwxy", "common_txt_nametoolong"},
      {"花花花花花花花花花", "common_txt_nametoolong"}};
  for (const auto& [name, answer] : cases) {
    // SetText replaces the whole name, so nothing of the last case is left in the field.
    Scene::Find(panel + "Slot")->Get<InputField>()->SetText(name);
    ASSERT_TRUE(game.Tap(panel + "Ok"));
    ASSERT_TRUE(game.Until([&] { return Scene::Find(dialog)->activeInScene(); })) << name;
    EXPECT_NE(Shown(dialog + "/Box/View/Message").find(ConfigManagerExt::GetTextByConfigId(answer)),
              std::string::npos)
        << name;
    // The dialog has to be closed before the next case, or the next wait would be satisfied by the
    // old answer.
    ASSERT_TRUE(game.Tap(dialog + "/Box/Confirm"));
  }
  Scene::Find(panel + "Slot")->Get<InputField>()->SetText("花花 & 花花花花花");
  ASSERT_TRUE(game.Tap(panel + "Ok"));
  EXPECT_TRUE(game.Until([] { return Shown(frame + "Player/Name/Text") == "花花 & 花花花花花"; }));
}

// Enter closes only what asks nothing, and not before the player can have read it.
TEST_F(SettingsStory, GivesTheKeysToADialogOverTheNewName)
{
  ASSERT_TRUE(OpenSettings());
  ASSERT_TRUE(game.Tap(frame + "Player/Name/Edit"));
  ASSERT_TRUE(game.Sees("EditNamePanel"));
  game.Rest(0.5);
  const auto name = Scene::Find("UI Root/EditNamePanel/Frame/Slot")->Get<InputField>();
  const auto dialog = Scene::Find("UI Root/GlobalBubble/Dialog");
  // Presses a key, gives the game a quarter of a second to react and returns whether the dialog is
  // open then. True after Return thus means that the dialog has just opened or has refused to
  // close.
  const auto press = [&](const char* key) {
    Input::PressKey(key);
    game.Rest(0.25);
    return dialog->activeInScene();
  };
  game.Type("admin");
  EXPECT_TRUE(press("Return")) << "this name isn't allowed";
  EXPECT_TRUE(press("Return")) << "too early";
  // This letter is typed while the dialog is open and must not reach the name. Only the y typed
  // after closing does, which gives "adminy".
  game.Type("x");
  game.Rest(1);
  EXPECT_FALSE(press("Return"));
  game.Type("y");
  EXPECT_EQ(name->text(), "adminy");

  bool isLost = false;
  // This dialog asks for a choice, so Return must leave it open however long it has been there.
  // Escape closes it as a refusal, and the callback must not run.
  Tell::AskToLose("Leave all?", "Leave", "Stay", [&] { isLost = true; });
  game.Rest(1);
  EXPECT_TRUE(press("Return"));
  game.Type("x");
  EXPECT_FALSE(press("Escape"));
  EXPECT_FALSE(isLost);
  game.Type("z");
  EXPECT_EQ(name->text(), "adminyz");
}

TEST_F(SettingsStory, SwitchesSoundsAndLanguage)
{
  ASSERT_TRUE(OpenSettings());
  constexpr int music = SoundManager::BackgroundMusicType, sound = SoundManager::SoundType;
  ASSERT_TRUE(game.Tap(frame + "Tab2"));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("settings game"));
  EXPECT_TRUE(game.TakePicture("settings at 1024", {1024, 768}));
  ASSERT_TRUE(game.Tap(frame + "Game/Music/Switch"));
  EXPECT_TRUE(SoundManager::IsMute(music));
  EXPECT_FALSE(SoundManager::IsMute(sound));
  EXPECT_FALSE(SettingProxy::Instance()->IsMusic());
  ASSERT_TRUE(game.Tap(frame + "Game/Music/Switch"));
  EXPECT_FALSE(SoundManager::IsMute(music));
  // Returns whether pressing the tab makes a sound. The second of rest lets earlier sounds end, so
  // that they aren't taken for this one. A click is short, so it is looked for in each of eight
  // steps and one hit is enough.
  const auto clicks = [this] {
    game.Rest(1);
    EXPECT_TRUE(game.Press(frame + "Tab2"));
    Input::Put(1, {});
    bool isHeard = false;
    for (int i = 0; i < 8; i++) {
      Scene::Step();
      isHeard |= UiSound::isPlaying();
    }
    return isHeard;
  };
  // The click must be heard while sounds are on, or the silence after the switch would prove
  // nothing.
  EXPECT_TRUE(clicks());
  ASSERT_TRUE(game.Tap(frame + "Game/Sound/Switch"));
  EXPECT_FALSE(clicks());
  ASSERT_TRUE(game.Tap(frame + "Game/Sound/Switch"));

  ASSERT_TRUE(game.Tap(frame + "Game/Intro"));
  ASSERT_TRUE(game.Until([] { return static_cast<bool>(Scene::Find("UI Root/Movie")); }));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("settings intro"));
  ASSERT_TRUE(game.Tap("UI Root/Movie"));
  ASSERT_TRUE(game.Until([] { return !Scene::Find("UI Root/Movie"); }));

  // The tab's own text serves as the sign of the language. It is compared with itself after
  // switching there and back, so the test needs no translation of it.
  const std::string english = Shown(frame + "Tab2/Name/Text");
  ASSERT_TRUE(game.Tap(frame + "Game/Language/Next"));
  ASSERT_TRUE(game.Until([&] { return Shown(frame + "Tab2/Name/Text") != english; }));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("settings chinese"));
  // 600 seconds are 600 / 60 = 10 minutes, written with the Chinese unit.
  EXPECT_EQ(TimeStringFormat::FormatCDTime(600), "10分钟");
  ASSERT_TRUE(game.Tap(frame + "Game/Language/Previous"));
  ASSERT_TRUE(game.Until([&] { return Shown(frame + "Tab2/Name/Text") == english; }));

  ASSERT_TRUE(game.Tap(frame + "Tab3"));
  ASSERT_TRUE(game.Tap(frame + "Gifts/Slot"));
  game.Type("1234567890123456");
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("settings gifts"));
  ASSERT_TRUE(game.Tap(frame + "Gifts/Send"));
  // It is enough that the game answers the code with a dialog. What the dialog says isn't checked.
  ASSERT_TRUE(game.Until([] { return Scene::Find("UI Root/GlobalBubble/Dialog")->activeInScene(); }));
}

}  // namespace
