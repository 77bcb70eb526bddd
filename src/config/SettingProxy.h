#pragma once

#include <functional>

#include "core/news/Proxy.h"

// What the player has set on this device: music, sounds, language. Changes work at once and are kept for the
// next start.
class SettingProxy : public Proxy<SettingProxy> {
 public:
  // Events: the player's card or language has changed.
  static constexpr const char *EDIT_HEAD_ICON = "EDIT_HEAD_ICON", *EDIT_TOWN_NAME = "EDIT_TOWN_NAME",
                              *CHANGE_LANGUAGE = "CHANGE_LANGUAGE";
  // Switches music (1) or sounds (2) off and on. `SoundManager` sets this function, as it is in a higher
  // folder.
  static inline std::function<void(int audioType, bool isMute)> SetMute = [](int, bool) {};

  SettingProxy();

  bool IsMusic() const;
  void SetIsMusic(bool isOn);
  bool IsSound() const;
  void SetIsSound(bool isOn);
  // The first language of the table until the player chooses one.
  int LanguageIndex() const;
  void SetLanguageIndex(int index);
};
