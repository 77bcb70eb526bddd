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
  EXPECT_NEAR(scroll->object()->localPosition.y, top + 300, 1);  // the last row stands at the lower edge
  scroll->ResetPosition();
  EXPECT_NEAR(scroll->object()->localPosition.y, top, 0.1);
}

TEST_F(ListsTest, ContentThatFitsStays)
{
  const auto scroll = AddScroll(2);
  scroll->ResetPosition();
  const float top = scroll->object()->localPosition.y;
  Drag({0, 0}, {0, 100});
  time.Pass(2, 0.02);
  EXPECT_NEAR(scroll->object()->localPosition.y, top, 0.5);
}

TEST_F(ListsTest, RowsStayAroundTheirMiddle)
{
  const auto row = Object::New("row", root);
  const auto coin = AddBox("coin", row, {}, 40, 40), hidden = AddBox("hidden", row, {}, 500, 40);
  const auto gem = AddBox("gem", row, {}, 60, 40);
  hidden->SetActive(false);
  row->Add<Row>()->gap = 10;
  Frame();
  EXPECT_EQ(coin->localPosition.x, -35);
  EXPECT_EQ(gem->localPosition.x, 25);
  gem->SetActive(false);
  Frame();
  EXPECT_EQ(coin->localPosition.x, 0);
}

TEST_F(ListsTest, FewLinesStandForMany)
{
  Ref<Object> list;
  const auto scroll = AddScroll(4, &list);
  const auto wrap = list->Add<WrapList>();
  wrap->itemSize = 100;
  wrap->minIndex = -9;
  wrap->maxIndex = 0;
  std::map<std::string, int> shown;
  wrap->onInitializeItem = [&](Object* line, int, int index) { shown[line->name] = index; };
  list->localPosition.y = 100;
  time.Pass(0.02);
  EXPECT_EQ(shown, (std::map<std::string, int>{{"0", 0}, {"1", -1}, {"2", -2}, {"3", -3}}));
  scroll->MoveRelative({0, 300});
  EXPECT_EQ(shown, (std::map<std::string, int>{{"0", -4}, {"1", -5}, {"2", -2}, {"3", -3}}));
  for (int i = 0; i < 20; i++) scroll->MoveRelative({0, 50});
  int last = 0;
  for (const auto& [name, index] : shown) last = std::min(last, index);
  EXPECT_EQ(last, -9);
}

TEST_F(ListsTest, GridPlacesItsCells)
{
  const auto grid = Object::New("grid", root)->Add<GridLayout>();
  grid->cellWidth = 50;
  grid->cellHeight = 40;
  grid->perLine = 2;
  for (const char* name : {"c", "a", "b", "d"}) AddBox(name, grid->object(), {}, 50, 40);
  grid->object()->child(1)->SetActive(false);
  grid->sort = GridLayout::Sort::Name;
  grid->Reposition();
  EXPECT_EQ(grid->object()->Find("b")->localPosition, Vec3(0, 0));
  EXPECT_EQ(grid->object()->Find("c")->localPosition, Vec3(50, 0));
  EXPECT_EQ(grid->object()->Find("d")->localPosition, Vec3(0, -40));
  grid->pivot = Pivot::Center;
  grid->Reposition();
  EXPECT_EQ(grid->object()->Find("b")->localPosition, Vec3(-25, 20));
}

TEST_F(ListsTest, OneToggleOfAGroupIsOn)
{
  std::string reports;
  std::vector<Ref<Toggle>> toggles;
  for (const char* name : {"a", "b"}) {
    const auto toggle =
        AddBox(name, root, {static_cast<float>(toggles.size()) * 100, 0}, 50, 50)->Add<Toggle>();
    toggle->group = 7;
    toggle->onChange = [&] {
      reports += Toggle::current->object()->name + (Toggle::current->value() ? "+" : "-");
    };
    toggles.push_back(toggle);
  }
  toggles[0]->startsOn = true;
  time.Pass(0.02);
  EXPECT_EQ(reports, "a+");
  Tap({100, 0});
  EXPECT_EQ(reports, "a+a-b+");
  Tap({100, 0});  // the last one on stays on
  EXPECT_TRUE(toggles[1]->value());
}

}  // namespace
