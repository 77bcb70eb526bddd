#include "engine/sounds/OpeningMusic.h"

#include "engine/sounds/SoundManager.h"
#include "platform/base/Reflection.h"
#include "platform/device/Preferences.h"
#include "platform/scene/Scene.h"

REFLECT(OpeningMusic, Component)

void OpeningMusic::Start()
{
  constexpr int music = SoundManager::BackgroundMusicType;
  // After an update the scene is opened again. The music already plays then.
  if (!SoundManager::GetAudioSources(music).empty()) return object()->Destroy();
  Scene::Keep(object());
  const auto source = object()->Get<AudioSource>();
  SoundManager::SetMute(music, Preferences::GetInt("MUSIC", 1) == 0);
  SoundManager::AddAudioSource(music, source);
  source->Play();
}
