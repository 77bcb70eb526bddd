/*
 * Opens tips for things on the screen and checks where they stand, which arrow they show and when
 * they close. The tip helper is one shared instance that outlives a test, so the fixture hides its
 * tips at the end. The town knows a single item, which lets the tests compare a known id with an
 * unknown one. Fingers and time are simulated, because some tips close at once and others only
 * after a delay.
 */
#include "config/data/items.h"
#include "items/goods/ItemProxy.h"
#include "platform/widgets/Label.h"
#include "tests/TestTown.h"
#include "tests/engine/TestWindows.h"
#include "tests/widgets/WidgetTest.h"
#include "ui/tips/DataWrapCostItemNoPerfect.h"
#include "ui/tips/ItemInfoTipUI.h"
#include "ui/tips/UIItemTooltipListener.h"

namespace {

// Only the first of the two gets a row in the item table.
constexpr int tulip = 40010001, unknown = 40019999;

// A tip of 200 x 100 with its three arrows.
const std::string tipLayout = R"xml(<object name="Tip">
  <Widget width="200" height="100"/><ItemInfoTipUI Name="name" Description="name"/><object name="name"><Label width="20" height="20"/></object>
  <object name="dir"><object name="up" at="0 -50" active="no"/><object name="right" at="-100 0" active="no"/>
  <object name="left" at="100 0" active="no"/></object></object>)xml";

const std::string leadingTip = R"xml(<object name="Tip">
  <Widget width="200" height="100"/><ItemInfoGoTipUI Name="name" Description="name" Source="icon"/>
  <object name="name"><Label width="20" height="20"/></object><object name="icon"><Sprite width="20" height="20"/></object></object>)xml";

class TipsTest : public WidgetTest {
 protected:
  TipsTest()
  {
    Module_item_defConfig row;
    row.itemDefId = tulip;
    town.tables.Add<Module_item_defConfig>({row});
    town.Enter();
    Object::New("ItemInfoTipHelper", root);
  }
  ~TipsTest() override { tips->HideAllTips(); }

  Ref<Object> Thing(Vec3 at) { return AddBox("thing", root, at, 60, 60); }
  // A tip that is already leaving still hangs below the root for a while, so it must not be
  // counted.
  int Shown() const
  {
    int shown = 0;
    for (const Object* tip : tips->Root()->children()) shown += tip->activeSelf() && !tip->isLeaving();
    return shown;
  }
  // Joins the names of the active arrows, so a second arrow left on by mistake would fail the
  // comparison too.
  static std::string Arrow(const Object& tip)
  {
    std::string names;
    for (const Object* arrow : tip.Find("dir")->children()) names += arrow->activeSelf() ? arrow->name : "";
    return names;
  }

  TestTown town;
  const TestWindows windows{{{"ItemInfoTipUI", tipLayout}, {"ItemInfoGoTipUI", leadingTip}}};
  UITipHelper* const tips = UITipHelper::Instance();
};

TEST_F(TipsTest, StandBesideTheirThingOnTheScreenAndPointAtIt)
{
  struct Case {
    Vec3 thing;
    const char* arrow;
    Vec3 tip;
  };
  // The tip is 200 x 100 and the thing 60 x 60, so a tip above stands 30 + 50 = 80 higher and one
  // beside it 30 + 100 = 130 away. The screen ends at 640 and 360, which keeps the tip's middle
  // within 540 and 310. At (-10, 330) there is no room above, so it goes to the right, to x 120,
  // and its height is held at 310. The arrow's name tells on which side of the thing the tip
  // stands.
  const Case cases[] = {{{0, 0}, "up", {0, 80}},          {{-10, 330}, "right", {120, 310}},
                        {{-610, 0}, "right", {-480, 0}},  {{610, 0}, "up", {540, 80}},
                        {{610, 330}, "left", {480, 310}}, {{-610, -330}, "right", {-480, -310}},
                        {{0, -330}, "up", {0, -250}}};
  for (const auto& [place, arrow, expected] : cases) {
    const auto thing = Thing(place);
    const auto tip = tips->ShowTip(thing, {}, UITipHelper::ItemTipTemplate(), true, false, true);
    ASSERT_TRUE(tip);
    const Ref<Object> shown = tip->TipObject;
    EXPECT_EQ(Arrow(*shown), arrow) << place.x << ", " << place.y;
    EXPECT_NEAR(shown->localPosition.x, expected.x, 1) << place.x << ", " << place.y;
    EXPECT_NEAR(shown->localPosition.y, expected.y, 1) << place.x << ", " << place.y;
    const Bounds bounds = Ui::WidgetBounds(*shown, *shown);
    EXPECT_TRUE(UITipHelper::BoundsInScreen(shown, bounds)) << place.x << ", " << place.y;
  }
}

TEST_F(TipsTest, GoWithTheirThing)
{
  const auto window = Object::New("window", root);
  const auto thing = AddBox("thing", window, {}, 60, 60), other = AddBox("other", window, {200, 0}, 60, 60);
  const auto show = [&](const Ref<Object>& target, bool staysUnderFinger) {
    return tips->ShowTip(target, {}, UITipHelper::ItemTipTemplate(), false, staysUnderFinger, true);
  };
  const auto first = show(thing, false);
  // Asking again for the same thing must return the open tip and not build a second one.
  EXPECT_EQ(show(thing, false), first) << "one for each";
  show(other, true);
  EXPECT_EQ(Shown(), 2);
  // Hiding the thing closes its tip at once, without a frame in between.
  thing->SetActive(false);
  EXPECT_EQ(Shown(), 1);
  // The tip belongs to a thing below the window, and closing by the window must reach it.
  tips->HideTip(window, true, false);
  EXPECT_EQ(Shown(), 0);
  thing->SetActive(true);

  // A tip that can be touched stays for a moment, and as long as a finger is on it.
  const auto touched = show(other, true);
  const Vec2 place = touched->TipObject->localPosition.xy();
  // This closing is delayed: the tip is still there a second later, when the finger lands on it.
  // While the finger rests, even 3 s do not close it. The release starts the delay anew, so the
  // tip outlasts 1 s but not 1.7 s.
  tips->HideTip(other, false, true);
  time.Pass(1);
  Put(place);
  Frame();
  time.Pass(3);
  EXPECT_EQ(Shown(), 1);
  Input::Put(0, {});
  Frame();
  time.Pass(1);
  EXPECT_EQ(Shown(), 1);
  time.Pass(0.7);
  EXPECT_EQ(Shown(), 0);
}

// Windows can close without a tap that would close the tip first.
TEST_F(TipsTest, ThatLeadSomewhereGoWithTheirThing)
{
  const auto thing = Thing({0, 0});
  tips->ShowItemGoTip(thing, tulip);
  Frame();
  EXPECT_EQ(Shown(), 1);
  // This kind of tip notices the hidden thing in the next frame, not at once.
  thing->SetActive(false);
  Frame();
  EXPECT_EQ(Shown(), 0);
}

TEST_F(TipsTest, OfItemsComeWithTheFinger)
{
  const auto thing = Thing({0, 0}), other = Thing({200, 0});
  // The flag is shared and holds for one call only: the next listener takes it over and the one
  // after that does not.
  UITipHelper::checkUnlock = true;
  EXPECT_TRUE(tips->SetItemTip(thing, tulip)->checkUnlock);
  EXPECT_FALSE(tips->SetItemTip(other, unknown)->checkUnlock) << "only the next one";
  Frame();
  Put({0, 0});
  Frame();
  EXPECT_EQ(Shown(), 1);
  // An id without a row shows nothing, and the tip that is already open must survive the attempt.
  tips->ShowItemTip(other, unknown);
  EXPECT_EQ(Shown(), 1) << "what nobody knows closes nothing";
  Input::Put(0, {});
  Frame();
  EXPECT_EQ(Shown(), 1) << "a click leaves time to read it";
  time.Pass(3);
  EXPECT_EQ(Shown(), 0);
  Put({0, 0});
  Frame();
  // The finger leaves the thing, which reaches only 30 to each side, while it is still pressed.
  // That makes it a drag, and no tip may remain.
  Put({60, 60});
  Frame();
  Frame();
  EXPECT_EQ(Shown(), 0) << "it is being dragged";
}

TEST_F(TipsTest, OfACostGoesWhenItsCellIsEmptied)
{
  const auto thing = Thing({0, 0});
  const auto cell = thing->Add<DataWrapCostItemNoPerfect>();
  // Filling the cell puts a tooltip listener on the same object. Emptying it keeps the listener
  // but sets its id to 0, so the old item can no longer be shown.
  cell->UpdateData(std::make_shared<EntityData>(EntityBehaviourType::Gain, tulip, 1));
  ASSERT_TRUE(thing->Get<UIItemTooltipListener>());
  EXPECT_EQ(thing->Get<UIItemTooltipListener>()->itemId, tulip);
  cell->UpdateData(Value());
  EXPECT_EQ(thing->Get<UIItemTooltipListener>()->itemId, 0);
}

}  // namespace
