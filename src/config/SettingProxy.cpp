/*
 * Keeps the player's choices in the preferences of the device and passes changes of music and
 * sounds on through SetMute. The object holds no copy, so each question goes to the preferences.
 */
#include "config/SettingProxy.h"

#include "config/ConfigManager.h"
#include "config/data/texts.h"
#include "platform/device/Preferences.h"

namespace {

constexpr const char *Music = "MUSIC", *Sound = "SOUND", *Language = "LANGUAGE";
constexpr int musicType = 1, soundType = 2;
constexpr int DefaultLanguageIndex = 1;

bool IsOn(const char* key)
{
  // A key that was never set means on, so music and sounds play at the first start.
  return !Preferences::Has(key) || Preferences::GetInt(key) != 0;
}

}  // namespace

SettingProxy::SettingProxy()
{
  // Applies the stored choices. `SetMute` must have its real function by now, as the default one
  // ignores the call.
  SetMute(musicType, !IsMusic());
  SetMute(soundType, !IsSound());
}

bool SettingProxy::IsMusic() const
{
  return IsOn(Music);
}

void SettingProxy::SetIsMusic(bool isOn)
{
  Preferences::SetInt(Music, isOn);
  SetMute(musicType, !isOn);
}

bool SettingProxy::IsSound() const
{
  return IsOn(Sound);
}

void SettingProxy::SetIsSound(bool isOn)
{
  Preferences::SetInt(Sound, isOn);
  SetMute(soundType, !isOn);
}

int SettingProxy::LanguageIndex() const
{
  // A stored choice wins without a look at the table. The fixed number is for the time before the
  // table is loaded.
  if (Preferences::Has(Language)) return Preferences::GetInt(Language);
  const auto* first = ConfigManager::Find<Vd_game_languageConfig>();
  return first ? first->indexId : DefaultLanguageIndex;
}

void SettingProxy::SetLanguageIndex(int index)
{
  Preferences::SetInt(Language, index);
}
