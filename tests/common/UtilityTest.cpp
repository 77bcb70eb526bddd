/*
 * Checks helpers that search object trees, reuse list rows, fill ranking cells and keep boxes on
 * the screen, then helpers that shorten numbers, build condition texts and count grid cells. The
 * widget tests work below one cell that the fixture hangs under the root. The rest compare plain
 * values, and only the condition texts need tables, which are loaded before the town is entered.
 */
#include "common/Utility.h"

#include <gtest/gtest.h>

#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "tests/TestTown.h"
#include "tests/widgets/WidgetTest.h"

namespace {

class UtilityTest : public WidgetTest {
 protected:
  // Language texts are their own ids where there are none.
  Ref<Object> cell = Object::New("cell", root);
  Ref<Label> AddLabel(const std::string& name) { return Object::New(name, cell)->Add<Label>(); }
};

TEST_F(UtilityTest, FindsThingsByName)
{
  const auto first = Object::New("first", cell), second = Object::New("x", cell);
  const auto below = Object::New("x", first);
  second->Add<Label>();
  below->SetActive(false);
  // The search goes down into first before it moves on to second, so the deeper x wins. Inactive
  // objects are found as well, and the starting object itself can match.
  EXPECT_EQ(Utility::FindGameObject(cell, "x"), below);
  EXPECT_EQ(Utility::FindGameObject(cell, "cell"), cell);
  EXPECT_FALSE(Utility::FindGameObject(cell, ""));
  EXPECT_FALSE(Utility::FindGameObject({}, "x"));
  EXPECT_EQ(Utility::FindComponent<Label>(cell, "x"), second->Get<Label>());
  // Without a name the first Label at any depth below the cell is returned.
  EXPECT_EQ(Utility::FindComponent<Label>(cell), second->Get<Label>());
  first->Add<Label>();
  EXPECT_EQ(Utility::FindAllComponent<Label>(cell).size(), 2u);
  EXPECT_EQ(Utility::GetPath(below, "icon"), "UI Root/cell/first/x/icon");
}

TEST_F(UtilityTest, KeepsRowsForLater)
{
  const auto grid = Object::New("grid", root)->Add<GridLayout>();
  grid->cellWidth = 10;
  const auto rowTemplate = Object::New("row", root);
  rowTemplate->SetActive(false);
  const auto five = Utility::ResizeByTemplate(grid, rowTemplate, 5);
  ASSERT_EQ(five.size(), 5u);
  EXPECT_TRUE(five[4]->activeSelf());
  // The first row sits at 0, so the fifth is at 4 * 10 = 40. Rows are shown although their
  // template is hidden.
  EXPECT_EQ(five[4]->localPosition.x, 40);

  const auto three = Utility::ResizeByTemplate(grid, rowTemplate, 3);
  // Shrinking hides rows from the front and keeps the last three, so row 0 is now five[2]. A
  // caller must not expect an index to keep its object. five[4] is now third and moves to 2 * 10 =
  // 20.
  EXPECT_EQ(three, std::vector(five.begin() + 2, five.end()));
  EXPECT_FALSE(five[1]->activeSelf());
  EXPECT_EQ(five[4]->localPosition.x, 20);
  EXPECT_EQ(Utility::ResizeByTemplate(grid, rowTemplate, 5), five);
  EXPECT_TRUE(Utility::ResizeByTemplate(grid, rowTemplate, 0).empty());
  // Hidden rows are kept as children, which is why growing back to five returned the same objects
  // in the same order.
  EXPECT_EQ(grid->object()->childCount(), 5);
}

TEST_F(UtilityTest, ShowsPlacesInARanking)
{
  // The helper is handed only the cell, so it has to find its parts by these names.
  const auto number = AddLabel("ranking");
  const auto icon = AddBox("rank_icon", cell, {}, 10, 10), back = AddBox("rank_background", cell, {}, 10, 10);
  const auto picture = [](const Ref<Object>& box) { return box->Get<Sprite>()->spriteName; };
  Utility::RefreshRankingUI(cell, 2);
  EXPECT_FALSE(number->object()->activeSelf());
  EXPECT_EQ(picture(icon), "rank_list_icon_second");
  EXPECT_EQ(picture(back), "rank_list_bg_second");
  // With false and a text of its own, the number is shown beside the medal; by default the medal
  // replaces it. Place 7 has no medal, so its icon is hidden and the number appears.
  Utility::RefreshRankingUI(cell, 2, false, "Second");
  EXPECT_TRUE(number->object()->activeSelf() && icon->activeSelf());
  EXPECT_EQ(number->text(), "Second");
  Utility::RefreshRankingUI(cell, 7);
  EXPECT_FALSE(icon->activeSelf());
  EXPECT_EQ(number->text(), "7");
  EXPECT_EQ(picture(back), "rank_news_panel_playerInfo");
  Utility::RefreshRankingUI({}, 7);
}

TEST_F(UtilityTest, KeepsWhatItPlacesOnTheScreen)
{
  const auto box = AddBox("box", root, {}, 100, 60);
  // Screen points count from the lower left corner, positions from the middle of 1280 x 720. At x
  // 1280 the box would stand at 640 and is pulled back by half its width to 590; at the top 360
  // becomes 330. Halves round to the even number: 2.5 gives 2 and 3.5 gives 4.
  for (const auto& [at, place] : {std::pair{Vec3(1280, 360), Vec3(590, 0)},
                                  {Vec3(0, 720), Vec3(-640, 330)},
                                  {Vec3(642.5f, 363.5f), Vec3(2, 4)}}) {
    Utility::FitOnScreenEx(Ui::camera(), *box, at);
    EXPECT_EQ(box->localPosition.x, place.x);
    EXPECT_EQ(box->localPosition.y, place.y);
  }
  // Without a camera the point is still read as a screen position: 10 - 360 = -350 is raised to
  // -330.
  Utility::FitOnScreenEx({}, *box, {1270, 10});
  EXPECT_EQ(box->localPosition, Vec3(590, -330));
}

TEST(Utility, WritesShortTexts)
{
  // K counts thousands and W ten thousands. The rest is cut off, not rounded, so 99999 is 99K, and
  // negative numbers are written in full.
  for (const auto& [number, text] :
       {std::pair{9999, "9999"}, {-20000, "-20000"}, {99999, "99K"}, {100000, "10W"}}) {
    EXPECT_EQ(Utility::GetNumberString(number), text);
  }
  // Letters count from 1 without a zero, as in spreadsheet columns: 52 is 1 * 26 + 26, hence AZ,
  // and 53 is 2 * 26 + 1, hence BA.
  for (const auto& [number, text] :
       {std::pair{0, ""}, {1, "A"}, {26, "Z"}, {27, "AA"}, {52, "AZ"}, {53, "BA"}}) {
    EXPECT_EQ(Utility::ToAlphabet(number), text);
  }
  EXPECT_EQ(Utility::ClipStringStartAndEnd("[花]"), "花");
  EXPECT_EQ(Utility::ClipStringStartAndEnd("[]"), "");
  EXPECT_EQ(Utility::ToFlowerMakeDecoId("12_3"), 12);
  EXPECT_EQ(Utility::ToFlowerMakeIndex("12_3"), 3);
  // Text that is not exactly two parts, or whose index is not a number, gives -1.
  EXPECT_EQ(Utility::ToFlowerMakeIndex("1_2_3"), -1);
  EXPECT_EQ(Utility::ToFlowerMakeIndex("12_x"), -1);
  EXPECT_EQ(Utility::StringList2IntList({"1", "x", " 2"}), (std::vector{1, 2}));
  const auto info = [](const std::string& text) {
    auto entry = std::make_shared<Vo::ModuleProfileInfo>();
    entry->info = text;
    return Utility::GetProfileInfo({{"1", entry}}, "1");
  };
  // An empty entry is 0, while unreadable text and a missing entry are both -1. Quotes around a
  // number are taken off.
  EXPECT_EQ(std::vector({info("\"3\""), info(""), info("many"), Utility::GetProfileInfo({}, "1")}),
            std::vector({3, 0, -1, -1}));
}

TEST(Utility, SaysWhatAConditionAsksFor)
{
  TestTown town;
  Module_item_defConfig rose;
  rose.itemDefId = 40010001;
  rose.name = "Rose";
  Vd_storyConfig story;
  story.storyId = 90010001;
  story.title = "The trip";
  town.tables.Add<Module_item_defConfig>({rose}).Add<Vd_storyConfig>({story});
  town.Enter();
  const auto text = [](const std::string& form, const std::string& content, std::vector<int> values = {}) {
    Vd_task_conditionConfig condition;
    condition.count = 5;
    condition.content = content;
    condition.values = std::move(values);
    return Utility::GetFormatConditionText(form, &condition);
  };
  // The last eight digits of the content are the id to name, and the digits before them decide
  // what kind of name is looked up: a thing here, a story for 2600 and none for 1636.
  EXPECT_EQ(text("Grow {0} {1}", "130040010001"), "Grow 5 Rose");
  // The id in the content is unknown, so the name comes from the values.
  EXPECT_EQ(text("Grow {0} {1}", "130099999999", {40010001}), "Grow 5 Rose");
  EXPECT_EQ(text("{1}: {0}", "260090010001"), "The trip: 5");
  EXPECT_EQ(text("Play {0}{1}", "163640010001"), "Play 5");
  EXPECT_EQ(text("Reach {0}", ""), "Reach 5");
  // Content too short to hold an id leaves the whole form untouched, {0} included, whereas empty
  // content still fills in the count.
  EXPECT_EQ(text("Grow {0} {1}", "13"), "Grow {0} {1}");
  EXPECT_EQ(text("Go", "130040010001"), "Go");
  EXPECT_EQ(Utility::GetFormatConditionText("{0}", nullptr), "{0}");
}

TEST(Utility, CountsCells)
{
  // Cells count from 1 with 100 in a row, so the number is (y - 1) * 100 + x: 100 ends the first
  // row and 101 begins the second.
  for (const auto& [number, cell] : {std::pair{100, Grid(100, 1)}, {101, Grid(1, 2)}, {1, Grid(1, 1)}}) {
    EXPECT_EQ(Utility::ToDimensionalGrid(number), cell);
    EXPECT_EQ(Utility::ToUniDimension(cell), number);
  }
  Grid start, end;
  Utility::AntiDirectionOfGrids({10, 10}, {12, 15}, start, end);
  // The two extents change places: 2 across and 5 down become 5 across and 2 down, so the end is
  // 10 + 5 and 10 + 2.
  EXPECT_EQ(end, Grid(15, 12));
  std::string visited;
  // The corners may come in either order. The walk goes upwards, with y changing fastest, and the
  // callback returns true until the last cell, so all four are visited.
  Utility::ForeachStart2End({3, 5}, {2, 4}, [&](const Grid& cell) {
    visited += cell.ToString();
    return cell.X() == 2 || cell.Y() == 4;
  });
  EXPECT_EQ(visited, "[2,4][2,5][3,4][3,5]");
}

}  // namespace
