#include <gtest/gtest.h>

#include <filesystem>

#include "config/VadiriZuz.h"
#include "engine/GlobalBubble.h"
#include "engine/UIModule.h"
#include "platform/assets/Archive.h"
#include "platform/base/Text.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "tests/TestFolder.h"
#include "tests/play/Game.h"
#include "tools/pack/Package.h"

namespace {

constexpr const char* settings = "BundleResources/bundlesettinginfo/gameconfig/typedefine.txt.unity3d";
constexpr int before = 10, after = 11, none = 0;  // of the setting that the release changes

// A server with a newer release, in which a setting has changed. The other files are those of the package.
class UpdateStory : public testing::Test {
 protected:
  void SetUp() override
  {
    Application::Start({"--data", folder / "june"});
    const std::string package = Application::packageFolder + "/";
    const auto archive = Archive::Open(package + settings);
    ASSERT_TRUE(archive);
    const std::string line = "Network_maxHttpRequestCount\t";
    const std::string text = Text::Replace(archive->Read("TypeDefine.txt").value_or(""),
                                           line + std::to_string(before), line + std::to_string(after));
    Package changed;
    changed.Add(settings, {{"TypeDefine.txt", text}});
    ASSERT_TRUE(changed.Write(release));
    std::string list = Files::Read(release + "/version.txt").value_or("");
    for (const std::string& other : Text::Split(Files::Read(package + "version.txt").value_or(""), "\n")) {
      if (!other.starts_with(settings)) list += other + "\n";
    }
    ASSERT_TRUE(Files::Write(release + "/version.txt", list));
    sound = Files::Read(release + "/" + settings).value_or("");
  }

  // The setting after a start; none when that doesn't lead to the login.
  int Start()
  {
    Game game(server, folder / "june");
    const bool isThere =
        game.Until([] { return KelEngine::UI::UIModule::Instance()->IsOpen("LoginPanelNoSDK") || IsTold(); });
    return isThere && !IsTold() ? VadiriZuz::ConstValue("Network_maxHttpRequestCount") : none;
  }
  static bool IsTold()
  {
    const auto dialog = GlobalBubble::I ? GlobalBubble::I->Dialog : Ref<DialogBox>();
    return dialog && dialog->object()->activeInScene();
  }

  const TestFolder folder;
  const std::string release = folder / "releases/Android/1.10.9";
  const Server server{folder / "towns", folder / "releases"};
  std::string sound;  // the changed archive as it should be
};

TEST_F(UpdateStory, BringsANewerRelease)
{
  EXPECT_EQ(Start(), after);
  // It is there to stay: nothing has to come again.
  std::filesystem::remove(release + "/" + settings);
  EXPECT_EQ(Start(), after);
}

TEST_F(UpdateStory, TakesNothingDamaged)
{
  std::string changed = sound;
  changed[changed.size() / 2] ^= 1;
  for (const std::string& damaged : {sound.substr(0, sound.size() / 2), changed}) {
    ASSERT_TRUE(Files::Write(release + "/" + settings, damaged));
    EXPECT_EQ(Start(), none);
    EXPECT_FALSE(Files::Exists(Application::dataFolder + "/" + settings));
  }
  // The version before stays playable when the release is taken back, and a good one is completed.
  std::filesystem::rename(release, folder / "kept");
  EXPECT_EQ(Start(), before);
  std::filesystem::rename(folder / "kept", release);
  ASSERT_TRUE(Files::Write(release + "/" + settings, sound));
  EXPECT_EQ(Start(), after);
}

}  // namespace
