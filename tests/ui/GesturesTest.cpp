/*
 * Slides a finger over a page and checks the offset and speed that the gesture tells, and that an
 * interrupted slide stays silent until the next press.
 */
#include "tests/widgets/WidgetTest.h"
#include "ui/drag/UINormalizedSlideGesture.h"

namespace {

TEST_F(WidgetTest, ASwipeIsToldAsAPartOfItsRange)
{
  const auto page = AddBox("page", root, {}, 400, 400);
  const auto trigger = EventListener::Get(*page);
  // The page sleeps until the gesture has its trigger and range.
  page->SetActive(false);
  const auto gesture = page->Add<UINormalizedSlideGesture>();
  gesture->m_BtnTrigger = trigger;
  gesture->SetRange({-300, 0});
  page->SetActive(true);
  std::vector<Vec2> told;
  float speed = 0;
  gesture->SlideGestureCallback += [&](UISlideGesture*, Vec2 offset, Vec2, float now) {
    told.push_back(offset);
    speed = now;
  };
  Put({100, 0});
  Frame();
  Put({40, 0});
  Frame();
  Put({-50, 30});
  Frame();
  ASSERT_EQ(told.size(), 3u);
  // From 100 to -50 is -150, half of the range of -300. The speed covers only the last step, (-90,
  // 30) within a frame of 0.02 s.
  EXPECT_NEAR(told.back().x, 0.5f, 0.001f);
  EXPECT_EQ(told.back().y, 30) << "without a range in pixels";
  EXPECT_NEAR(speed, Vec2(90, 30).length() / 0.02f, 1);
  gesture->InterruptSlide();  // as when the page has turned
  Put({-150, 30});
  Frame();
  EXPECT_EQ(told.size(), 3u);
  Input::Put(0, {});
  Frame();
  Put({0, 0});
  Frame();
  EXPECT_EQ(told.back(), Vec2());
}

}  // namespace
