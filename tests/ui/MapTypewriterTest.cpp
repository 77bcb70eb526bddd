/*
 * Runs the typewriter effect on a map text and compares the text after measured times. The effect
 * rewrites the label's own text, so the label always holds what is visible at that moment, colour
 * tags included.
 */
#include "platform/sprites/MapText.h"
#include "tests/widgets/WidgetTest.h"
#include "ui/motion/tk2dTypewriterEffect.h"

namespace {

class MapTypewriterTest : public WidgetTest {
 protected:
  void Write(const std::string& text)
  {
    // The effect takes over the text when it is enabled, so it must be off while the new text is
    // set.
    writer->SetEnabled(false);
    label->text = text;
    finished = 0;
    writer->SetEnabled(true);
  }
  const Ref<Object> bubble = Object::New("bubble");
  const Ref<MapText> label = bubble->Add<MapText>();
  const Ref<tk2dTypewriterEffect> writer = bubble->Add<tk2dTypewriterEffect>();
  int finished = 0;
};

TEST_F(MapTypewriterTest, WritesLetterByLetterWithRests)
{
  writer->onFinished += [this] { finished++; };
  writer->charsPerSecond = 10;
  writer->delayOnPeriod = 1;
  Write("[ff0000]花[-]s! Yes");
  time.Pass(0.05, 0.01);
  EXPECT_EQ(label->text, "[ff0000]花");
  // At 10 letters a second three letters are out after 0.25 s. Tags cost no time, and the Chinese
  // character counts as one letter despite its several bytes.
  time.Pass(0.2, 0.01);
  EXPECT_EQ(label->text, "[ff0000]花[-]s!");
  time.Pass(0.9, 0.01);
  EXPECT_EQ(label->text, "[ff0000]花[-]s!") << "a sentence has ended";
  time.Pass(0.3, 0.3);  // a long frame writes all letters that are due
  EXPECT_EQ(label->text, "[ff0000]花[-]s! Y");
  EXPECT_EQ(finished, 0);
  time.Pass(0.3, 0.01);
  EXPECT_EQ(label->text, "[ff0000]花[-]s! Yes");
  EXPECT_EQ(finished, 1);

  writer->ResetToBeginning();
  EXPECT_EQ(label->text, "[ff0000]花");
  // Hiding the bubble in the middle of writing puts the whole text back.
  bubble->SetActive(false);
  EXPECT_EQ(label->text, "[ff0000]花[-]s! Yes") << "who looks away finds it whole";
}

TEST_F(MapTypewriterTest, LetsLettersFadeInAndKeepsTheirRoom)
{
  writer->charsPerSecond = 10;
  writer->fadeInTime = 0.2f;
  writer->keepFullDimensions = true;
  Write("abcd");
  time.Pass(0.17, 0.05);
  // The letters still to come are already in the text behind a tag that makes them invisible, so
  // the label has its final size from the start. When all have faded in, the tags are gone.
  EXPECT_TRUE(label->text.starts_with("[") && label->text.ends_with("[00]cd")) << label->text;
  time.Pass(0.5, 0.05);
  EXPECT_EQ(label->text, "abcd");
}

}  // namespace
