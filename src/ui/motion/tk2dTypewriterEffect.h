#pragma once

#include <string>
#include <vector>

#include "platform/base/Event.h"
#include "platform/sprites/MapText.h"
#include "platform/widgets/ScrollView.h"

// Shows the text of a `MapText` letter by letter, with pauses after sentences and lines. If the text is
// changed meanwhile, the change counts from the next start on.
class tk2dTypewriterEffect : public Component {
  REFLECTED
 public:
  static inline Ref<tk2dTypewriterEffect> current;  // set while its `onFinished` callbacks run

  int charsPerSecond = 20;
  float fadeInTime = 0;  // seconds in which a letter appears
  float delayOnPeriod = 0, delayOnNewLine = 0;
  Ref<ScrollView> scrollView;       // scrolls with the growing text
  bool keepFullDimensions = false;  // the text has its final size from the start
  Event<> onFinished;

  bool isActive() const { return mActive; }
  void ResetToBeginning();
  void Finish();

 protected:
  void OnEnable() override { mReset = mActive = true; }
  void OnDisable() override { Finish(); }
  void LateUpdate() override;

 private:
  // A letter that is still appearing, with the marks before it.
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
  double mNextChar = 0;  // time of the next letter
  bool mReset = true, mActive = false;
  std::vector<FadeEntry> mFade;
};
