/*
 * Checks that sound and language choices survive from one SettingProxy to the next. A new object
 * stands for a new start of the game, and the preferences are what connects the two. The fixture
 * replaces the static SetMute with a recorder and clears the stored keys before and after each
 * test.
 */
#include "config/SettingProxy.h"
#include "config/data/texts.h"

#include <gtest/gtest.h>

#include <map>

#include "platform/device/Preferences.h"
#include "tests/config/GameData.h"

namespace {

constexpr int music = 1, sounds = 2;

class SettingProxyTest : public testing::Test {
 protected:
  SettingProxyTest()
  {
    SettingProxy::SetMute = [this](int type, bool isMute) { muted[type] = isMute; };
    Forget();
  }
  ~SettingProxyTest() override
  {
    Forget();
    SettingProxy::SetMute = mixer;
  }
  static void Forget()
  {
    for (const char* key : {"MUSIC", "SOUND", "LANGUAGE"}) Preferences::Delete(key);
  }

  // Initialized before the constructor's body runs, so it holds the real function by the time that
  // is replaced.
  const std::function<void(int, bool)> mixer = SettingProxy::SetMute;
  std::map<int, bool> muted;
};

TEST_F(SettingProxyTest, KeepsWhatWasSetFromStartToStart)
{
  SettingProxy().SetIsMusic(false);
  EXPECT_TRUE(muted[music]);
  // Forgets the earlier calls, so that what is recorded next comes from the new object applying
  // the stored settings.
  muted.clear();
  SettingProxy next;
  EXPECT_FALSE(next.IsMusic());
  EXPECT_TRUE(next.IsSound());
  EXPECT_TRUE(muted[music]);
  EXPECT_FALSE(muted[sounds]);
  next.SetIsMusic(true);
  EXPECT_FALSE(muted[music]);
  Preferences::SetInt("SOUND", 2);
  EXPECT_TRUE(SettingProxy().IsSound()) << "all but 0 is on";
}

TEST_F(SettingProxyTest, SpeaksTheFirstLanguageUntilOneIsChosen)
{
  GameData().Add<Vd_game_languageConfig>({{7, "en", ""}, {8, "de", ""}}).Use();
  EXPECT_EQ(SettingProxy().LanguageIndex(), 7);
  // Falling back to the first language must not store it as a choice.
  EXPECT_FALSE(Preferences::Has("LANGUAGE"));
  SettingProxy().SetLanguageIndex(8);
  EXPECT_EQ(SettingProxy().LanguageIndex(), 8);
}

}  // namespace
