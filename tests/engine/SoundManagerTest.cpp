/*
 * Checks that the volume of a source is multiplied by that of its type while it belongs to the
 * type, and that removal gives it its own volume back.
 */
#include "engine/sounds/SoundManager.h"

#include <gtest/gtest.h>

#include "platform/scene/Scene.h"

namespace {

// A type that only this test uses, as the game saves the settings of music and effects.
constexpr int type = 7;

}  // namespace

TEST(SoundManagerTest, KeepsTheOwnVolumeOfEachSource)
{
  const auto made = [] { return Object::New("radio")->Add<AudioSource>(); };
  const auto music = made(), late = made();
  music->volume = 0.8f;
  late->mute = true;
  SoundManager::AddAudioSource(type, music);
  SoundManager::SetVolume(type, 0.5f);
  // Adding a source twice must not scale it twice: 0.8 * 0.5 stays 0.4 and doesn't become 0.2.
  SoundManager::AddAudioSource(type, music);
  SoundManager::AddAudioSource(type, late);
  EXPECT_FLOAT_EQ(music->volume, 0.4f);
  EXPECT_FLOAT_EQ(late->volume, 0.5f);
  EXPECT_FALSE(late->mute) << "the type decides";
  SoundManager::SetMute(type, true);
  EXPECT_TRUE(music->mute);

  SoundManager::RemoveAudioSource(type, music);
  EXPECT_FLOAT_EQ(music->volume, 0.8f);
  EXPECT_FALSE(music->mute);
  late->object()->DestroyNow();
  SoundManager::SetVolume(type, 1);
  // A destroyed source needs no removal.
  EXPECT_TRUE(SoundManager::GetAudioSources(type).empty());
  SoundManager::SetMute(type, false);
  Scene::Clear();
}
