/*
 * Follows one typewriter on a label through a full run, a restart, an early finish and its
 * destruction. Test time is moved on by hand, so the letter counts at each point are exact.
 */
#include "platform/widgets/Typewriter.h"

#include <gtest/gtest.h>

#include "platform/scene/Scene.h"
#include "platform/widgets/Label.h"
#include "tests/TestTime.h"

TEST(TypewriterTest, WritesLetterByLetter)
{
  TestTime time;
  const auto label = Object::New("label")->Add<Label>();
  const auto writer = label->object()->Add<Typewriter>();
  label->SetText("[ff0000]Two[-]\nlines");
  int ends = 0;
  writer->onFinished += [&] { ends++; };
  EXPECT_EQ(label->shownLetters, 0) << "nothing flashes up before it begins";
  time.Pass(0.22, 0.02);
  EXPECT_EQ(label->shownLetters, 4);
  time.Pass(0.2, 0.02);
  EXPECT_EQ(ends, 0) << "the last letter is still to come";
  time.Pass(0.1, 0.02);
  EXPECT_EQ(label->shownLetters, -1);
  EXPECT_EQ(ends, 1);

  // When the label is shown again, the writer begins anew. `Finish` shows the whole text, which stays when
  // the writer is gone.
  label->object()->SetActive(false);
  label->object()->SetActive(true);
  time.Pass(0.1);
  EXPECT_EQ(label->shownLetters, 2);
  writer->Finish();
  // The second call must not raise the event again: `ends` goes from 1 to 2, not to 3.
  writer->Finish();
  EXPECT_EQ(label->shownLetters, -1);
  EXPECT_EQ(ends, 2);
  writer->ResetToBeginning();
  time.Pass(0.1);
  // This ends a run that is still going. The label gets its whole text back, but `onFinished`
  // stays silent.
  writer->DestroyNow();
  EXPECT_EQ(label->shownLetters, -1);
  EXPECT_EQ(ends, 2);
  Scene::Clear();
}
