#include "ui/parts/Overhead.h"

#include "platform/input/TouchCamera.h"
#include "platform/widgets/Widget.h"
#include "tests/widgets/WidgetTest.h"

namespace {

class OverheadTest : public WidgetTest {};

// The words are 60 high and stand on the bubble's lower end, and the thing below it is 80 high. The screen
// ends 360 above its middle, and the counters take the upper 74.
TEST_F(OverheadTest, StaysBelowTheCountersAndFadesWithItsThing)
{
  const Ref<Object> bubble = AddBox("bubble", root, {}, 0, 0),
                    words = AddBox("words", bubble, {0, 30}, 200, 60);
  const auto town = Object::New("town");
  town->Add<Camera>()->layers = {"town"};
  town->Add<TouchCamera>();
  struct Case {
    float thing, foot, alpha;
  };
  const Case cases[] = {{0, 0, 1},        {220, 220, 1}, {240, 226, 1}, {320, 226, 1},
                        {346, 226, 0.5f}, {370, 370, 0}, {900, 900, 0}};
  for (const Case& one : cases) {
    Overhead::Place(*bubble, {640, 360 + one.thing});
    EXPECT_FLOAT_EQ(bubble->localPosition.y, one.foot) << one.thing;
    EXPECT_FLOAT_EQ(bubble->Get<Widget>()->color.a, one.alpha) << one.thing;
  }
}

}  // namespace
