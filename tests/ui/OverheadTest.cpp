#include "ui/parts/Overhead.h"

#include "platform/input/TouchCamera.h"
#include "platform/widgets/Widget.h"
#include "tests/widgets/WidgetTest.h"

namespace {

class OverheadTest : public WidgetTest {};

// The words are 60 high and stand on the bubble's lower end, and the thing below it is 80 high. The screen
// ends 360 above its middle, and the counters take the upper 74.
TEST_F(OverheadTest, StaysBelowTheCountersAndGoesWithItsThing)
{
  const Ref<Object> bubble = AddBox("bubble", root, {}, 0, 0),
                    words = AddBox("words", bubble, {0, 30}, 200, 60);
  const auto town = Object::New("town");
  town->Add<Camera>()->layers = {"town"};
  town->Add<TouchCamera>();
  const auto at = [&](float thing) {
    time.Pass(0.05);
    Overhead::Place(*bubble, {640, 360 + thing});
    return bubble->localPosition.y;
  };
  const float& alpha = bubble->Get<Widget>()->color.a;
  for (const auto& [thing, foot] : {std::pair(0, 0), {220, 220}, {240, 226}, {320, 226}, {365, 226}}) {
    EXPECT_FLOAT_EQ(at(static_cast<float>(thing)), static_cast<float>(foot)) << thing;
    EXPECT_FLOAT_EQ(alpha, 1) << thing;
  }
  // It never stays half faded, and nobody can touch it when it has gone.
  EXPECT_FLOAT_EQ(at(370), 226);
  EXPECT_LT(alpha, 1);
  for (int frame = 0; frame < 5; frame++) at(370);
  EXPECT_FLOAT_EQ(alpha, 0);
  EXPECT_GT(at(370), 360);
  EXPECT_FLOAT_EQ(at(365), 226);
  EXPECT_GT(alpha, 0);
  EXPECT_GT(at(900), 360) << "a thing that is far away needs no time";
}

}  // namespace
