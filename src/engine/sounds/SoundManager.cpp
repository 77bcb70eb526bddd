/*
 * Keeps a volume, a mute switch and a list of audio sources for each sound type. Registering a
 * source records its original values and then applies the settings of its type. Later volumes are
 * computed from the recorded value, so repeated changes don't add up, and removal writes the
 * originals back. A type that is used for the first time gets full volume, no mute and an empty
 * list.
 */
#include "engine/sounds/SoundManager.h"

#include <algorithm>

#include "config/SettingProxy.h"
#include "platform/audio/UiSound.h"

namespace {

// The player's switches in `SettingProxy` call this class, which also switches the sounds of buttons.
const bool isJoined = [] {
  // Runs during static initialization. The constant exists only to trigger it.
  SettingProxy::SetMute = &SoundManager::SetMute;
  UiSound::allowed = [] { return !SoundManager::IsMute(SoundManager::SoundType); };
  return true;
}();

}  // namespace

SoundManager::AudioSetting& SoundManager::GetSetting(int audioType)
{
  // A local static is created at the first call, so this also works during the static
  // initialization of other files. References into a map stay valid when other types are added.
  static std::map<int, AudioSetting> settings;
  return settings[audioType];
}

SoundManager::Sources& SoundManager::GetAudioSourceInfos(int audioType)
{
  static std::map<int, Sources> dictionary;
  Sources& sources = dictionary[audioType];
  // Each access first drops sources that no longer exist, so the loops below can use the rest
  // without a test. This can move entries, so don't keep pointers to them across calls.
  std::erase_if(sources, [](const AudioSourceInfo& info) { return !info.AudioSource; });
  return sources;
}

void SoundManager::AddAudioSource(int audioType, const Ref<AudioSource>& source)
{
  // A second registration must be ignored. A source with volume 0.8 plays at 0.4 when the setting
  // is 0.5, and recording it again would take 0.4 for its original volume.
  if (!source || GetAudioSourceInfo(audioType, source)) return;
  GetAudioSourceInfos(audioType).push_back({source, source->volume, source->mute});
  source->mute = IsMute(audioType);
  source->volume *= GetVolume(audioType);
}

void SoundManager::RemoveAudioSource(int audioType, const Ref<AudioSource>& source)
{
  const AudioSourceInfo* info = GetAudioSourceInfo(audioType, source);
  if (!info) return;
  // Restore before erasing, as `info` points into the list.
  source->volume = info->OriginVolume;
  source->mute = info->OriginIsMute;
  std::erase_if(GetAudioSourceInfos(audioType),
                [&](const auto& other) { return other.AudioSource == source; });
}

const SoundManager::AudioSourceInfo* SoundManager::GetAudioSourceInfo(int audioType,
                                                                      const Ref<AudioSource>& source)
{
  const Sources& sources = GetAudioSourceInfos(audioType);
  const auto found = std::find_if(sources.begin(), sources.end(),
                                  [&](const auto& info) { return info.AudioSource == source; });
  return found == sources.end() ? nullptr : &*found;
}

void SoundManager::SetVolume(int audioType, float volume)
{
  GetSetting(audioType).Volume = volume;
  // An original volume of 0.8 becomes 0.4 at 0.5, and is 0.8 again at 1.
  for (const AudioSourceInfo& info : GetAudioSourceInfos(audioType))
    info.AudioSource->volume = info.OriginVolume * volume;
}

void SoundManager::SetMute(int audioType, bool isMute)
{
  GetSetting(audioType).IsMute = isMute;
  // The switch replaces a source's own mute: switching the type on also unmutes a source that was
  // mute when registered.
  for (const AudioSourceInfo& info : GetAudioSourceInfos(audioType)) info.AudioSource->mute = isMute;
}

std::vector<Ref<AudioSource>> SoundManager::GetAudioSources(int audioType)
{
  // The caller gets a list of its own and may add or remove sources while going through it.
  std::vector<Ref<AudioSource>> sources;
  for (const AudioSourceInfo& info : GetAudioSourceInfos(audioType)) sources.push_back(info.AudioSource);
  return sources;
}
