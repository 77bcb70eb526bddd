#include "platform/widgets/Typewriter.h"

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"

REFLECT(Typewriter, Component, charsPerSecond, onFinished, Finish)

void Typewriter::Update()
{
  const auto label = object()->Get<Label>();
  if (!isWriting_ || !label) return;
  shown_ += Clock::delta * static_cast<float>(charsPerSecond);
  label->shownLetters = static_cast<int>(shown_);
  if (label->shownLetters >= label->letterCount()) Finish();
}

void Typewriter::Finish()
{
  if (!isWriting_) return;
  isWriting_ = false;
  if (const auto label = object()->Get<Label>()) label->shownLetters = -1;
  onFinished();
}

void Typewriter::ResetToBeginning()
{
  isWriting_ = true;
  shown_ = 0;
  if (const auto label = object()->Get<Label>()) label->shownLetters = 0;
}
