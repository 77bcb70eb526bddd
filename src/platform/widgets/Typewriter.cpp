/*
 * Counts a fractional number of letters up each frame and gives its whole part to the label, with
 * -1 for the whole text.
 */
#include "platform/widgets/Typewriter.h"

#include <algorithm>

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"

REFLECT(Typewriter, Component, charsPerSecond, onFinished, Finish)

void Typewriter::Update()
{
  const auto label = object()->Get<Label>();
  if (!isWriting_ || !label) return;
  shown_ += Clock::delta * static_cast<float>(std::max(charsPerSecond, 1));
  Show(static_cast<int>(shown_));
  if (label->shownLetters >= label->letterCount()) Finish();
}

void Typewriter::Finish()
{
  // Keeps `onFinished` from firing twice for one run.
  if (!isWriting_) return;
  // Writing ends before the event, so a callback may call `ResetToBeginning` and start anew.
  OnDisable();
  onFinished();
}

void Typewriter::ResetToBeginning()
{
  isWriting_ = true;
  shown_ = 0;
  Show(0);
}

void Typewriter::OnDisable()
{
  isWriting_ = false;
  Show(-1);
}

void Typewriter::Show(int letters)
{
  if (const auto label = object()->Get<Label>()) label->shownLetters = letters;
}
