/*
 * Puts fingers on a screen with boxes and compares the events that the boxes get, in their exact
 * order. Listen writes presses, clicks and drags into one string and hovering into another. Input
 * collects the touches, and a frame hands them to Ui, which finds the widget and calls its
 * EventListener. Widgets that have just appeared refuse clicks, so many tests call Look before
 * they tap. Most places count from the middle of the screen, but those given straight to
 * Input::Put count from its corner.
 */
#include "platform/base/Log.h"
#include "platform/input/HitTest.h"
#include "platform/widgets/ButtonScale.h"
#include "platform/widgets/Cover.h"
#include "tests/widgets/WidgetTest.h"

namespace {

class TouchesTest : public WidgetTest {
 protected:
  // Notes the events that the object gets.
  void Listen(const Ref<Object>& object)
  {
    const auto listener = EventListener::Get(*object);
    // Takes a copy of the word, as the handlers run after Listen has returned. The open end of the
    // parameters lets the same function serve onDrop, which passes a second object.
    const auto note = [this](const std::string& what) {
      return [this, what](Object* who, auto...) { heard += who->name + " " + what + ", "; };
    };
    // Assigning replaces earlier handlers. A test that wants its own besides these must add it
    // with += after Listen.
    listener->onClick = Delegate<void(Object*)>(note("click"));
    listener->onDragStart = Delegate<void(Object*)>(note("start"));
    listener->onDragEnd = Delegate<void(Object*)>(note("end"));
    listener->onDrop = Delegate<void(Object*, Object*)>(note("drop"));
    listener->onPress = Delegate<void(Object*, bool)>(
        [this](Object* who, bool isPressed) { heard += who->name + (isPressed ? " down, " : " up, "); });
    listener->onHover = Delegate<void(Object*, bool)>(
        [this](Object* who, bool isOver) { hovers += who->name + (isOver ? " over, " : " left, "); });
  }

  // A frame of the game.
  void Step(double seconds)
  {
    // One step of this length, so a test can choose how slow the machine is.
    time.Pass(seconds, seconds);
    Input::Update();
    Ui::ProcessTouches();
  }

  std::string heard, hovers;
};

TEST_F(TouchesTest, GoToTheTopmostWidget)
{
  const auto low = AddBox("low", root, {}, 200, 200, 0);
  const auto high = AddBox("high", root, {}, 100, 100, 5);
  const auto other = AddBox("other", root, {0, 80}, 100, 100, 2);
  for (const auto& object : {low, high, other}) Listen(object);
  Tap({0, 0});
  EXPECT_EQ(heard, "high down, high up, high click, ");
  heard.clear();
  high->Get<Collider>()->SetEnabled(false);
  // The low box can be reached only now, and Look gives the player time to see that.
  Look();
  Tap({0, 0});
  EXPECT_EQ(heard, "low down, low up, low click, ");
  heard.clear();
  high->Get<Collider>()->SetEnabled(true);
  high->Get<Sprite>()->SetEnabled(false);  // without its picture it lets touches through
  Look();
  // At a height of 40 all three boxes lie under the finger. Without the high one, the box with
  // depth 2 wins over the one with 0.
  Tap({0, 40});
  EXPECT_EQ(heard, "other down, other up, other click, ");
  heard.clear();
  const auto window = Object::New("window", root);
  window->Add<Panel>()->depth = -1;  // behind the root's panel, whatever depth its widgets have
  Listen(AddBox("behind", window, {}, 400, 400, 100));
  Look();
  Tap({0, 0});
  EXPECT_EQ(heard, "low down, low up, low click, ");
}

// Also when the cover isn't in the middle of the screen.
TEST_F(TouchesTest, HitACoverOnScreensOfEveryShape)
{
  const auto cover = AddBox("cover", root, {200, -130}, 1280, 720);
  cover->Add<Cover>();
  for (const auto& [width, height] : {std::pair(1280, 720), {600, 1400}, {2400, 500}}) {
    Screen::width = width;
    Screen::height = height;
    Frame();
    // One unit inside two opposite corners, so a cover that is too small or off the middle is
    // found out.
    for (const Vec2 corner : {Vec2(1, 1), Vec2(width - 1, height - 1)})
      EXPECT_TRUE(HitTest::Top(*Ui::camera(), corner)) << corner.x << ", " << corner.y;
  }
}

// The player can't have read yet what a double tap hits with its second tap.
TEST_F(TouchesTest, ClickNothingThatHasJustCome)
{
  const auto bin = AddBox("bin", root, {}, 100, 100), yes = AddBox("yes", root, {}, 300, 100, 5);
  yes->SetActive(false);
  std::string clicked;
  const auto onClick = [&](const Ref<Object>& object, auto react) {
    // The reaction is copied into the handler, but the text is shared, so the clicks on both boxes
    // end up in one string.
    EventListener::Get(*object)->onClick = Delegate<void(Object*)>([&clicked, react](Object* who) {
      clicked += who->name + " ";
      react();
    });
  };
  // Taps without a pause in between and looks only at the end. So each call begins with widgets
  // that the player has had time to see.
  const auto clicks = [&](const std::vector<Vec2>& taps) {
    clicked.clear();
    for (const Vec2 at : taps) Tap(at);
    Look();
    return clicked;
  };
  onClick(bin, [] {});
  onClick(yes, [] {});
  EXPECT_EQ(clicks({{0, 0}, {10, 0}, {0, 0}}), "bin bin bin ");
  onClick(bin, [&] { yes->SetActive(true); });
  // The first tap opens the question over the bin. The 29 others hit it, but tapping on must not
  // wear out its protection.
  EXPECT_EQ(clicks(std::vector<Vec2>(30)), "bin ") << "the player taps on and on";
  EXPECT_EQ(clicks({{0, 0}, {10, 0}}), "yes yes ");
  onClick(yes, [&] { Ui::ShowsNew(*yes); });
  EXPECT_EQ(clicks({{0, 0}, {10, 0}}), "yes ") << "the second question is new too";
  // The second tap lies beside the bin and hits only the wide box.
  EXPECT_EQ(clicks({{0, 0}, {100, 0}}), "yes ") << "everywhere on it";
  onClick(yes, [&] { yes->SetActive(false); });
  EXPECT_EQ(clicks({{0, 0}, {10, 0}}), "yes ") << "the bin is back";
  clicked.clear();
  Put({0, 0});
  Frame();
  // The bin becomes new between press and lift, so even a touch that began earlier must not click
  // it.
  Ui::ShowsNew(*bin);
  Input::Put(0, {});
  Frame();
  EXPECT_EQ(clicked, "") << "the finger was down before";
  Look();
  const auto gray = AddBox("gray", yes, {100, 0}, 50, 50, 6);
  // A box without its collider gets no click itself, yet a tap on it is told to onGrayTap.
  gray->Get<Collider>()->SetEnabled(false);
  gray->Get<Sprite>()->color = {0, 1, 1, 1};
  Ui::onGrayTap = Delegate<void(Object*)>([&](Object* who) { clicked += who->name + " "; });
  yes->SetActive(true);
  Ui::ShowsNew(*yes);
  // While the window around it is new, the gray box keeps silent as well. The wait at the end of
  // this call makes the next tap count.
  EXPECT_EQ(clicks({{100, 0}}), "");
  EXPECT_EQ(clicks({{100, 0}}), "gray ");
}

TEST_F(TouchesTest, ClickBesideSeveralNewWidgets)
{
  std::vector<Ref<EventListener>> boxes;
  std::string clicked;
  for (const float x : {-200.f, 0.f, 200.f}) {
    boxes.push_back(EventListener::Get(*AddBox(std::to_string(boxes.size()), root, {x, 0}, 100, 100)));
    boxes.back()->onClick = Delegate<void(Object*)>([&](Object* who) { clicked += who->name; });
  }
  Ui::ShowsNew(*boxes[0]->object());
  Frame();
  // The second call must not make the first box old again. Only box 2 was not declared new, so
  // only it answers.
  Ui::ShowsNew(*boxes[1]->object());
  for (const float x : {-200.f, 0.f, 200.f}) Tap({x, 0});
  EXPECT_EQ(clicked, "2");
  Look();
  for (const float x : {-200.f, 0.f, 200.f}) Tap({x, 0});
  EXPECT_EQ(clicked, "2012");
}

// The second tap was made while the window was opening. It comes in the first frame after that.
TEST_F(TouchesTest, ClickNothingInAWindowThatOpensSlowly)
{
  const auto board = AddBox("board", root, {-300, 0}, 100, 100);
  const auto pay = AddBox("pay", root, {300, 0}, 100, 100);
  pay->SetActive(false);
  int payments = 0;
  EventListener::Get(*pay)->onClick = Delegate<void(Object*)>([&](Object*) { payments++; });
  EventListener::Get(*board)->onClick = Delegate<void(Object*)>([&](Object*) {
    pay->SetActive(true);
    Ui::ShowsNew(*pay);
  });
  Put({-300, 0});
  Frame();
  Input::Put(0, {});
  // Runs the frame by hand, so that the window opens within ProcessTouches and no other frame
  // follows before the long one.
  Input::Update();
  Ui::ProcessTouches();
  // Opening takes 0.6 seconds in a single frame. The player saw nothing in that time, so it may
  // not count as looking.
  time.Pass(0.6, 0.6);
  Tap({300, 0});
  EXPECT_EQ(payments, 0);
  Look();
  Tap({300, 0});
  EXPECT_EQ(payments, 1);
}

// However slow the machine is.
TEST_F(TouchesTest, TellADoubleTapFromSteadyTaps)
{
  int meant = 0;
  EventListener::Get(*AddBox("pay", root, {}, 100, 100))->onClick =
      Delegate<void(Object*)>([&](Object*) { meant += Ui::IsDoubleTap() ? 0 : 1; });
  // The finger is down during the second frame of each tap.
  const auto tap = [&](int times, double pause, double frame) {
    meant = 0;
    // A long pause, so that the first tap isn't paired with one from the previous round.
    time.Pass(2, frame);
    const double start = Clock::time;
    for (int i = 0; i < times; i++) {
      while (Clock::time < start + i * pause) Step(frame);
      Put({0, 0});
      Input::Put(0, {});
      Step(frame);
      Step(frame);
    }
    return meant;
  };
  for (const double rate : {8, 10, 15, 60}) {
    SCOPED_TRACE(rate);
    // At 8 frames a second the first tap alone takes 0.25 seconds, so the second can't begin after
    // 0.2. It must still count as a double tap.
    EXPECT_EQ(tap(2, 0.2, 1 / rate), 1);
    // With 0.75 seconds between them, the taps are steady ones and each counts.
    EXPECT_EQ(tap(8, 0.75, 1 / rate), 8);
  }
}

// While a window is open, only one finger counts. But the thumb that holds the tablet may rest on the screen.
TEST_F(TouchesTest, PassOverARestingThumb)
{
  constexpr int thumb = 1;
  // On the veil, 500 to the left of the middle and well away from the button.
  const Vec2 edge(640 - 500, 360);
  Listen(AddBox("veil", root, {}, 1280, 720));
  Listen(AddBox("button", root, {}, 100, 100, 5));
  Input::multiTouch = false;
  // A thumb that has moved 0 or 30 still counts as resting. With 300 it is swiping, and then the
  // tap of the other finger is passed over.
  for (const float way : {0.0f, 30.0f, 300.0f}) {
    SCOPED_TRACE(way);
    Input::Put(thumb, edge);
    Frame();
    Input::Put(thumb, edge + Vec2(0, way));
    Look();
    heard.clear();
    Tap({0, 0});
    const bool isResting = way < 100;
    EXPECT_EQ(heard.ends_with("button click, "), isResting) << heard;
    heard.clear();
    // A resting thumb that trembles and leaves must not be heard. After a swipe, its end has to be
    // told.
    Input::Put(thumb, edge + Vec2(1, way));
    Frame();
    Input::Put(thumb, {});
    Frame();
    EXPECT_EQ(heard.empty(), isResting) << heard;
    Look();
  }
}

// The thumb that holds the tablet may touch the screen before or after the finger that holds a button.
TEST_F(TouchesTest, HoldAButtonInAWindow)
{
  constexpr int finger = 0, thumb = 1;
  Listen(AddBox("veil", root, {}, 1280, 720));
  Listen(AddBox("button", root, {}, 100, 100, 5));
  Input::multiTouch = false;
  for (const bool isThumbFirst : {true, false}) {
    SCOPED_TRACE(isThumbFirst);
    heard.clear();
    for (const bool isThumb : {isThumbFirst, !isThumbFirst}) {
      isThumb ? Input::Put(thumb, Vec2(10, 360)) : Put({0, 0});
      // Long enough for the first touch to be known as resting or holding before the other comes.
      for (int i = 0; i < 25; i++) Frame();
    }
    EXPECT_TRUE(hovers.ends_with("button over, ")) << hovers;
    Input::Put(finger, {});
    Frame();
    // The thumb stirs just after the button was let go, which must not start a new press.
    Input::Put(thumb, Vec2(10, 361));
    Input::Put(thumb, {});
    for (int i = 0; i < 3; i++) Frame();
    // A thumb that comes first presses the veil, and the finger then takes over without a click on
    // the veil. A thumb that comes second isn't heard.
    const std::string begin = isThumbFirst ? "veil down, button down, veil up, " : "button down, ";
    EXPECT_EQ(heard, begin + "button up, button click, ");
  }
}

// In the town, the touch of a resting thumb goes on during the taps of another finger.
TEST_F(TouchesTest, LeaveATappedButtonWhileAThumbRests)
{
  Listen(AddBox("button", root, {}, 100, 100));
  Input::Put(1, Vec2(10, 360));
  Look();
  Tap({0, 0});
  // The button is left when its own finger goes, although another touch is still there.
  EXPECT_EQ(hovers, "button over, button left, ");
}

// The second finger comes before the first has left.
TEST_F(TouchesTest, HearQuickTapsOfTwoFingers)
{
  Listen(AddBox("left", root, {-200, 0}, 100, 100));
  Listen(AddBox("right", root, {200, 0}, 100, 100));
  for (const bool isInTown : {false, true}) {
    heard.clear();
    Input::multiTouch = isInTown;
    Put({-200, 0});
    Frame();
    // This is the place of the right box, 200 beside the middle at 640.
    Input::Put(1, Vec2(840, 360));
    Frame();
    for (const int finger : {0, 1}) {
      Input::Put(finger, {});
      Frame();
    }
    Frame();
    // The second tap waits until the first is finished, so the events don't mix, with several
    // fingers allowed or with one.
    EXPECT_EQ(heard, "left down, left up, left click, right down, right up, right click, ");
  }
}

// Both fingers tap the town. The second one waits for the first, which opens a window.
TEST_F(TouchesTest, TapNoWindowThatOpensWhileTheyWait)
{
  const auto building = AddBox("building", root, {-200, 0}, 100, 100);
  EventListener::Get(*building)->onClick = Delegate<void(Object*)>([this](Object*) {
    // The window appears right where the second finger is already waiting.
    Listen(AddBox("window", root, {200, 0}, 100, 100));
    Input::multiTouch = false;
  });
  Put({-200, 0});
  Frame();
  Input::Put(1, Vec2(840, 360));
  Frame();
  Input::Put(0, {});
  Frame();
  Frame();
  Input::Put(1, {});
  Look();
  // That finger came down before the window was there, so neither its press nor its lift may reach
  // it. A fresh tap does.
  EXPECT_EQ(heard, "");
  Tap({200, 0});
  EXPECT_EQ(heard, "window down, window up, window click, ");
}

// Each thumb comes a little before the other has left. A short touch during a swipe doesn't count.
TEST_F(TouchesTest, ScrollWithTwoThumbsInTurns)
{
  Listen(AddBox("list", root, {}, 1280, 720));
  Input::multiTouch = false;
  for (int step = 0; step <= 20; step++) {
    // The third finger is there for one frame, in the middle of the first swipe, and leaves no
    // trace in the events.
    if (step == 7) Input::Put(2, Vec2(640, 360));
    if (step == 8) Input::Put(2, {});
    if (step <= 10) Input::Put(0, Vec2(200, 100 + 30 * step));
    // The second thumb comes at step 9, and the first leaves at step 11. The second then goes on
    // from a height of 100 to 430.
    if (step >= 9) Input::Put(1, Vec2(1000, 100 + 30 * (step - 9)));
    if (step == 11) Input::Put(0, {});
    Frame();
  }
  Input::Put(1, {});
  for (int i = 0; i < 3; i++) Frame();
  // The list gets the drop as well, because the finger is still over it at the end.
  const std::string swipe = "list down, list start, list up, list drop, list end, ";
  EXPECT_EQ(heard, swipe + swipe);
}

TEST_F(TouchesTest, ReachAllHandlersThoughOneFails)
{
  const auto shop = Object::New("ShopPanel", root);
  const auto button = AddBox("buy", shop, {}, 100, 100);
  Listen(button);
  const auto listener = button->Get<EventListener>();
  // Keeps the handler that notes the click, since the next line replaces it.
  const auto note = listener->onClick;
  // The delegate belongs to the shop, and the message in the log begins with the path of that
  // owner.
  listener->onClick =
      Delegate<void(Object*)>(shop.get(), [](Object*) { throw std::runtime_error("sold out"); });
  listener->onClick += Delegate<void(Object*)>([&](Object* who) { note(who); });
  Tap({0, 0});
  EXPECT_EQ(heard, "buy down, buy up, buy click, ");
  const std::string told = Log::lines().back().text;
  EXPECT_TRUE(told.starts_with("UI Root/ShopPanel") && told.ends_with(": sold out")) << told;
}

TEST_F(TouchesTest, AreCutOffByAClippingPanel)
{
  const auto view = Object::New("view", root);
  const auto panel = view->Add<Panel>();
  panel->clips = true;
  panel->clipRegion = {0, 0, 100, 100};
  panel->depth = 1;
  Listen(AddBox("row", view, {0, 60}, 100, 80));
  // The row reaches from 20 to 100, but the panel shows only up to 50. So 70 is on the row and yet
  // cut off, while 40 is seen.
  Tap({0, 70});
  EXPECT_EQ(heard, "");
  Tap({0, 40});
  EXPECT_EQ(heard, "row down, row up, row click, ");
}

TEST_F(TouchesTest, PassThroughAHole)
{
  Listen(AddBox("button", root, {100, 0}, 50, 50));
  const auto mask = AddBox("mask", root, {50, 0}, 1000, 1000, 5);
  Listen(mask);
  // The hole counts from the mask's middle at 50, so it reaches from 75 to 125, exactly over the
  // button. A tap at 60 is beside it.
  mask->Get<Collider>()->hole = {25, -25, 50, 50};
  Tap({100, 0});
  EXPECT_EQ(heard, "button down, button up, button click, ");
  heard.clear();
  Tap({60, 0});
  EXPECT_EQ(heard, "mask down, mask up, mask click, ");
}

// A pressed button shrinks, and each finger trembles. So at the end of the tap the finger is beside the
// button.
TEST_F(TouchesTest, ClickAButtonAtItsEdge)
{
  Listen(AddBox("window", root, {}, 600, 400));
  const auto button = AddBox("button", root, {100, 0}, 240, 64, 5);
  // Shrinks at once, so the edge has already moved away when the finger is lifted.
  button->Add<ButtonScale>()->seconds = 0;
  Listen(button);
  // The button reaches from -20 to 220 and from -32 to 32. These places lie one or two units
  // inside its edges, and the ends of the drags up to five outside.
  const Vec2 left(-18, 0), corner(218, 30), low(100, -31);
  for (const auto& [from, to] :
       {std::pair(left, left), {left, {-24, 0}}, {corner, corner}, {corner, {222, 34}}, {low, {100, -37}}}) {
    heard.clear();
    Drag(from, to, 2);
    EXPECT_EQ(heard, "button down, button up, button click, ") << to.x << ", " << to.y;
    Look();
  }
  heard.clear();
  // The other way round: the touch begins on the window and slides onto the button, and the window
  // keeps it.
  Drag({-22, 0}, {-16, 0}, 2);
  EXPECT_EQ(heard, "window down, window up, window click, ");
}

TEST_F(TouchesTest, TellADragFromATap)
{
  const auto a = AddBox("a", root, {-200, 0}, 100, 100);
  const auto b = AddBox("b", root, {200, 0}, 100, 100);
  Listen(a);
  Listen(b);
  // A way of 5 in both directions is trembling and still gives a click.
  Drag({-200, 0}, {-195, 5});
  EXPECT_EQ(heard, "a down, a up, a click, ");
  heard.clear();
  Drag({-200, 0}, {200, 0});
  // A drag gives no click. The lift is told before the drop, and the end comes last.
  EXPECT_EQ(heard, "a down, a start, a up, b drop, a end, ");
  heard.clear();
  Put({-200, 0});
  // No frame runs between these calls, so Input must keep the stages apart and hand them out one
  // after another.
  Put({200, 0});
  Input::Put(0, {});
  for (int i = 0; i < 3; i++) Frame();
  EXPECT_EQ(heard, "a down, a start, a up, b drop, a end, ") << "all between two frames";
}

// On a slow machine several taps come between two frames. They mustn't arrive late because the finger
// trembles.
TEST_F(TouchesTest, TakeTwoFramesForATap)
{
  constexpr int taps = 5;
  int clicks = 0;
  EventListener::Get(*AddBox("button", root, {}, 100, 100))->onClick =
      Delegate<void(Object*)>([&](Object*) { clicks++; });
  for (int i = 0; i < taps; i++) {
    Put({0, 0});
    // The small move must not cost a frame of its own. Five taps have to be through after ten
    // frames.
    Put({1, 0});
    Input::Put(0, {});
  }
  for (int i = 0; i < 2 * taps; i++) Frame();
  EXPECT_EQ(clicks, taps);
}

TEST_F(TouchesTest, EndForAWidgetThatIsHiddenUnderTheFinger)
{
  const auto a = AddBox("a", root, {}, 100, 100);
  Listen(a);
  // Added to the noting handler, so the press is still written down before the box is hidden.
  EventListener::Get(*a)->onPress += [&](Object* who, bool isPressed) {
    if (isPressed) who->SetActive(false);
  };
  Tap({0, 0});
  // The hidden box is told that the press is over, but it gets no click.
  EXPECT_EQ(heard, "a down, a up, ");
}

TEST_F(TouchesTest, TellThePressedWidgetWhenTheFingerLeavesIt)
{
  const auto arrow = AddBox("arrow", root, {}, 100, 100), other = AddBox("other", root, {200, 0}, 100, 100);
  Listen(arrow);
  Listen(other);
  for (const float x : {0.0f, 200.0f, 20.0f}) {
    Put({x, 0});
    Frame();
    // Ui::hovered names what lies under the finger, even when another box holds the touch. The
    // events go only to the pressed one, so "other" hears nothing.
    EXPECT_EQ(Ui::hovered, x == 200 ? other : arrow);
  }
  EXPECT_EQ(hovers, "arrow over, arrow left, arrow over, ");
  Input::Put(0, {});
  Frame();
  EXPECT_EQ(hovers, "arrow over, arrow left, arrow over, arrow left, ");
}

// As when the player drags an icon out of a list: a copy of the icon follows the finger.
TEST_F(TouchesTest, GoOnWithTheOneThatTakesThem)
{
  const auto icon = AddBox("icon", root, {}, 100, 100), place = AddBox("place", root, {300, 0}, 100, 100);
  const auto copy = AddBox("copy", root, {}, 100, 100);
  // The copy lies under the finger, so with a collider it would hide the place where it is to be
  // dropped.
  copy->Get<Collider>()->SetEnabled(false);
  for (const auto& object : {icon, place, copy}) Listen(object);
  EventListener::Get(*icon)->onDragStart += [&](Object*) { Ui::TakeTouch(copy); };
  EventListener::Get(*copy)->onDrag = [&](Object* who, Vec2 way) { who->localPosition += Vec3(way); };
  // The place under the finger must still be known when the end is told.
  EventListener::Get(*copy)->onDragEnd += [&](Object*) { EXPECT_EQ(Ui::hovered, place); };
  Drag({0, 0}, {300, 0});
  // The icon gets its lift as soon as the copy takes over, and no end. The drop and the end go on
  // with the copy.
  EXPECT_EQ(heard, "icon down, icon start, icon up, copy up, place drop, copy end, ");
  // It has gone the full way, so the part before the copy took the touch isn't lost.
  EXPECT_EQ(copy->localPosition, Vec3(300, 0));
  heard.clear();

  // The copy disappears during the drag, or the finger leaves the screen.
  EventListener::Get(*copy)->onDrag = [&](Object* who, Vec2) { who->SetActive(false); };
  Drag({0, 0}, {300, 0});
  // With the copy gone there is nothing to drop, so neither drop nor end is told.
  EXPECT_EQ(heard, "icon down, icon start, icon up, copy up, ");
  heard.clear();
  copy->SetActive(true);
  EventListener::Get(*copy)->onDrag.clear();
  // This replaces the handler that notes the end, so "copy end" is missing from the text below.
  // The finger goes off the screen, so nothing is hovered and nothing gets a drop.
  EventListener::Get(*copy)->onDragEnd = [&](Object*) { EXPECT_FALSE(Ui::hovered); };
  Drag({0, 0}, {3000, 0});
  EXPECT_EQ(heard, "icon down, icon start, icon up, copy up, ");
}

// As after a long press, when the finger doesn't move. Another finger was just lifted.
TEST_F(TouchesTest, MayBeTakenBetweenMoves)
{
  const auto icon = AddBox("icon", root, {}, 100, 100), copy = AddBox("copy", root, {500, 0}, 100, 100);
  Listen(icon);
  Listen(copy);
  Put({0, 0});
  Input::Put(1, Vec2{10, 10});
  Frame();
  Input::Put(1, {});
  Frame();
  // Called outside of any event. It must take the touch of finger 0, which is still down, and not
  // that of the finger lifted last.
  Ui::TakeTouch(copy);
  Input::Put(0, {});
  Frame();
  // The icon gets the drop, since it still lies under the finger and the copy is elsewhere.
  EXPECT_EQ(heard, "icon down, icon up, copy up, icon drop, copy end, ");
}

// The guide can press buttons for the player, by sending the events by name.
TEST_F(TouchesTest, MayBeFeigned)
{
  const auto button = AddBox("button", root, {}, 100, 100);
  Listen(button);
  // Sent events must arrive even at a button that is switched off, and an unknown name is passed
  // over.
  button->SetActive(false);
  button->Send("OnPress", true);
  button->Send("OnClick");
  button->Send("OnNothing", true);
  EXPECT_EQ(heard, "button down, button click, ");
}

}  // namespace
