/*
 * Writes a label's text letter by letter by giving the label a longer and longer beginning of it.
 * A start sets `mReset`; the `LateUpdate` after it copies the label's text, reveals the letters
 * that are due and ends the run after the last one. `mCurrentOffset` is the border between
 * revealed and waiting text. With a fade, new letters go into `mFade` and `ShowFading` writes the
 * label; without one, `RevealNext` writes it.
 */
#include "ui/motion/tk2dTypewriterEffect.h"

#include <algorithm>
#include <cstdio>

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/drawing/Markup.h"
#include "platform/scene/Object.h"

REFLECT(tk2dTypewriterEffect, Component, charsPerSecond, fadeInTime, delayOnPeriod, delayOnNewLine,
        keepFullDimensions, onFinished, OPTIONAL(scrollView))

void tk2dTypewriterEffect::ResetToBeginning()
{
  // Ends a run in progress first, so its `onFinished` is called before the new run starts.
  Finish();
  mReset = mActive = true;
  LateUpdate();
}

void tk2dTypewriterEffect::Finish()
{
  if (!std::exchange(mActive, false)) return;
  // While `mReset` is set, `mFullText` is empty or belongs to an earlier run, so the label keeps
  // its own text.
  if (!mReset && mLabel) mLabel->text = mFullText;
  mFade.clear();
  Tell();
}

void tk2dTypewriterEffect::Tell()
{
  current = this;
  onFinished();
  current = {};
}

void tk2dTypewriterEffect::LateUpdate()
{
  if (!mActive) return;
  if (std::exchange(mReset, false)) Begin();
  if (!mLabel || mFullText.empty()) return;
  while (mCurrentOffset < mFullText.size() && mNextChar <= Clock::realTime) RevealNext();
  if (mCurrentOffset >= mFullText.size()) return Finish();
  if (!mFade.empty()) ShowFading();
}

void tk2dTypewriterEffect::Begin()
{
  mLabel = object()->Get<MapText>();
  mFullText = mLabel ? mLabel->text : "";
  mCurrentOffset = 0;
  mNextChar = 0;
  mFade.clear();
  if (keepFullDimensions && scrollView) scrollView->UpdatePosition();
}

void tk2dTypewriterEffect::RevealNext()
{
  const size_t start = mCurrentOffset;
  int letter = static_cast<int>(start);
  while (Markup::Skip(mFullText, letter)) {
  }
  mCurrentOffset = static_cast<size_t>(letter);
  if (mCurrentOffset >= mFullText.size()) return;
  Text::Next(mFullText, mCurrentOffset);
  // Delays count from the due time, not from the present frame, so a slow frame catches up: at 20
  // letters a second, 0.1 s brings two letters.
  const double due = mNextChar == 0 ? Clock::realTime : mNextChar;
  mNextChar = due + DelayAfter(static_cast<size_t>(letter), mCurrentOffset);
  if (fadeInTime > 0) {
    mFade.push_back({start, mFullText.substr(start, mCurrentOffset - start), 0});
    return;
  }
  mLabel->text = Written(mCurrentOffset);
  if (!keepFullDimensions && scrollView) scrollView->UpdatePosition();
}

float tk2dTypewriterEffect::DelayAfter(size_t letter, size_t next) const
{
  const float delay = 1 / static_cast<float>(std::max(charsPerSecond, 1));
  const char written = mFullText[letter];
  if (written == '\n') return delay + delayOnNewLine;
  // A sentence ends only before a space, a control character or the end of the text. With
  // `delayOnPeriod` 0.3 and 20 letters a second, the dot in "Hi. " waits 0.35 s and the one in
  // "3.5" only 0.05 s.
  const bool isLast = next >= mFullText.size() || static_cast<unsigned char>(mFullText[next]) <= ' ';
  const bool isEnd = written == '.' || written == '!' || written == '?';
  return isLast && isEnd ? delay + delayOnPeriod : delay;
}

// The text that is written so far. The rest may follow with alpha 0, so that it keeps its room.
std::string tk2dTypewriterEffect::Written(size_t length) const
{
  const std::string written = mFullText.substr(0, length);
  return keepFullDimensions ? written + "[00]" + mFullText.substr(length) : written;
}

void tk2dTypewriterEffect::ShowFading()
{
  for (FadeEntry& entry : mFade) entry.alpha += Clock::delta / fadeInTime;
  // Entries are in the order of the text and start at 0, so finished ones leave from the front,
  // and the text before the new front is fully visible. An alpha of 0.5 becomes 127 of 255,
  // written as "[7F]".
  std::erase_if(mFade, [](const FadeEntry& entry) { return entry.alpha >= 1; });
  if (mFade.empty()) {
    mLabel->text = Written(mCurrentOffset);
    return;
  }
  std::string text = mFullText.substr(0, mFade.front().index);
  for (const FadeEntry& entry : mFade) {
    char mark[8];
    std::snprintf(mark, sizeof mark, "[%02X]", static_cast<unsigned>(entry.alpha * 255) & 0xff);
    text += mark + entry.text;
  }
  mLabel->text = keepFullDimensions ? text + "[00]" + mFullText.substr(mCurrentOffset) : text;
}
