/*
 * Presses a thing on the map and checks what the bar that opens over it is told. TestWindows puts
 * HeldBar in the place of ManipulateUI, and HeldBar stores its arguments in the static `told`. The
 * last argument is a delegate that starts the drag, which the test calls itself. The drag must end
 * both on release and when the thing is destroyed.
 */
#include "engine/windows/UIBasePanel.h"
#include "map/ground/MapStatus.h"
#include "map/things/ManipulateUI.h"
#include "map/things/ThingCtrller.h"
#include "platform/assets/Archive.h"
#include "platform/base/Reflection.h"
#include "session/DataManager.h"
#include "tests/engine/TestWindows.h"
#include "tests/map/TestMap.h"
#include "tests/widgets/WidgetTest.h"

namespace {

// Replaces the bar over a thing that is pressed.
class HeldBar : public UIBasePanel {
  REFLECTED
 public:
  static inline Args told;
  void OnOpen(const Args& args) override
  {
    UIBasePanel::OnOpen(args);
    told = args;
  }
};
REFLECT(HeldBar, UIBasePanel)

class LongPressTest : public WidgetTest {
 protected:
  LongPressTest()
  {
    DataManager::Instance()->_ = std::make_shared<GameInitAck>();
    // The arguments are static and would otherwise remain from an earlier test.
    HeldBar::told.clear();
    thing = Object::New("thing")->Add<ThingCtrller>();
    thing->SetItem(town.Put(TestMap::barn, {10, 10}));
  }
  // The map's status outlives the test, so a drag left by a failed check must not reach the next
  // one.
  ~LongPressTest() override { MapStatus::Instance()->LeaveDrag(); }
  void Rest(double seconds)
  {
    // The bar may still wait to be loaded, so waiting assets are opened between the small steps of
    // time.
    for (const double end = Clock::time + seconds; Clock::time < end; time.Pass(0.01)) Archive::OpenWaiting();
  }

  const TestWindows windows{{{"ManipulateUI", "<object name=\"Bar\"><Panel/><HeldBar/></object>"}}};
  TestMap town;
  Ref<ThingCtrller> thing;
};

TEST_F(LongPressTest, HandsTheBarTheThingAndItsDrag)
{
  thing->ButtonDown();
  Rest(0.15);
  thing->ButtonUp();
  Rest(0.3);
  EXPECT_TRUE(HeldBar::told.empty()) << "a tap";
  thing->ButtonDown();
  Rest(0.4);
  ASSERT_EQ(HeldBar::told.size(), 6u);
  const Args& told = HeldBar::told;
  EXPECT_EQ(told[0].As<int>(), static_cast<int>(ManipulateUI::ManipulateType::PressTime));
  EXPECT_EQ(told[1].As<Ref<ThingCtrller>>(), thing);
  EXPECT_EQ(std::vector({told[2].As<bool>(), told[3].As<bool>(), told[4].As<bool>()}),
            std::vector({true, false, false}));
  told[5].As<Delegate<void()>>()();
  EXPECT_TRUE(thing->isUnderManipulate);
  EXPECT_TRUE(MapStatus::Instance()->IsDraging());
  thing->ButtonUp();
  EXPECT_FALSE(thing->isUnderManipulate);
  EXPECT_FALSE(MapStatus::Instance()->IsDraging());

  // The drag also ends when the thing disappears.
  HeldBar::told.clear();
  thing->ButtonDown();
  Rest(0.4);
  ASSERT_EQ(HeldBar::told.size(), 6u);
  HeldBar::told[5].As<Delegate<void()>>()();
  EXPECT_TRUE(MapStatus::Instance()->IsDraging());
  thing->object()->DestroyNow();
  EXPECT_FALSE(MapStatus::Instance()->IsDraging());
}

}  // namespace
