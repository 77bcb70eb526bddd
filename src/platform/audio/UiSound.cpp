/*
 * Keeps a voice for each widget sound until the device has finished it. Nothing runs between the
 * calls, so ended voices stay in the list until the next `Play` or `Clear`.
 */
#include "platform/audio/UiSound.h"

#include <algorithm>
#include <memory>
#include <vector>

#include "platform/audio/Voice.h"

namespace {

std::vector<std::unique_ptr<Voice>> voices;

}  // namespace

void UiSound::Play(const AudioClipPtr& clip, float volume, float pitch)
{
  std::erase_if(voices, [](const auto& voice) { return voice->canGo(); });
  // `MayBegin` comes last, as it also notes the time of the start.
  if ((allowed && !allowed()) || !Voice::MayBegin(clip.get())) return;
  voices.push_back(std::make_unique<Voice>(clip, volume, false, pitch));
}

bool UiSound::isPlaying()
{
  return std::any_of(voices.begin(), voices.end(), [](const auto& voice) { return !voice->isOver(); });
}

void UiSound::Clear()
{
  voices.clear();
}
