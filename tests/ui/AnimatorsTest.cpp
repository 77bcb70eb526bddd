/*
 * Plays the animators on small boxes and compares position, scale, depth, size, sprite name or
 * progress with numbers worked out by hand. The fixture's Add makes the curves straight lines, so
 * half the time means half the way. Some tests call Play and let the test clock run, which covers
 * delays, loops and finish callbacks; others call Sample with a fraction and need no clock.
 */
#include "platform/widgets/ProgressBar.h"
#include "tests/widgets/WidgetTest.h"
#include "ui/motion/IceAnimatorTotalCommander.h"
#include "ui/motion/IceDelegateAniProgressBarValue.h"
#include "ui/motion/IceDelegateAnimator.h"
#include "ui/motion/IceMovementAnimator.h"
#include "ui/motion/IceScalingAnimator.h"
#include "ui/motion/IceSpriteAnimator.h"
#include "ui/motion/IceWidgetDepthAnimator.h"
#include "ui/motion/IceWidgetDimenAnimator.h"
#include "ui/motion/TweenMultiAlpha.h"

namespace {

using Mode = IceAnimator::ELoopMode;

class AnimatorsTest : public WidgetTest {
 protected:
  template <class T>
  Ref<T> Add(const Ref<Object>& object)
  {
    const auto made = object->Add<T>();
    for (Curve& curve : made->curves) curve.Read("0 0; 1 1");
    return made;
  }
  const Ref<Object> thing = AddBox("thing", root, {}, 10, 10);
};

TEST_F(AnimatorsTest, RunOnceRoundOrBackAndForth)
{
  struct Case {
    Mode mode;
    std::vector<int> places;  // at each half second, after a delay of half a second
  };
  // The run starts at 0.5 s and takes 1 s. LOOP rests at 100 from 1.5 s to 2 s, then starts again
  // from 0, so it is at 50 at 2.5 s. PINGPONG turns back at 1.5 s without a rest and takes its
  // interval at 0, from 2.5 s on.
  const Case cases[] = {{Mode::ONCE, {0, 50, 100, 100, 100, 100}},
                        {Mode::LOOP, {0, 50, 100, 100, 50, 100}},
                        {Mode::PINGPONG, {0, 50, 100, 50, 0, 0}}};
  const auto mover = Add<IceMovementAnimator>(thing);
  mover->TargetPosition = {100, 0};
  mover->AnimationDelay = mover->LoopInterval = 0.5f;
  mover->AnimationLength = 1;
  for (const auto& [mode, places] : cases) {
    mover->LoopMode = mode;
    ASSERT_TRUE(mover->Play());
    for (const int place : places) {
      time.Pass(0.5, 0.01);
      // A step of 0.01 s moves the box 1 unit, so 6 forgives a few frames of lag.
      EXPECT_NEAR(thing->localPosition.x, place, 6) << EnumName(mode);
    }
    mover->Stop();
  }
}

TEST_F(AnimatorsTest, KnowWhatToDoWithASecondStart)
{
  const auto scaler = Add<IceScalingAnimator>(thing);
  int finished = 0;
  scaler->DisposableOnFinish = [&](IceAnimator*) { finished++; };
  scaler->TargetScale = {3, 3, 1};
  scaler->Play();
  time.Pass(0.2, 0.02);
  scaler->BlendingMode = IceAnimator::EBlendingMode::IGNORE_LATTER;
  EXPECT_FALSE(scaler->Play());
  scaler->Animate({1, 1, 1}, {9, 9, 9});
  EXPECT_EQ(scaler->TargetScale, Vec3(3, 3, 1));
  scaler->BlendingMode = IceAnimator::EBlendingMode::SWITCH_TO_LATTER;
  EXPECT_TRUE(scaler->Play());
  // Switching to the new run ends the old one, and that end uses up the callback. Finish below
  // ends the second run without a call.
  EXPECT_EQ(finished, 1);
  scaler->Finish();
  EXPECT_EQ(thing->localScale, Vec3(3, 3, 1));
  EXPECT_EQ(finished, 1) << "that was for one end";
}

TEST_F(AnimatorsTest, PlayAsOneAndTellWhenTheLongestIsThrough)
{
  const auto commander = root->Add<IceAnimatorTotalCommander>();
  const auto quick = Add<IceScalingAnimator>(thing);
  const auto slow = Add<IceMovementAnimator>(AddBox("other", root, {}, 10, 10));
  slow->AnimationLength = 1;
  slow->AnimationDelay = 0.2f;
  EXPECT_FLOAT_EQ(commander->GetAnimationLength(), 1.2f);
  int through = 0;
  commander->PlayAll([&] {
    through++;
    // The second PlayAll comes from inside the first one's callback, so its listener must not be
    // dropped when the first is cleared. The count then goes from 1 to 11.
    if (through == 1) commander->PlayAll([&] { through += 10; });
  });
  time.Pass(1, 0.02);
  EXPECT_FALSE(quick->IsPlaying());
  EXPECT_EQ(through, 0);
  time.Pass(0.4, 0.02);
  EXPECT_EQ(through, 1);
  time.Pass(2, 0.02);
  EXPECT_EQ(through, 11) << "what a listener starts has its own";
  EXPECT_FALSE(commander->IsPlaying());
}

TEST_F(AnimatorsTest, ChangeWhatTheyAreFor)
{
  const auto sprite = thing->Get<Sprite>();
  const auto depth = Add<IceWidgetDepthAnimator>(thing);
  depth->InitDepth = 0;
  // Halves go to the even neighbour: 2.5 gives 2, 3.5 gives 4 and -2.5 gives -2.
  for (const auto& [goal, half] : {std::pair(5, 2), {7, 4}, {-5, -2}}) {
    depth->TargetDepth = static_cast<float>(goal);
    depth->Sample(0.5f);
    EXPECT_EQ(sprite->depth, half) << goal;
  }
  const auto size = Add<IceWidgetDimenAnimator>(thing);
  size->InitDimension = {100, 40};
  size->TargetDimension = {200, 80};
  size->Sample(0.333f);
  EXPECT_EQ(sprite->width, 133);
  EXPECT_EQ(sprite->height, 53);

  const auto atlas = std::make_shared<Atlas>();
  // Out of order on purpose, with one name that lacks the prefix. Four sorted frames get a quarter
  // of the time each, so 0.25 is already sun_2, and 1.0 stays on the last.
  for (const char* name : {"sun_2", "sun_1", "moon", "sun_4", "sun_3"}) {
    const auto image = std::make_shared<Image>();
    image->name = name;
    atlas->images.push_back(image);
  }
  sprite->atlas = atlas;
  const auto frames = Add<IceSpriteAnimator>(thing);
  frames->SetNamePrefix("sun");
  for (const auto& [at, name] : {std::pair(0.24f, "sun_1"), {0.25f, "sun_2"}, {1.0f, "sun_4"}}) {
    frames->Sample(at);
    EXPECT_EQ(sprite->spriteName, name) << at;
  }

  const auto bar = Object::New("bar", root);
  bar->SetActive(false);
  const auto progress = bar->Add<ProgressBar>();
  const auto filler = Add<IceDelegateAnimator>(bar);
  filler->TargetValue = {1, 1, 1};
  bar->Add<IceDelegateAniProgressBarValue>();
  bar->SetActive(true);
  filler->Sample(0.5f);
  EXPECT_EQ(progress->value(), 0.5f);
}

}  // namespace
