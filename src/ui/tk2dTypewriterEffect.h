#pragma once

#include "platform/base/Event.h"
#include "platform/sprites/MapText.h"

// Writes the text of the map beside it letter by letter, with rests after sentences and lines.
class tk2dTypewriterEffect : public Component {
  REFLECTED
 public:
  int charsPerSecond = 20;
  float delayOnPeriod = 0, delayOnNewLine = 0;
  Event<> onFinished;

  bool isActive() const { return mActive; }
  void ResetToBeginning();
  void Finish();

 protected:
  void OnEnable() override;
  void OnDisable() override { Finish(); }
  void LateUpdate() override;

 private:
  float DelayAfter(size_t letter) const;

  Ref<MapText> mLabel;
  int mCurrentOffset = 0;
  double mNextChar = 0;  // when the next letter is due
  bool mActive = false;
};
