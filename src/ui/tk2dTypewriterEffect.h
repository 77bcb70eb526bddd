#pragma once

#include <string>
#include <vector>

#include "platform/base/Event.h"
#include "platform/sprites/MapText.h"
#include "platform/widgets/ScrollView.h"

// Writes the text of the map beside it letter by letter, with rests after sentences and lines. What is
// written anew meanwhile counts from the next beginning on.
class tk2dTypewriterEffect : public Component {
  REFLECTED
 public:
  static inline Ref<tk2dTypewriterEffect> current;  // whose end is just being told

  int charsPerSecond = 20;
  float fadeInTime = 0;  // seconds in which each letter comes
  float delayOnPeriod = 0, delayOnNewLine = 0;
  Ref<ScrollView> scrollView;       // follows the text as it grows
  bool keepFullDimensions = false;  // the text is as large as in the end from the start
  Event<> onFinished;

  bool isActive() const { return mActive; }
  void ResetToBeginning();
  void Finish();

 protected:
  void OnEnable() override { mReset = mActive = true; }
  void OnDisable() override { Finish(); }
  void LateUpdate() override;

 private:
  // Letters that are still coming, with the marks before them.
  struct FadeEntry {
    size_t index;
    std::string text;
    float alpha;
  };

  void Begin();
  void RevealNext();
  float DelayAfter(size_t letter, size_t next) const;
  std::string Written(size_t length) const;
  void ShowFading();
  void Tell();

  Ref<MapText> mLabel;
  std::string mFullText;
  size_t mCurrentOffset = 0;
  double mNextChar = 0;  // when the next letter is due
  bool mReset = true, mActive = false;
  std::vector<FadeEntry> mFade;
};
