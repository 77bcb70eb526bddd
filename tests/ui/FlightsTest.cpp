/*
 * Drives icons that fly or fade over the screen and checks their places, counts and reports at
 * chosen moments. The fixture registers small icon layouts, hangs a helper below the root, and
 * lets a shared callback append to one string, so the order of landings can be compared as text.
 * Time moves only through explicit steps, so the margins around each check depend on the sums of
 * the steps before it. The last test uses a mover that belongs to a window instead of the shared
 * helper.
 */
#include <stdexcept>

#include "customers/NPCCtrller2.h"
#include "items/goods/ItemProxy.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/Label.h"
#include "tests/engine/TestWindows.h"
#include "tests/widgets/WidgetTest.h"
#include "ui/tips/UIAnimationHelper.h"
#include "ui/tips/UIMoveItemAnimation.h"

namespace {

constexpr int coins = 11000001, tulip = 40010001;
constexpr Vec2 middle{640, 360};

class FlightsTest : public WidgetTest {
 protected:
  // Items of an earlier test may refer to game data that are gone.
  FlightsTest() { ItemProxy::Instance()->NewOrClear(); }

  static std::string Icon()
  {
    return R"xml(<object name="Icon"><object name="item_count"><Label/></object></object>)xml";
  }
  // The icons in flight are the children of the helper's object, oldest first. Gives an empty
  // reference when there is none at that place, so a test can check that an icon has gone.
  Ref<Object> Flying(int place = 0) const
  {
    const auto& parent = flights->object();
    return place < parent->childCount() ? Ref<Object>(parent->child(place)) : Ref<Object>();
  }
  // Each count is followed by a blank, so two icons read like "+1 +3 ".
  std::string Counts() const
  {
    std::string counts;
    for (Object* icon : flights->object()->children())
      counts += icon->Find("item_count")->Get<Label>()->text() + " ";
    return counts;
  }
  // The callback holds the fixture and adds to its log, for example "40010001x5 " for five tulips.
  UIAnimationHelper::Landed Landing()
  {
    return [this](int id, int count) { landed += std::to_string(id) + "x" + std::to_string(count) + " "; };
  }
  void Send(int count, Vec2 from = middle)
  {
    flights->MoveItem(tulip, count, from, from + Vec2{400, 0}, Landing());
  }

  // Members are built in the order of their declaration, so the layouts are there before the
  // helper is added.
  const TestWindows windows{{{"Item", Icon()}, {"DebrisItem", Icon()}, {"Thing/CurrencyItem", Icon()}}};
  const Ref<UIAnimationHelper> flights = Object::New("Flights", root)->Add<UIAnimationHelper>();
  std::string landed;
};

TEST_F(FlightsTest, GoRoundACornerAndReport)
{
  struct Case {
    Vec2 way;
    Vec2 corner;  // it flies in this direction first
  };
  // The way up starts sideways and the way down starts downwards. After 0.1 s the icon must have
  // moved along the first leg and less than 10 units off it; it lands between 0.5 s and 0.9 s.
  for (const auto& [way, corner] : {Case{{200, 150}, {200, 0}}, {{200, -150}, {0, -150}}}) {
    landed.clear();
    flights->MoveItem(tulip, 5, middle, middle + way, Landing());
    time.Pass(0.1, 0.02);
    EXPECT_EQ(Counts(), "+5 ");
    const Vec2 now = Flying()->localPosition.xy();
    EXPECT_GT(now.x * corner.x + now.y * corner.y, 0);
    EXPECT_LT(std::abs(corner.x == 0 ? now.x : now.y), 10);
    time.Pass(0.4, 0.02);
    EXPECT_EQ(landed, "");
    time.Pass(0.4, 0.02);
    EXPECT_EQ(landed, "40010001x5 ");
    EXPECT_FALSE(Flying());
  }
  flights->MoveItem(tulip, 0, middle, middle, {}, false);
  time.Pass(0.1);
  EXPECT_FALSE(Flying()->Find("item_count")->activeSelf());
}

TEST_F(FlightsTest, OfOneGainLeaveTogether)
{
  // Start points are in screen pixels, while the icon's place counts from the middle at 640. So a
  // start at 700 gives 60 when the flight goes alone, and 0 when it joins the one from 640. The
  // newest icon is the last child.
  const auto from = [&](float x, UIAnimationGroup group) {
    flights->MoveCurrency(coins, 1, {x, 360}, {1200, 360}, {}, true, {}, group);
    return Flying(flights->object()->childCount() - 1)->localPosition.x;
  };
  EXPECT_EQ(from(640, UIAnimationGroup::Gem), 0);
  time.Pass(0.2, 0.02);
  EXPECT_EQ(from(700, UIAnimationGroup::Gem), 0);
  EXPECT_EQ(from(700, UIAnimationGroup::None), 60);
  EXPECT_EQ(from(700, UIAnimationGroup::Token), 60);
  // The gems sent after 0.2 s and 0.45 s still join the first start. The one after 0.77 s comes
  // too late and starts at its own place. Other groups do not join at any time.
  time.Pass(0.25, 0.02);
  EXPECT_EQ(from(700, UIAnimationGroup::Gem), 0);
  time.Pass(0.32, 0.02);
  EXPECT_EQ(from(700, UIAnimationGroup::Gem), 60);
}

TEST_F(FlightsTest, OfAQueueComeOneAfterAnother)
{
  flights->BeginAnimationQueue();
  Send(1);
  Send(2);
  flights->EndAnimationQueue();
  // This one is sent after the queue was closed, so it does not wait: it flies beside the first
  // and lands before the second.
  Send(3);
  time.Pass(0.5, 0.02);
  EXPECT_EQ(Counts(), "+1 +3 ");
  time.Pass(1, 0.02);
  EXPECT_EQ(Counts(), "+2 ");
  time.Pass(1, 0.02);
  EXPECT_EQ(landed, "40010001x1 40010001x3 40010001x2 ");
  // An end without a beginning must not disturb the queue that follows.
  flights->EndAnimationQueue();
  time.Pass(0.1);

  // When the callback of one flight throws, the next one must still be called.
  landed.clear();
  flights->BeginAnimationQueue();
  flights->MoveItem(tulip, 1, middle, middle, [](int, int) { throw std::runtime_error("no counter"); });
  Send(2);
  flights->EndAnimationQueue();
  time.Pass(2, 0.02);
  EXPECT_EQ(landed, "40010001x2 ");
}

TEST_F(FlightsTest, LoseNoRewardAndLeaveNothingBehind)
{
  Send(1);
  time.Pass(0.1);
  // With false the flight is cut short but still reported; with true, below, its report is dropped
  // too. The 3 s after that are longer than a whole flight, so a late report would show.
  flights->ClearAll(false);
  time.Pass(0.1);
  EXPECT_EQ(landed, "40010001x1 ") << "its counter waits for it";

  landed.clear();
  Send(2);
  time.Pass(0.1);
  flights->ClearAll(true);
  time.Pass(3);
  EXPECT_EQ(landed, "");

  // The window that waits for the flight closes.
  const Ref<Object> window = Object::New("window", root);
  const auto part = window->Add<Panel>();
  // The callback is bound to a part of the window, so destroying the window must silence it
  // although the helper lives on.
  flights->MoveItem(tulip, 3, middle, middle + Vec2{400, 0}, {part.get(), Landing()});
  time.Pass(0.1);
  window->DestroyNow();
  time.Pass(3);
  EXPECT_EQ(landed, "");
  EXPECT_FALSE(Flying());
}

TEST_F(FlightsTest, CostsFadeOneAfterAnother)
{
  time.Pass(1);
  // The label shows a minus for 3 as well as for -3, but the callback gets the number as it was
  // passed. The three share one spot and therefore start in turn: one is visible after 0.1 s,
  // three after 0.44 s, and only the last after 0.74 s.
  for (const int count : {-3, 3, 4}) flights->Consume(tulip, count, Vec3(middle), Landing());
  time.Pass(0.1, 0.02);
  EXPECT_EQ(Counts(), "-3 ");
  time.Pass(0.34, 0.02);
  EXPECT_EQ(Counts(), "-3 -3 -4 ");
  time.Pass(0.3, 0.02);
  EXPECT_EQ(Counts(), "-4 ");
  time.Pass(0.3, 0.02);
  EXPECT_EQ(landed, "40010001x-3 40010001x3 40010001x4 ");
}

TEST_F(FlightsTest, WhatACustomerHasGotStaysAsLongAsItMoves)
{
  const Ref<NPCCtrller2> customer = Object::New("customer")->Add<NPCCtrller2>();
  int ended = 0;
  flights->GainNPCItem(customer, tulip, 2, [&] { ended++; });
  EXPECT_FALSE(Flying()) << "there is nothing to show it with";
  const Ref<Object> tip = Object::NewTemplate("Tip");
  Object::New("item_count", tip)->Add<Label>();
  // The longest tween decides: the tip is still there after 0.7 s, when the short one is long
  // over, and gone after 1 s.
  for (const float seconds : {0.3f, 0.8f}) {
    const auto part = Object::New("part", tip)->Add<ValueTween>();
    part->duration = seconds;
  }
  flights->m_PrefabNPCItemTip = tip;
  flights->GainNPCItem(customer, tulip, 2, [&] { ended++; });
  time.Pass(0.7, 0.02);
  EXPECT_EQ(Counts(), "2 ");
  EXPECT_EQ(ended, 0);
  time.Pass(0.3, 0.02);
  EXPECT_EQ(ended, 1);
  EXPECT_FALSE(Flying());
  tip->DestroyNow();
}

TEST_F(FlightsTest, OfAWindowGoStraightAndWithIt)
{
  const Ref<Object> window = Object::New("window", root);
  window->localPosition = {100, 0};
  const auto mover = window->Add<UIMoveItemAnimation>();
  mover->Move(tulip, 7, middle, middle + Vec2{300, 300}, Landing());
  time.Pass(0.75, 0.05);
  // Measured from the root, not from the window, so the window's own shift of 100 must not show.
  // Halfway along a straight line to (300, 300) both coordinates are near 150.
  const Vec3 half = window->child(0)->position() - root->position();
  EXPECT_NEAR(half.x, 150, 15);
  EXPECT_NEAR(half.y, 150, 15);
  EXPECT_EQ(landed, "");
  time.Pass(0.9, 0.05);
  EXPECT_EQ(landed, "40010001x7 ");
  EXPECT_EQ(window->childCount(), 0);
  mover->Move(tulip, 8, middle, middle + Vec2{300, 300}, Landing());
  // Hiding the window ends the flight without a report, so the log keeps only the 7.
  window->SetActive(false);
  time.Pass(3);
  EXPECT_EQ(landed, "40010001x7 ");
}

}  // namespace
