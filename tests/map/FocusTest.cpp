/*
 * Moves a camera over a map with fixed bounds and checks where it stands as the test's clock
 * advances. GoTo starts a way to a place and counts in `ends` how often its callback comes. The
 * tests cover a complete way, one that is replaced or cut short by a pinch, the smallest move that
 * brings a target into view, and following an object until it is destroyed.
 */
#include "map/ground/Focus.h"

#include <gtest/gtest.h>

#include "platform/input/Input.h"
#include "tests/TestScreen.h"
#include "tests/TestTime.h"

namespace {

class FocusTest : public testing::Test {
 protected:
  FocusTest()
  {
    const auto eye = Object::New("eye");
    eye->localPosition = {0, 0, -30};
    eye->Add<Camera>()->layers = {"town"};
    eye->Add<TouchCamera>()->SetBounds({-100, -50}, {100, 50});
    focus = eye->Add<Focus>();
    target->SetPosition({10, 6, 0});
  }
  ~FocusTest() override { Input::Clear(); }
  Vec3 At() const { return focus->object()->position(); }
  void GoTo(Vec3 place, float zoom = -1)
  {
    focus->FocusCameraOnWorldPos(Focus::MoveMode::Sin, place, {}, zoom, [this] { ends++; });
  }

  TestTime time;
  TestScreen screen{200, 100};
  Ref<Focus> focus;
  Ref<Object> target = Object::New("target");
  int ends = 0;
};

TEST_F(FocusTest, GoesToAPlaceAndTellsOnce)
{
  focus->SetCurrentCameraZoom(0.3f);
  GoTo({10, 6, 0}, 0.6f);
  // Halfway through the way both values are in the middle: x between 0 and 10, the zoom between
  // 0.3 and 0.6.
  time.Pass(0.25, 0.05);
  EXPECT_NEAR(At().x, 5, 0.01f);
  EXPECT_NEAR(focus->CurrentCameraZoom(), 0.45f, 0.01f);
  time.Pass(0.3, 0.05);
  EXPECT_EQ(At(), Vec3(10, 6, -30));
  EXPECT_NEAR(focus->CurrentCameraZoom(), 0.6f, 0.001f);
  EXPECT_EQ(ends, 1);

  GoTo({500, 6, 0});
  time.Pass(1);
  EXPECT_EQ(At().x, 100) << "no farther than the map";
}

TEST_F(FocusTest, GivesWay)
{
  GoTo({10, 0, 0});
  time.Pass(0.2, 0.05);
  const float started = At().x;
  GoTo({0, 0, 0});  // the way begins there
  EXPECT_EQ(At().x, started);
  time.Pass(1);
  EXPECT_EQ(ends, 1) << "the first way has no end";

  GoTo({10, 0, 0});
  time.Pass(0.1, 0.05);
  for (const float way : {50, 70}) {
    Input::Put(1, Vec2(100 - way, 50));
    Input::Put(2, Vec2(100 + way, 50));
  }
  time.Pass(0.1, 0.05);
  EXPECT_NEAR(At().x, 10, 0.001f) << "a pinch ends it at its goal";
  EXPECT_EQ(ends, 2);
}

TEST_F(FocusTest, MovesNoFartherThanNeeded)
{
  const Rect view = focus->object()->Get<Camera>()->view();
  const auto show = [&](Vec3 place) {
    target->SetPosition(place);
    focus->MoveCameraContainsTransform(Focus::MoveMode::Sin, target, 2);
    time.Pass(1);
    return At();
  };
  EXPECT_EQ(show({1, 0, 0}), Vec3(0, 0, -30));
  const float edge = view.x + view.width;
  // The target is 2 wide, so its far side lies at edge + 3 + 1, and the camera moves by 4.
  EXPECT_NEAR(show({edge + 3, -1, 0}).x, 4, 0.01f) << "its far side comes to the edge";
}

TEST_F(FocusTest, FollowsAThingUntilThatIsGone)
{
  focus->Attach(target);
  EXPECT_EQ(At(), Vec3(10, 6, -30));
  // The camera follows in x and y but keeps its own distance of -30.
  target->SetPosition({12, 6, 5});
  time.Pass(0.1);
  EXPECT_EQ(At(), Vec3(12, 6, -30));
  target->Destroy();
  time.Pass(0.2);
  ASSERT_TRUE(focus);
  EXPECT_EQ(At(), Vec3(12, 6, -30));
}

}  // namespace
