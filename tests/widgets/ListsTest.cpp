/*
 * Checks lists that scroll, lines that are used again for other entries, and the layout of rows,
 * grids and toggles. The tests drag, tap or turn the wheel through Input, let time pass and then
 * compare positions. AddScroll builds the view that most scrolling tests share, and WrapListTest
 * puts a WrapList and a scroll bar on top of it. Scrolling down moves the view's object up, so its
 * y grows from the value that ResetPosition gives.
 */
#include <map>

#include "platform/widgets/DragScroll.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Row.h"
#include "platform/widgets/ScrollView.h"
#include "platform/widgets/Toggle.h"
#include "platform/widgets/WrapList.h"
#include "tests/widgets/WidgetTest.h"

namespace {

class ListsTest : public WidgetTest {
 protected:
  // A view of 100 x 300 with a drag area and rows of 100 x 100.
  Ref<ScrollView> AddScroll(int rows, Ref<Object>* content = nullptr)
  {
    // Lies behind the rows and catches a drag that begins where no row is.
    const auto area = AddBox("area", root, {}, 100, 300, -1);
    const auto view = Object::New("view", root);
    const auto panel = view->Add<Panel>();
    panel->clips = true;
    panel->clipRegion = {0, 0, 100, 300};
    panel->depth = 1;
    const auto scroll = view->Add<ScrollView>();
    area->Add<DragScroll>()->scrollView = scroll;
    const auto list = Object::New("list", view);
    for (int i = 0; i < rows; i++) {
      // The first three rows fill the view, with their middles at 100, 0 and -100. Further rows
      // lie below its edge.
      const auto row = AddBox(std::to_string(i), list, {0, static_cast<float>(100 - 100 * i)}, 100, 100);
      row->Add<DragScroll>();
    }
    if (content) *content = list;
    return scroll;
  }
};

TEST_F(ListsTest, ScrollFollowsTheFingerAndSpringsBackInside)
{
  const auto scroll = AddScroll(6);
  scroll->ResetPosition();
  const float top = scroll->object()->localPosition.y;
  Drag({0, -100}, {0, 50});
  EXPECT_GT(scroll->object()->localPosition.y, top + 100);
  time.Pass(5, 0.02);
  Drag({0, -100}, {0, 100});
  Drag({0, -100}, {0, 100});
  Drag({0, -100}, {0, 100});
  time.Pass(5, 0.02);
  // Six rows are 600 high and the view is 300, so 300 is the furthest it may rest, although the
  // drags went beyond.
  EXPECT_NEAR(scroll->object()->localPosition.y, top + 300, 1);  // the last row stands at the lower edge
  scroll->ResetPosition();
  EXPECT_NEAR(scroll->object()->localPosition.y, top, 0.1);
}

TEST_F(ListsTest, ContentThatFitsStays)
{
  // Two rows take 200 of the 300, so there is nothing to scroll and the list must come back.
  const auto scroll = AddScroll(2);
  scroll->ResetPosition();
  const float top = scroll->object()->localPosition.y;
  Drag({0, 0}, {0, 100});
  time.Pass(2, 0.02);
  EXPECT_NEAR(scroll->object()->localPosition.y, top, 0.5);
}

TEST_F(ListsTest, ScrollFollowsTheWheelUnderThePointer)
{
  const auto scroll = AddScroll(6);
  scroll->panel()->clipRegion.x += 8;  // so the rows aren't in its middle
  scroll->ResetPosition();
  const float top = scroll->object()->localPosition.y;
  const auto turn = [&](Vec2 pointer, float notches) {
    // The pointer counts from the corner of a screen of 1280 x 720, the boxes from its middle.
    Input::mousePosition = pointer + Vec2{640, 360};
    for (int i = 0; i < 2; i++) {
      Input::TurnWheel(notches);
      Frame();
    }
    time.Pass(3, 0.02);
    return scroll->object()->localPosition.y - top;
  };
  EXPECT_EQ(turn({400, 0}, -1), 0) << "beside the list";
  // Two turns of one notch move 120 each. The next two would lead to 480, but the end is at 300.
  EXPECT_NEAR(turn({0, 0}, -1), 240, 1);
  EXPECT_EQ(scroll->object()->localPosition.x, 0);
  EXPECT_NEAR(turn({0, 0}, -1), 300, 1) << "the last row";
  EXPECT_NEAR(turn({0, 0}, 20), 0, 1) << "the first";
}

TEST_F(ListsTest, RowsStayAroundTheirMiddle)
{
  const auto row = Object::New("row", root);
  const auto coin = AddBox("coin", row, {}, 40, 40), hidden = AddBox("hidden", row, {}, 500, 40);
  const auto gem = AddBox("gem", row, {}, 60, 40);
  hidden->SetActive(false);
  row->Add<Row>()->gap = 10;
  Frame();
  // The coin, the gap and the gem take 40 + 10 + 60 = 110, so the row begins at -55. The coin's
  // middle is then at -35 and the gem's at 25. The hidden box of 500 doesn't count.
  EXPECT_EQ(coin->localPosition.x, -35);
  EXPECT_EQ(gem->localPosition.x, 25);
  gem->SetActive(false);
  Frame();
  EXPECT_EQ(coin->localPosition.x, 0);
}

TEST_F(ListsTest, ScrollTellsWhenAllIsAtRest)
{
  const auto scroll = AddScroll(6);
  scroll->ResetPosition();
  const float top = scroll->object()->localPosition.y;
  std::string heard;
  scroll->onDragFinished = [&] { heard += "drag "; };
  scroll->onStoppedMoving = [&] { heard += "rest "; };
  Drag({0, 100}, {0, -100});  // past the upper end, from where it springs back
  // Letting go is told at once, but rest only after the list has sprung back.
  EXPECT_EQ(heard, "drag ");
  time.Pass(5, 0.02);
  EXPECT_EQ(heard, "drag rest ");
  EXPECT_NEAR(scroll->object()->localPosition.y, top, 0.5);

  // A tap stops the list while it springs back. Afterwards it must still return.
  Drag({0, 100}, {0, -100});
  Tap({0, 0});
  // The list still stands outside after the tap, otherwise the next check would prove nothing.
  EXPECT_LT(scroll->object()->localPosition.y, top - 20);
  time.Pass(5, 0.02);
  EXPECT_NEAR(scroll->object()->localPosition.y, top, 0.5);
}

TEST_F(ListsTest, ScrollGoesOnWhenItsFingerIsLost)
{
  // Thirty rows leave 2700 to scroll, so a glide isn't cut short by the end of the list.
  const auto scroll = AddScroll(30);
  scroll->ResetPosition();
  const float top = scroll->object()->localPosition.y;
  // Begins a drag and leaves the finger on the screen.
  const auto hold = [&] {
    Put({0, -50});
    Frame();
    Put({0, 0});
    Frame();
  };
  const auto rests = [&](const char* how) {
    time.Pass(5, 0.02);
    const float before = scroll->object()->localPosition.y;
    // The finger is lifted only now, long after the list has lost it.
    Input::Put(0, {});
    Frame();
    Drag({0, -100}, {0, 50});
    time.Pass(2, 0.02);
    // The finger moves 150, so a way of more than 160 shows that momentum was added after it left.
    EXPECT_GT(scroll->object()->localPosition.y, before + 160) << "it glides as before: " << how;
    scroll->ResetPosition();
  };
  hold();
  // Removed at once and not at the end of the frame, so the touch has lost its widget when the
  // next frame begins.
  scroll->object()->Find("list/1")->DestroyNow();
  rests("the row under the finger is gone");
  hold();
  for (const auto& row : scroll->object()->GetInChildren<DragScroll>()) row->SetEnabled(false);
  for (const auto& row : scroll->object()->GetInChildren<DragScroll>()) row->SetEnabled(true);
  rests("dragging was switched off");
  hold();
  scroll->object()->SetActive(false);
  Frame();
  scroll->object()->SetActive(true);
  rests("the window was closed");
  Drag({0, 100}, {0, -50}, 1);
  scroll->object()->SetActive(false);
  Frame();
  scroll->object()->SetActive(true);
  // The window closed while the list was past its upper end, so the way back has to go on after it
  // opens.
  time.Pass(2, 0.02);
  EXPECT_NEAR(scroll->object()->localPosition.y, top, 0.5) << "what was left outside comes back";
}

// A list of four buttons with gaps between them, in front of a window.
TEST_F(ListsTest, ScrollMovesWhereverADragBegins)
{
  const auto window = AddBox("window", root, {}, 600, 600);
  const auto view = Object::New("view", window);
  const auto panel = view->Add<Panel>();
  panel->clips = true;
  panel->clipRegion = {0, 0, 100, 300};
  panel->depth = 1;
  const auto scroll = view->Add<ScrollView>();
  for (int i = 0; i < 4; i++)
    AddBox(std::to_string(i), view, {0, static_cast<float>(100 - 150 * i)}, 100, 100);
  // Tries the same place with a drag and with the wheel, beginning from the top both times, and
  // demands that both agree.
  const auto moves = [&](Vec2 from) {
    scroll->ResetPosition();
    const float top = view->localPosition.y;
    Drag(from, from + Vec2(0, 100));
    const bool isDragged = view->localPosition.y > top + 50;
    scroll->ResetPosition();
    Input::mousePosition = from + Vec2{640, 360};
    Input::TurnWheel(-1);
    Frame();
    time.Pass(2, 0.02);
    EXPECT_EQ(view->localPosition.y > top + 50, isDragged) << "the wheel does the same";
    return isDragged;
  };
  // The first button covers 50 to 150 and the second -100 to 0, so a height of 25 lies between
  // them.
  const Vec2 button(0, 100), gap(0, 25), outside(200, 100);
  EXPECT_TRUE(moves(button));
  EXPECT_TRUE(moves(gap));
  EXPECT_FALSE(moves(outside));

  const auto note = AddBox("note", root, {0, 25}, 100, 40);
  // In front of the view's panel, which has depth 1.
  note->Add<Panel>()->depth = 2;
  EXPECT_FALSE(moves(gap)) << "something lies on the list";
  note->DestroyNow();
  // A button that has a DragScroll of its own keeps its setting, so a disabled one must stop both
  // the drag and the wheel.
  view->child(0)->Add<DragScroll>()->SetEnabled(false);
  EXPECT_FALSE(moves(button)) << "its dragging is switched off";
  view->child(0)->Get<DragScroll>()->SetEnabled(true);
  EXPECT_TRUE(moves(button));
  // Once the button has taken the touch for itself, the list may not follow the finger.
  EventListener::Get(*view->child(0))->onDragStart = [&](Object* dragged) { Ui::TakeTouch(dragged); };
  scroll->ResetPosition();
  const float top = view->localPosition.y;
  Drag(button, button + Vec2(0, 100));
  EXPECT_EQ(view->localPosition.y, top) << "the button itself is dragged";
}

// Four lines of 100 that show thousands of entries in turn, in a view of 300 with a scroll bar.
class WrapListTest : public ListsTest {
 protected:
  explicit WrapListTest(int count = 3000)
  {
    Ref<Object> lines;
    scroll = AddScroll(4, &lines);
    bar = Object::New("bar", root)->Add<ProgressBar>();
    scroll->verticalBar = bar;
    lines->localPosition.y = 100;
    list = lines->Add<WrapList>();
    // Indices go down from 0, so 3000 entries end at -2999. The handler turns the sign, and the
    // tests can count entries from 0 to 2999.
    list->minIndex = 1 - count;
    list->onInitializeItem = [&](Object* line, int, int index) {
      shown[line->name] = -index;
      reports++;
    };
    // One frame lets the list fill its lines before a test reads them.
    time.Pass(0.02);
  }
  std::vector<int> Lines() const
  {
    std::vector<int> lines;
    // The map keeps the last entry of each line under the line's name, so there is one number for
    // each line that has reported.
    for (const auto& [name, index] : shown) lines.push_back(index);
    std::sort(lines.begin(), lines.end());
    return lines;
  }

  Ref<ScrollView> scroll;
  Ref<ProgressBar> bar;
  Ref<WrapList> list;
  std::map<std::string, int> shown;
  int reports = 0;
};

TEST_F(WrapListTest, FewLinesStandForMany)
{
  EXPECT_EQ(Lines(), (std::vector{0, 1, 2, 3}));
  scroll->MoveRelative({0, 300});
  EXPECT_EQ(shown, (std::map<std::string, int>{{"0", 4}, {"1", 5}, {"2", 2}, {"3", 3}}));
  // The finger drags the list to its end. The momentum must not carry it further.
  bar->SetValue(0.999f);
  // The way is 3000 * 100 - 300 = 299700. Of that, 0.999 is about 299400, where entry 2994 is at
  // the upper edge.
  EXPECT_EQ(Lines(), (std::vector{2994, 2995, 2996, 2997}));
  // Five drags of 220 are far more than the 300 that are left.
  for (int i = 0; i < 5; i++) Drag({0, -100}, {0, 120}, 2);
  time.Pass(5, 0.02);
  EXPECT_EQ(Lines(), (std::vector{2996, 2997, 2998, 2999}));
  EXPECT_NEAR(scroll->object()->localPosition.y, 299700, 1);
  EXPECT_EQ(bar->value(), 1);
  scroll->ResetPosition();
  EXPECT_EQ(Lines(), (std::vector{0, 1, 2, 3}));
  EXPECT_NEAR(scroll->object()->localPosition.y, 0, 0.1);
}

TEST_F(WrapListTest, GetsOtherDataWhileItScrolls)
{
  scroll->MoveRelative({0, 200000});
  scroll->momentum = {0, 3000, 0};
  time.Pass(0.1, 0.02);
  // The list stands near entry 2000 at this time, far beyond its new end.
  list->minIndex = -9;  // only ten entries are left
  time.Pass(5, 0.02);
  EXPECT_EQ(Lines(), (std::vector{6, 7, 8, 9})) << "it comes back to the last";

  // The handler that fills a line may destroy the line, and it may throw.
  list->onInitializeItem = [&](Object* line, int, int) {
    line->DestroyNow();
    throw std::runtime_error("nothing to show");
  };
  scroll->momentum = {0, -3000, 0};
  time.Pass(1, 0.02);
  EXPECT_LT(scroll->object()->Find("list")->childCount(), 4);
  // A list without lines must get through further frames too.
  list->children.clear();
  time.Pass(1, 0.02);
}

TEST_F(WrapListTest, CountsNoLineThatLeaves)
{
  shown.clear();
  // Unlike DestroyNow, this leaves the line in place for the moment, so the list itself must pass
  // over it. The other three then begin at entry 0.
  list->children[0]->Destroy();
  list->SortByPlace();
  EXPECT_EQ(shown, (std::map<std::string, int>{{"1", 0}, {"2", 1}, {"3", 2}}));
}

TEST_F(WrapListTest, MovesItsNumbersBelowTheView)
{
  scroll->MoveRelative({0, 250});
  const auto place = [&] { return list->children[3]->position().y; };
  const float before = place();
  reports = 0;
  // Shifts the numbers without telling the handler. The next line that comes round would have been
  // entry 6 and is now 8.
  list->MoveAllItemsOffset(-2);
  EXPECT_EQ(reports, 0);
  EXPECT_EQ(place(), before) << "what is seen stays";
  scroll->MoveRelative({0, 100});
  EXPECT_EQ(reports, 1);
  EXPECT_EQ(Lines().back(), 8) << "two more than without";
}

TEST_F(WrapListTest, BeginsAtItsEnd)
{
  list->fromEnd = true;
  list->minIndex = 0;
  list->maxIndex = 99;
  list->SortByPlace();
  // The last line has index 0 and the numbers grow upwards. They appear below zero because the
  // fixture turns the sign.
  EXPECT_EQ(shown, (std::map<std::string, int>{{"0", -3}, {"1", -2}, {"2", -1}, {"3", 0}}));
}

TEST_F(ListsTest, GridPlacesItsCells)
{
  const auto grid = Object::New("grid", root)->Add<GridLayout>();
  grid->cellWidth = 50;
  grid->cellHeight = 40;
  grid->perLine = 2;
  for (const char* name : {"c", "a", "b", "d"}) AddBox(name, grid->object(), {}, 50, 40);
  // This is "a", the second one added. Hidden, it takes no cell, so b and c fill the first line
  // and d begins the next.
  grid->object()->child(1)->SetActive(false);
  grid->sort = GridLayout::Sort::Name;
  grid->Reposition();
  EXPECT_EQ(grid->object()->Find("b")->localPosition, Vec3(0, 0));
  EXPECT_EQ(grid->object()->Find("c")->localPosition, Vec3(50, 0));
  EXPECT_EQ(grid->object()->Find("d")->localPosition, Vec3(0, -40));
  grid->pivot = Pivot::Center;
  grid->Reposition();
  // The cells' places reach from 0 to 50 and from 0 to -40. Moving their middle, (25, -20), to the
  // origin puts b at (-25, 20).
  EXPECT_EQ(grid->object()->Find("b")->localPosition, Vec3(-25, 20));
}

// When a list is emptied and filled again in one frame, the new rows begin at its top.
TEST_F(ListsTest, GridCountsNoRowThatLeaves)
{
  const auto list = Object::New("list", root);
  const auto grid = list->Add<GridLayout>();
  grid->cellHeight = 50;
  grid->arrange = GridLayout::Arrange::Vertical;
  for (int i = 0; i < 3; i++) AddBox("old", list, {}, 50, 50);
  grid->Reposition();
  for (Object* row : list->children()) row->Destroy();
  const auto row = AddBox("new", list, {}, 50, 50);
  grid->Reposition();
  // Counting the three rows that are leaving would put it at -150.
  EXPECT_EQ(row->localPosition.y, 0);
  EXPECT_EQ(Ui::WidgetBounds(*list, *list).size().y, 50);
}

TEST_F(ListsTest, OneToggleOfAGroupIsOn)
{
  std::string reports;
  std::vector<Ref<Toggle>> toggles;
  const auto shop = Object::New("shop", root), mail = Object::New("mail", root);
  const auto other = AddBox("c", mail, {200, 0}, 50, 50)->Add<Toggle>();
  other->group = 7;
  other->startsOn = true;
  for (const char* name : {"a", "b"}) {
    const auto toggle =
        AddBox(name, shop, {static_cast<float>(toggles.size()) * 100, 0}, 50, 50)->Add<Toggle>();
    toggle->group = 7;
    toggle->onChange = [&] {
      // While a handler runs, Toggle::current is the toggle that changed, so one handler serves
      // both.
      reports += Toggle::current->object()->name + (Toggle::current->value() ? "+" : "-");
    };
    toggles.push_back(toggle);
  }
  toggles[0]->startsOn = true;
  time.Pass(0.02);
  EXPECT_EQ(reports, "a+");
  Tap({100, 0});
  // The toggle that goes off reports before the one that goes on.
  EXPECT_EQ(reports, "a+a-b+");
  Tap({100, 0});  // the toggle that is on can't be switched off
  EXPECT_TRUE(toggles[1]->value());
  EXPECT_TRUE(other->value());  // belongs to the group of another window
}

}  // namespace
