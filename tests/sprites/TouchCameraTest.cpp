#include "platform/input/TouchCamera.h"

#include <gtest/gtest.h>

#include "platform/input/Input.h"
#include "platform/scene/Camera.h"
#include "tests/TestScreen.h"
#include "tests/TestTime.h"

namespace {

class TouchCameraTest : public testing::Test {
 protected:
  TouchCameraTest()
  {
    camera->Add<Camera>();
    camera->Add<TouchCamera>();
  }
  // Moves the finger to the right, which moves the camera to the left, and then lifts the finger.
  void Throw(double restAtTheEnd = 0)
  {
    constexpr double frame = 0.02;
    for (int i = 0; i <= 5; i++) {
      Input::Put(1, Vec2(100 + 10 * static_cast<float>(i), 90));
      time.Pass(frame, frame);
    }
    time.Pass(restAtTheEnd, frame);
    Input::Put(1, {});
    time.Pass(frame, frame);
  }
  float x() const { return camera->localPosition.x; }

  TestTime time;
  const TestScreen screen{320, 180};
  const Ref<Object> camera = Object::New("Camera");
};

TEST_F(TouchCameraTest, GlidesOnWhenThrown)
{
  Throw();
  const float lifted = x();
  time.Pass(3);
  const float thrown = x();
  EXPECT_LT(thrown, lifted * 1.5f);
  time.Pass(1);
  EXPECT_NEAR(x(), thrown, 0.01f);
}

TEST_F(TouchCameraTest, StaysWhereItIsLeft)
{
  Throw(0.5);
  const float lifted = x();
  time.Pass(1);
  EXPECT_NEAR(x(), lifted, 0.01f);
  // When other code moves a gliding camera, the glide ends.
  Throw();
  camera->localPosition.x = 7;
  time.Pass(1);
  EXPECT_EQ(x(), 7);
}

// The second finger comes in the frame in which the first one has left.
TEST_F(TouchCameraTest, HearsTapsOfTwoFingersInTurns)
{
  int taps = 0;
  camera->Get<TouchCamera>()->onFingerUp += [&](Vec3) { taps++; };
  Input::Put(1, Vec2(100, 90));
  time.Pass(0.1, 0.02);
  Input::Put(1, {});
  Input::Put(2, Vec2(200, 90));
  time.Pass(0.1, 0.02);
  Input::Put(2, {});
  time.Pass(0.1, 0.02);
  EXPECT_EQ(taps, 2);
}

// The thumb that holds the tablet may rest at the edge. But two fingers that come together zoom, also there.
TEST_F(TouchCameraTest, MovesTheMapBesideARestingThumb)
{
  const auto zoom = [this] { return camera->Get<TouchCamera>()->zoom(); };
  const float before = zoom();
  for (const bool isResting : {true, false}) {
    Input::Put(2, Vec2(5, 90));
    time.Pass(isResting ? 1 : 0.1, 0.02);
    Input::Put(1, Vec2(100, 90));
    time.Pass(1, 0.02);
    Throw(0.5);
    EXPECT_EQ(zoom() == before, isResting);
    EXPECT_LT(x(), 0);
    Input::Put(2, {});
    time.Pass(1);
  }
}

}  // namespace
