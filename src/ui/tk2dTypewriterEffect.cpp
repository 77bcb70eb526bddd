/*
 * Shows the text of a label letter by letter by raising its maxChars. OnEnable goes back to the
 * first letter, LateUpdate adds the letters that are due in this frame, and Finish lifts the limit
 * and tells the listeners.
 */
#include "ui/tk2dTypewriterEffect.h"

#include <algorithm>

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

REFLECT(tk2dTypewriterEffect, Component, charsPerSecond, delayOnPeriod, delayOnNewLine, onFinished)

void tk2dTypewriterEffect::OnEnable()
{
  mLabel = object()->Get<MapText>();
  mCurrentOffset = 0;
  mNextChar = 0;
  mActive = true;
}

void tk2dTypewriterEffect::ResetToBeginning()
{
  Finish();
  OnEnable();
  LateUpdate();
}

void tk2dTypewriterEffect::Finish()
{
  // The flag falls before onFinished is raised, so a listener that calls Finish again doesn't
  // raise it twice.
  if (!std::exchange(mActive, false)) return;
  if (mLabel) mLabel->maxChars = -1;
  onFinished();
}

void tk2dTypewriterEffect::LateUpdate()
{
  if (!mActive || !mLabel || mLabel->text.empty()) return;
  const int length = static_cast<int>(mLabel->text.size());
  while (mCurrentOffset < length && mNextChar <= Clock::realTime) {
    // 0 means that no letter has come yet. Without this start at the present time, the loop would
    // catch up from time zero and show far too much at once.
    if (mNextChar == 0) mNextChar = Clock::realTime;
    mNextChar += DelayAfter(static_cast<size_t>(mCurrentOffset++));
  }
  mLabel->maxChars = mCurrentOffset;
  if (mCurrentOffset >= length) Finish();
}

float tk2dTypewriterEffect::DelayAfter(size_t letter) const
{
  const std::string& text = mLabel->text;
  const float delay = 1 / static_cast<float>(std::max(charsPerSecond, 1));
  if (text[letter] == '\n') return delay + delayOnNewLine;
  // A stop ends a sentence only before a space, a control character or the end of the text: "3.5"
  // brings no rest. The cast keeps bytes above 127 from counting as negative.
  const bool isLast = letter + 1 == text.size() || static_cast<unsigned char>(text[letter + 1]) <= ' ';
  const bool isEnd = text[letter] == '.' || text[letter] == '!' || text[letter] == '?';
  return isLast && isEnd ? delay + delayOnPeriod : delay;
}
