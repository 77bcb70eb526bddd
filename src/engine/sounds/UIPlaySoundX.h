#pragma once

#include "engine/sounds/SoundFX.h"

// Plays a widget's sound when it is clicked, hovered, pressed, shown or hidden. Widgets without this
// component also make a sound when they react to a click.
class UIPlaySoundX : public Component {
  REFLECTED
 public:
  MEMBER_ENUM(Trigger, OnClick, OnMouseOver, OnMouseOut, OnPress, OnRelease, Custom, OnEnable, OnDisable)

  Sound SoundType = Sound::Sound_Button_ClickDefault;
  Trigger trigger = Trigger::OnClick;
  float volume = 1, pitch = 1;
  bool isNew = true;  // false: no sound while another one is playing

  AudioClipPtr audioClip() const { return SoundFX::Instance()->GetClip(SoundType); }
  bool canPlay() const;
  void Play();

  // Lets a widget react to a click, and plays the sound.
  static void Click(Object& widget, const Delegate<void()>& react);

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnClick();
  void OnHover(bool isOver);
  void OnPress(bool isPressed);
  void OnSelect(bool isSelected);
  void PlayAt(bool isBegin, Trigger atBegin, Trigger atEnd);

  bool mIsOver = false;
};
