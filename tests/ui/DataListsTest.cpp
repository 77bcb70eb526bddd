/*
 * Tests lists that show much data in few cells, and three smaller controls: a paged grid, a number
 * selector with arrows and a strip that centers a child. The fixture builds a host from templates,
 * clones it and keeps the DataWrapContent of the clone. SetDatas or JumpToData takes effect in the
 * next frame, so the tests call Frame before they read Seen. Cells write the events they get into
 * one shared string, which is compared with the expected order.
 */
#include <algorithm>
#include <numeric>

#include "platform/base/Reflection.h"
#include "platform/widgets/DragScroll.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/WrapList.h"
#include "tests/widgets/WidgetTest.h"
#include "ui/dialogs/UISelectWithArrowInt.h"
#include "ui/lists/DataWrapContent.h"
#include "ui/lists/GridList.h"
#include "ui/lists/PageGridList.h"
#include "ui/lists/UICenterOnChild.h"

namespace {

Args Numbers(int count)
{
  Args numbers;
  for (int i = 0; i < count; i++) numbers.emplace_back(i);
  return numbers;
}

// Notes what the list tells it.
class Cell : public DataWrapContentItem {
  REFLECTED
 public:
  // Static, because the list makes the cells itself and a test has no hold on a single one. SetUp
  // must clear it, or a test would see the events of the one before.
  static inline std::string heard;

  void onPresshandler(Object*, bool state) override { Hear(state ? "press" : "release"); }
  void onClick(Object*) override { Hear("click"); }
  void UpdateAttribute(const Args& params) override
  {
    // Each cell may be told of the choice, but only the one whose data equals it makes a note.
    if (HasData() && Data().IsSame(params[0])) Hear("chosen");
  }

 private:
  void Hear(const std::string& what) { heard += what + Data().ToText() + " "; }
};
REFLECT(Cell, DataWrapContentItem)

// Three rows of three cells, each of 100 x 100. The upper left corner is at (-150, 150).
class DataListTest : public WidgetTest {
 protected:
  void SetUp() override
  {
    Cell::heard.clear();
    const Ref<Object> layout = Object::NewTemplate("host");
    const Ref<Object> cell = Object::NewTemplate("cell");
    cell->Add<Sprite>();
    cell->Add<Cell>();
    layout->Add<Widget>()->depth = -1;
    layout->Add<Collider>();
    layout->Add<DragScroll>();
    layout->Add<EventListener>();
    const auto grid = layout->Add<AttriWrapContent>();
    grid->movement = AttriWrapContent::Movement::Vertical;
    grid->ItemPrefab = cell;
    layout->Add<DataWrapContent>();
    const auto view = Object::New("view", layout);
    view->Add<Panel>();
    view->Add<ScrollView>();
    Object::New("lines", view)->Add<WrapList>();
    host = layout->Clone(root);
    // From here on the list has to do without the templates it was cloned from.
    layout->DestroyNow();
    cell->DestroyNow();
    list = host->Get<DataWrapContent>();
  }

  // What the nine cells show, row by row.
  std::string Seen() const
  {
    std::string seen;
    // Goes from the top row down, since y grows upwards.
    for (int y = 1; y >= -1; y--) {
      for (int x = -1; x <= 1; x++) {
        const Vec3 place(static_cast<float>(x * 100), static_cast<float>(y * 100));
        list->ForEachCell([&](DataWrapContentItem& cell, int) {
          // A cell counts when its middle is within 30 of a place in the grid, so a list that
          // stands between two rows gives a text with gaps.
          const bool isThere = (cell.object()->position() - place).length() < 30;
          if (isThere && cell.HasData() && cell.object()->activeInScene()) seen += cell.Data().ToText() + " ";
        });
      }
    }
    return seen;
  }

  Ref<Object> host;
  Ref<DataWrapContent> list;
};

TEST_F(DataListTest, ShowsAnyLengthInAFewCells)
{
  list->SetDatas(Numbers(100), true);  // before the list's first frame
  Frame();
  EXPECT_EQ(Seen(), "0 1 2 3 4 5 6 7 8 ");
  // 100 numbers fill 34 rows, the last with 99 alone. The view ends there, so its top row begins
  // with 93 and not with the row of 98.
  list->JumpToData(98);
  Frame();
  EXPECT_EQ(Seen(), "93 94 95 96 97 98 99 ") << "no further than to its end";
  // 50 is in the row 48 to 50, which becomes the top row.
  list->JumpToData(50);
  Frame();
  EXPECT_EQ(Seen(), "48 49 50 51 52 53 54 55 56 ");
  list->JumpToData(55);  // is in view already
  EXPECT_EQ(Seen(), "48 49 50 51 52 53 54 55 56 ");

  Args fewer = Numbers(52);
  // With false the list keeps its place if it can: 52 numbers still reach the rows of 48 and 51.
  // With 20 it can't, and goes back to the last three rows. True starts from the top.
  list->SetDatas(fewer, false);
  Frame();
  EXPECT_EQ(Seen(), "48 49 50 51 ");
  list->SetDatas(Numbers(20), false);
  Frame();
  EXPECT_EQ(Seen(), "12 13 14 15 16 17 18 19 ") << "its end, where one was beyond it";
  list->SetDatas(Numbers(4), true);
  Frame();
  EXPECT_EQ(Seen(), "0 1 2 3 ");
  // Two rows fit into a view of three, so there is nothing to drag.
  EXPECT_FALSE(host->Get<DragScroll>()->enabled());
  list->SetDatas({}, true);
  Frame();
  EXPECT_EQ(Seen(), "");
  list->SetDatas(Numbers(9), true);
  Frame();
  EXPECT_EQ(Seen(), "0 1 2 3 4 5 6 7 8 ");
}

TEST_F(DataListTest, BindsNoLineThatLeaves)
{
  list->SetDatas(Numbers(100), true);
  Frame();
  // Destroy doesn't remove the line at once, so it may still be among the children when the new
  // data is handed out. If it got three of the numbers, they would vanish with it.
  host->Find("view/lines")->child(0)->Destroy();
  list->SetDatas(Numbers(100), true);
  Frame();
  EXPECT_EQ(Seen(), "0 1 2 3 4 5 6 7 8 ");
}

TEST_F(DataListTest, ScrollsUnderTheFinger)
{
  list->SetDatas(Numbers(30), true);
  Frame();
  // Ten rows in a view of three leave 700 units to scroll. Twenty swipes of 200 go far beyond
  // that, and the list must settle at its end.
  for (int i = 0; i < 20; i++) Drag({0, -100}, {0, 100}, 3);
  time.Pass(5, 0.02);
  EXPECT_EQ(Seen(), "21 22 23 24 25 26 27 28 29 ");
}

TEST_F(DataListTest, AFingerThatStopsItTapsNothing)
{
  list->SetDatas(Numbers(1000), true);
  Frame();
  // The list still glides when the finger is lifted, and a thousand entries keep it from reaching
  // its end. The next tap only stops it.
  Drag({0, -100}, {0, 100}, 3);
  Cell::heard.clear();
  Tap({0, 0});
  EXPECT_EQ(Cell::heard, "");
  Tap({0, 0});
  EXPECT_NE(Cell::heard.find("click"), std::string::npos) << Cell::heard;
}

TEST_F(DataListTest, TellsTheCellUnderTheFinger)
{
  // The choice is made before there is any data, so a cell must learn of it when it gets its
  // number.
  list->UpdateAttribute({7});
  list->SetDatas(Numbers(100), true);
  Frame();
  Frame();
  EXPECT_EQ(Cell::heard, "chosen7 ");
  Cell::heard.clear();
  Tap({0, 0});
  EXPECT_EQ(Cell::heard, "press4 release4 click4 ");
  Cell::heard.clear();
  Drag({-100, 0}, {-100, 90});
  // The drag gives two releases, so a cell must bear a release without a press of its own. There
  // is no click, as the finger moved.
  EXPECT_EQ(Cell::heard, "press3 release3 release3 ");
}

TEST_F(WidgetTest, PagesOfAList)
{
  const Ref<Object> layout = Object::NewTemplate("pages");
  Object::New("GridNum", Object::New("GridNum", layout))->Add<Label>();
  const auto grid = Object::New("GridList", layout);
  // Three cells make a page of three, so 7 numbers need 3 pages and the number 6 stands alone on
  // the last.
  for (const int number : {3, 1, 2}) Object::New("children_" + std::to_string(number), grid)->Add<Cell>();
  grid->Add<GridList>();
  layout->Add<PageGridList>();
  const auto pages = layout->Clone(root)->Get<PageGridList>();
  layout->DestroyNow();
  const auto shown = [&] {
    std::string text = pages->object()->Find("GridNum/GridNum")->Get<Label>()->text();
    for (const auto& cell : pages->object()->Find("GridList")->Get<GridList>()->childrensByOrder) {
      if (cell->activeSelf()) text += " " + cell->Get<Cell>()->Data().ToText();
    }
    return text;
  };
  pages->SetDatas({});
  EXPECT_EQ(shown(), "1/0");
  pages->SetDatas(Numbers(3));
  EXPECT_EQ(shown(), "1/1 0 1 2");
  pages->SetDatas(Numbers(7));
  pages->JumpToData(6);
  EXPECT_EQ(shown(), "3/3 6");
  // There are 7 numbers, so index 8 doesn't exist and the page stays.
  pages->JumpToData(8);
  EXPECT_EQ(shown(), "3/3 6");
}

TEST_F(WidgetTest, AnArrowThatIsHeldHurries)
{
  const Ref<Object> layout = Object::NewTemplate("selector");
  const auto arrow = [&](const char* name, float x) {
    const auto made = AddBox(name, layout, {x, 0}, 50, 50);
    return made->Add<EventListener>();
  };
  const auto minus = arrow("minus", -100), plus = arrow("plus", 100);
  const auto made = layout->Add<UISelectWithArrowInt>();
  made->m_BtnMinus = minus;
  made->m_BtnAdd = plus;
  const auto selector = layout->Clone(root)->Get<UISelectWithArrowInt>();
  layout->DestroyNow();
  std::string heard;
  selector->selectCallback = [&](int, int value) { heard += std::to_string(value) + " "; };
  std::vector<int> values(10);
  std::iota(values.begin(), values.end(), 0);
  selector->Show({.items = values});
  Put({100, 0});
  for (int i = 0; i < 70; i++) Frame();
  // Show reports 0 and the press adds 1. While the arrow is held, the steps grow to 3, and the
  // last is cut to end at 9 instead of 10.
  EXPECT_EQ(heard, "0 1 4 7 9 ");
  Input::Put(0, {});
  Frame();
  heard.clear();
  Tap({100, 0});  // at the last value this side takes no taps
  Tap({-100, 0});
  EXPECT_EQ(heard, "8 ");
  // 3 is neither a value nor an index of this list, so the selector falls back on what there is.
  // An empty list reports 0.
  selector->Show({.items = std::vector<int>{5}, .defaultValue = 3});
  EXPECT_EQ(selector->currentSelect(), 5);
  selector->Show({});
  EXPECT_EQ(heard, "8 5 0 ");

  // The game has run for a year. A short tap is still no long press.
  time.Pass(4e7, 4e7);
  heard.clear();
  selector->Show({.items = values});
  // At 4e7 seconds neighbouring floats lie 4 apart, so a press timed in floats could seem seconds
  // long and step by 3. Each tap must step by 1.
  for (int i = 0; i < 4; i++) {
    Tap({100, 0});
    time.Pass(1);
  }
  EXPECT_EQ(heard, "0 1 2 3 4 ");
}

TEST_F(WidgetTest, AChildComesIntoTheMiddle)
{
  const auto view = Object::New("view", root);
  const auto panel = view->Add<Panel>();
  panel->clips = true;
  panel->clipRegion = {0, 0, 400, 100};
  view->Add<ScrollView>()->movement = ScrollView::Move::Horizontal;
  const auto strip = Object::New("strip", view);
  for (int i = 0; i < 8; i++) AddBox(std::to_string(i), strip, {static_cast<float>(i * 200), 0}, 180, 100);
  const auto center = strip->Add<UICenterOnChild>();
  Frame();
  const auto third = strip->child(2);
  center->CenterOn(third);
  time.Pass(3, 0.02);
  EXPECT_NEAR(third->position().x, 0, 1);
  center->LeftOn(third);
  time.Pass(3, 0.02);
  // The view's left edge is at -200, and the child's middle comes to rest half a spacing of 200
  // from it. Flush with the edge it would be at -110.
  EXPECT_NEAR(third->position().x, -100, 1);
  EXPECT_EQ(center->centeredObject(), third);
}

}  // namespace
