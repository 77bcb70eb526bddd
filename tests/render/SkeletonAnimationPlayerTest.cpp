/*
 * Plays two short animations in simulated time and checks which one runs, when a queued one gets
 * its turn and when those who wait for an end are told. Ends are counted by callbacks or by
 * `Await`, a routine that the tests run on a second object.
 */
#include "render/SkeletonAnimationPlayer.h"

#include <gtest/gtest.h>

#include "tests/TestTime.h"

namespace {

// "start" lasts 1 second and "work" 0.5; the waiting times in the tests are built on these.
constexpr const char* file = R"({
  "atlas": "none", "bones": [{"name": "body"}], "slots": [], "skins": {"default": {}},
  "animations": {"start": {"bones": {"body": {"turn": [[0, 0], [1, 90]]}}},
                 "work": {"bones": {"body": {"turn": [[0, 0], [0.5, 90]]}}}}})";

class SkeletonAnimationPlayerTest : public testing::Test {
 protected:
  SkeletonAnimationPlayerTest()
  {
    player->SetData(SkeletonData::Read(file, "machine", [](const std::string&) { return ImagePtr(); }));
  }
  ~SkeletonAnimationPlayerTest() override { Scene::Clear(); }
  // Another routine that waits until the animation ends.
  Routine Await(std::string animation, int count, bool reset)
  {
    // `animation` is taken by value because a reference might dangle while the routine is
    // suspended.
    const Routine play = player->PlayCoroutine(animation, count, reset);
    co_await play;
    ends++;
  }

  TestTime time;
  Ref<SkeletonAnimationPlayer> player = Object::New("machine")->Add<SkeletonAnimationPlayer>();
  Ref<SkeletonAnimationPlayer> other = Object::New("worker")->Add<SkeletonAnimationPlayer>();
  int ends = 0;
};

TEST_F(SkeletonAnimationPlayerTest, PlaysOneAfterTheOther)
{
  player->Play("start", 1, true, [this](const auto& request) { ends += request.animName == "start"; });
  // A count of 0 repeats without end, and `false` queues "work" behind "start" instead of
  // replacing it.
  player->Play("work", 0, false);
  time.Pass(0.9);
  EXPECT_EQ(player->current(), "start");
  time.Pass(0.3);
  EXPECT_EQ(player->current(), "work");
  EXPECT_EQ(ends, 1);
  // "work" has run since about second 1, so its loop ends near 1.5: at 1.3 it still plays, at 1.8
  // it has given way.
  player->Play("start", 1, false);
  time.Pass(0.1);
  EXPECT_EQ(player->current(), "work") << "to the end of its loop";
  time.Pass(0.5);
  EXPECT_EQ(player->current(), "start");
  time.Pass(1.1);
  EXPECT_TRUE(player->isStop());
}

TEST_F(SkeletonAnimationPlayerTest, LetsNobodyWaitForEver)
{
  other->StartRoutine(Await("start", 1, true));
  // One second of "start" and two rounds of 0.5 make 2 seconds; the checks come at 1.2 and 2.3.
  other->StartRoutine(Await("work", 2, false));
  time.Pass(1.2);
  EXPECT_EQ(ends, 1) << "the second has its turn now";
  time.Pass(1.1);
  EXPECT_EQ(ends, 2);

  other->StartRoutine(Await("work", 0, true));
  player->Play("start");  // replaces the running animation
  time.Pass(0.2);
  EXPECT_EQ(ends, 3);
  other->StartRoutine(Await("work", 0, true));
  player->Stop();
  time.Pass(0.2);
  EXPECT_EQ(ends, 4);
  // The routine belongs to `other`, so it survives the destruction of the player's object and can
  // still count.
  other->StartRoutine(Await("work", 0, true));
  player->object()->Destroy();
  time.Pass(0.3);
  EXPECT_EQ(ends, 5);
}

TEST_F(SkeletonAnimationPlayerTest, EndsWhatItCannotPlayInTheNextFrame)
{
  int calls = 0;
  const SkeletonAnimationPlayer::Callback again = [&](const auto&) {
    calls++;
    player->Play("dance", 1, true, again);
  };
  player->Play("dance", 1, true, again);
  // The callback plays the same unknown name again, so calling it from within `Play` would recurse
  // without end. One call a frame gives 5 in 0.5 seconds.
  EXPECT_EQ(calls, 0);
  time.Pass(0.5);
  EXPECT_EQ(calls, 5);
}

}  // namespace
