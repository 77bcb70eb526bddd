/*
 * Checks that preferences come back from their file, that a change is written after a while
 * without a call of Save, and that Application puts its data where the options say. Preferences
 * and Application belong to the whole program, so a test that needs them first opens or starts
 * them with a folder of its own.
 */
#include "platform/device/Preferences.h"

#include <gtest/gtest.h>

#include "platform/device/Application.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "tests/TestFolder.h"
#include "tests/TestTime.h"

TEST(Preferences, OutliveTheProgram)
{
  const TestFolder folder;
  const std::string file = folder / "preferences.json";
  Preferences::Open(file);
  EXPECT_EQ(Preferences::GetText("name"), "");
  EXPECT_EQ(Preferences::GetInt("count", 3), 3);
  Preferences::SetText("name", "Flöra");
  Preferences::SetInt("count", -1);
  Preferences::SetInt("gone", 1);
  Preferences::Delete("gone");
  Preferences::Save();

  // Opening the file again stands for a new start of the program.
  Preferences::Open(file);
  EXPECT_EQ(Preferences::GetText("name"), "Flöra");
  EXPECT_EQ(Preferences::GetInt("count"), -1);
  // A number isn't turned into text, so the given default comes back.
  EXPECT_EQ(Preferences::GetText("count", "no text"), "no text");
  EXPECT_FALSE(Preferences::Has("gone"));
}

TEST(Preferences, AreWrittenAtMostOnceASecond)
{
  const TestFolder folder;
  const std::string file = folder / "preferences.json";
  TestTime time;
  Preferences::Open(file);
  // Nothing has changed yet, so this makes no file, as the check after half a second shows.
  Preferences::Save();
  Preferences::SetInt("a", 1);
  time.Pass(0.5);
  EXPECT_FALSE(Files::Exists(file));
  // Now 0.5 + 0.7 = 1.2 seconds have passed, more than the second that a change may have to wait.
  time.Pass(0.7);
  EXPECT_TRUE(Files::Exists(file));
}

TEST(Preferences, BeginAnewWhenTheFileIsBroken)
{
  const TestFolder folder;
  Files::Write(folder / "preferences.json", "{\"a\":");
  Preferences::Open(folder / "preferences.json");
  EXPECT_FALSE(Preferences::Has("a"));
  Preferences::SetInt("a", 1);
  EXPECT_EQ(Preferences::GetInt("a"), 1);
}

TEST(Application, KeepsAllItWritesInTheGivenFolder)
{
  const TestFolder folder;
  // The option gallery is followed by another option and so has an empty value, unlike port, which
  // isn't given and has none. The slash at the end of the folder must make no difference to the
  // second start.
  Application::Start({"--gallery", "--data", folder / "mine/"});
  EXPECT_EQ(Application::dataFolder, folder / "mine/luaframework");
  EXPECT_TRUE(Files::IsFolder(Application::dataFolder));
  EXPECT_EQ(Application::Option("gallery"), "");
  EXPECT_FALSE(Application::Option("port"));
  const std::string id = Device::id;
  EXPECT_EQ(id.size(), 16u);
  Preferences::Save();
  Application::Start({"--data", folder / "mine"});
  EXPECT_EQ(Device::id, id);
}

TEST(Application, OpensWebAddressesOnly)
{
  for (const char* url : {"file:///etc/passwd", "/bin/ls", "javascript:alert(1)", "http://", ""}) {
    EXPECT_FALSE(Application::OpenUrl(url)) << url;
  }
  EXPECT_EQ(Application::Resource("../../secret"), "");
}
