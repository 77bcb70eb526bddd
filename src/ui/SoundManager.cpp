/*
 * Keeps a volume and a mute state for each audio type and applies them to the sources registered
 * under it. Each source's own values are remembered on adding, so that changes start from these
 * and removal restores them.
 */
#include "ui/SoundManager.h"

#include <algorithm>

SoundManager::AudioSetting& SoundManager::GetSetting(int audioType)
{
  // Static, so shared by all callers; a type asked for the first time gets a default entry.
  static std::map<int, AudioSetting> settings;
  return settings[audioType];
}

SoundManager::Sources& SoundManager::GetAudioSourceInfos(int audioType)
{
  static std::map<int, Sources> dictionary;
  Sources& sources = dictionary[audioType];
  // Sources that are gone are dropped on each access, so the loops below can use every entry
  // unchecked.
  std::erase_if(sources, [](const AudioSourceInfo& info) { return !info.Source; });
  return sources;
}

void SoundManager::AddAudioSource(int audioType, const Ref<AudioSource>& source)
{
  if (!source) return;
  Sources& sources = GetAudioSourceInfos(audioType);
  const bool isKnown =
      std::any_of(sources.begin(), sources.end(), [&](const auto& info) { return info.Source == source; });
  // A second entry would record the already scaled volume as the original.
  if (isKnown) return;
  sources.push_back({source, source->volume, source->mute});
  source->mute = IsMute(audioType);
  source->volume *= GetVolume(audioType);
}

void SoundManager::RemoveAudioSource(int audioType, const Ref<AudioSource>& source)
{
  Sources& sources = GetAudioSourceInfos(audioType);
  const auto found =
      std::find_if(sources.begin(), sources.end(), [&](const auto& info) { return info.Source == source; });
  if (found == sources.end()) return;
  // Gives back the values from before the adding; changes made to the source meanwhile are lost.
  source->volume = found->OriginVolume;
  source->mute = found->OriginIsMute;
  sources.erase(found);
}

void SoundManager::SetVolume(int audioType, float volume)
{
  GetSetting(audioType).Volume = volume;
  // Scales from the original, so repeated calls don't add up: 0.8 at 0.5 gives 0.4, and at 1 again
  // 0.8.
  for (const AudioSourceInfo& info : GetAudioSourceInfos(audioType))
    info.Source->volume = info.OriginVolume * volume;
}

void SoundManager::SetMute(int audioType, bool isMute)
{
  GetSetting(audioType).IsMute = isMute;
  for (const AudioSourceInfo& info : GetAudioSourceInfos(audioType)) info.Source->mute = isMute;
}

std::vector<Ref<AudioSource>> SoundManager::GetAudioSources(int audioType)
{
  std::vector<Ref<AudioSource>> sources;
  for (const AudioSourceInfo& info : GetAudioSourceInfos(audioType)) sources.push_back(info.Source);
  return sources;
}
