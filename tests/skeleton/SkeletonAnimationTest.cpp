/*
 * Checks skeleton animation by drawing it to a test screen and reading the colours of single
 * pixels. One small skeleton, read from JSON text, serves the tests; its images are plain colours,
 * so a pixel tells which attachment is drawn and where its bone has taken it. Each test starts an
 * animation or changes a skin, lets time pass through TestTime and then looks at the screen or at
 * the events told.
 */
#include "platform/skeleton/SkeletonAnimation.h"

#include <gtest/gtest.h>

#include "tests/TestScreen.h"
#include "tests/TestTime.h"

namespace {

// An arm of 20 x 10 pixels, whose shoulder is 10 above the ground, and a hat. The animation "wave" removes
// the hat.
constexpr const char* file = R"({
  "atlas": "people",
  "bones": [{"name": "body", "y": 10}, {"name": "arm", "parent": "body", "x": 5}],
  "slots": [{"name": "arm", "bone": "arm", "attachment": "arm"}, {"name": "hat", "bone": "body", "attachment": "hat"}],
  "skins": {"default": {"arm": {"arm": {"image": "red", "x": 10}}, "hat": {"hat": {"image": "green", "y": 30}}},
            "blue": {"arm": {"arm": {"image": "blue", "x": 10}}}},
  "animations": {
    "wave": {"bones": {"arm": {"turn": [[0, 0], [1, 90]]}}, "slots": {"hat": {"attachment": [[0.5, ""]]}}},
    "lift": {"bones": {"body": {"move": [[0, 0, 0], [0.5, 0, 40]]}}}}})";

// Finds images by atlas and name, such as "people/red". An unknown path gives an empty picture.
ImagePtr Picture(const std::string& path)
{
  const std::map<std::string, std::vector<std::uint8_t>> colors = {{"people/red", {255, 0, 0, 255}},
                                                                   {"people/green", {0, 255, 0, 255}},
                                                                   {"people/blue", {0, 0, 255, 255}}};
  const auto color = colors.find(path);
  if (color == colors.end()) return {};
  std::vector<std::uint8_t> pixels;
  for (int i = 0; i < 200; i++) pixels.insert(pixels.end(), color->second.begin(), color->second.end());
  return Image::Whole(Texture::FromPixels(20, 10, pixels));
}

class SkeletonAnimationTest : public testing::Test {
 protected:
  SkeletonAnimationTest()
  {
    person = Object::New("person", screen.ui)->Add<SkeletonAnimation>();
    person->data = SkeletonData::Read(file, "person", Picture);
    // One unit is one pixel, so the numbers in the JSON can be used as places on the screen.
    person->pixelsPerUnit = 1;
    person->Initialize();
  }
  // The shoulder is at (5, 10) and the middle of the image 10 further right, so this is the middle
  // of the resting arm.
  std::string Arm() { return Look(15, 10); }
  std::string Look(int x, int y)
  {
    screen.Draw();
    return screen.At(x, y);
  }

  TestTime time;
  TestScreen screen{200, 200};
  const std::string ground = "8fb86b";
  Ref<SkeletonAnimation> person;
};

}  // namespace

TEST_F(SkeletonAnimationTest, MovesJoints)
{
  EXPECT_EQ(Arm(), "ff0000");
  EXPECT_TRUE(person->Play("wave", false));
  time.Pass(0.9);
  EXPECT_EQ(person->current(), "wave");
  time.Pass(0.2);
  EXPECT_EQ(person->current(), "");
  // Turned by 90 degrees, the arm reaches from y 10 to 30 around x 5, so (5, 22) lies on it and
  // (15, 10) no longer does.
  EXPECT_EQ(Look(5, 22), "ff0000") << "the arm stays up";
  EXPECT_EQ(Arm(), ground);
  EXPECT_EQ(Look(0, 40), ground) << "the hat is off";
  person->SetSlotsToRest();
  EXPECT_EQ(Look(0, 40), "00ff00");
  person->Stop();
  EXPECT_EQ(Arm(), "ff0000");
  person->flipX = true;
  EXPECT_EQ(Look(-15, 10), "ff0000");
}

TEST_F(SkeletonAnimationTest, TellsEachEnd)
{
  int loops = 0, ends = 0;
  person->onLoop += [&] { loops++; };
  person->onEnd += [&] { ends++; };
  person->Play("lift", true);
  time.Pass(1.75);
  // A round of "lift" takes 0.5 seconds, so rounds end at 0.5, 1 and 1.5.
  EXPECT_EQ(loops, 3);
  EXPECT_EQ(ends, 0);
  person->Play("lift", false);
  time.Pass(2);
  // A single play tells its one round as a loop too, besides its end.
  EXPECT_EQ(loops, 4);
  EXPECT_EQ(ends, 1);
}

TEST_F(SkeletonAnimationTest, GoesOnFromItsHandlers)
{
  std::string log;
  person->onLoop = [&] {
    log += person->current() + " ";
    person->Play("wave", true);
  };
  person->onEnd += [&] { log += "end "; };
  person->Play("lift", false);
  time.Pass(0.6);
  EXPECT_EQ(log, " ") << "a single play is over when it tells, and what followed has no end";
  EXPECT_EQ(person->current(), "wave");
  // A round of "wave" is over after one second, so the handler destroys the very component that is
  // calling it.
  person->onLoop = [&] { person->object()->DestroyNow(); };
  time.Pass(2);
  EXPECT_FALSE(person);
}

TEST_F(SkeletonAnimationTest, RefusesWhatItLacks)
{
  person->Play("wave", true);
  EXPECT_FALSE(person->Play("fly", true));
  EXPECT_FALSE(person->SetSkin("golden"));
  EXPECT_EQ(person->current(), "wave");
  EXPECT_EQ(person->skin(), "default");
  // The slot names a bone that the text doesn't define.
  EXPECT_FALSE(SkeletonData::Read("{\"slots\": [{\"name\": \"a\", \"bone\": \"b\"}]}", "broken", Picture));
  EXPECT_FALSE(SkeletonData::Read("[", "broken", Picture));
  // It was never given any data, so it must refuse to play and have empty bounds.
  const auto empty = Object::New("nobody", screen.ui)->Add<SkeletonAnimation>();
  EXPECT_FALSE(empty->Play("wave", true));
  EXPECT_TRUE(empty->localBounds().empty());
}

TEST_F(SkeletonAnimationTest, ChangesClothes)
{
  EXPECT_TRUE(person->SetSkin("blue"));
  EXPECT_EQ(Arm(), "0000ff");
  EXPECT_EQ(Look(0, 40), "00ff00") << "what a skin lacks comes from the default one";

  person->AddSkin("today", "default");
  // The offset of 10 is that of the original arm, so Arm() finds the new one at the same place.
  EXPECT_TRUE(person->SetAttachment("today", "arm", "arm", {Picture("people/green"), {10, 0}}));
  EXPECT_FALSE(person->SetAttachment("today", "tail", "arm", {}));
  EXPECT_FALSE(person->SetAttachment("blue", "arm", "arm", {})) << "shared by all who wear it";
  EXPECT_TRUE(person->SetSkin("today"));
  EXPECT_EQ(Arm(), "00ff00");
}
