/*
 * Checks helpers that work on trees of scene objects: searching by name or component, reusing the
 * rows of a grid, filling a ranking cell and keeping a box on the screen. The tests build small
 * trees below the root and compare object references, so a copy in place of the expected object
 * would fail.
 */
#include "ui/parts/Utility.h"

#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "tests/widgets/WidgetTest.h"

namespace {

class UtilityObjectsTest : public WidgetTest {
 protected:
  // Without language files, each text is its own id.
  Ref<Object> cell = Object::New("cell", root);
  Ref<Label> AddLabel(const std::string& name) { return Object::New(name, cell)->Add<Label>(); }
};

TEST_F(UtilityObjectsTest, FindsThingsByName)
{
  const auto first = Object::New("first", cell), second = Object::New("x", cell);
  const auto below = Object::New("x", first);
  second->Add<Label>();
  below->SetActive(false);
  // The search goes down into the first child before it looks at the second, and it finds hidden
  // objects as well.
  EXPECT_EQ(Utility::FindGameObject(cell, "x"), below);
  EXPECT_EQ(Utility::FindGameObject(cell, "cell"), cell);
  EXPECT_FALSE(Utility::FindGameObject(cell, ""));
  EXPECT_FALSE(Utility::FindGameObject({}, "x"));
  // The first "x" has no label, so the search by component passes over it and takes the second.
  EXPECT_EQ(Utility::FindComponent<Label>(cell, "x"), second->Get<Label>());
  EXPECT_EQ(Utility::FindComponent<Label>(cell), second->Get<Label>());
  first->Add<Label>();
  EXPECT_EQ(Utility::FindAllComponent<Label>(cell).size(), 2u);
  // The last name is only appended; no such object has to exist.
  EXPECT_EQ(Utility::GetPath(below, "icon"), "UI Root/cell/first/x/icon");
}

TEST_F(UtilityObjectsTest, KeepsRowsForLater)
{
  const auto grid = Object::New("grid", root)->Add<GridLayout>();
  grid->cellWidth = 10;
  const auto rowTemplate = Object::New("row", root);
  rowTemplate->SetActive(false);
  // The template is hidden, but its copies are switched on. With cells 10 wide the fifth row
  // stands at 40.
  const auto five = Utility::ResizeByTemplate(grid, rowTemplate, 5);
  ASSERT_EQ(five.size(), 5u);
  EXPECT_TRUE(five[4]->activeSelf());
  EXPECT_EQ(five[4]->localPosition.x, 40);

  const auto three = Utility::ResizeByTemplate(grid, rowTemplate, 3);
  // The rows at the end stay in use and the first two are hidden. The layout leaves no gap for
  // them, so the last row moves from 40 to 20.
  EXPECT_EQ(three, std::vector(five.begin() + 2, five.end()));
  EXPECT_FALSE(five[1]->activeSelf());
  EXPECT_EQ(five[4]->localPosition.x, 20);
  // Growing again wakes the hidden rows in their old order instead of making new ones, and even a
  // size of 0 destroys none.
  EXPECT_EQ(Utility::ResizeByTemplate(grid, rowTemplate, 5), five);
  EXPECT_TRUE(Utility::ResizeByTemplate(grid, rowTemplate, 0).empty());
  EXPECT_EQ(grid->object()->childCount(), 5);
}

TEST_F(UtilityObjectsTest, ShowsPlacesInARanking)
{
  const auto number = AddLabel("ranking");
  const auto icon = AddBox("rank_icon", cell, {}, 10, 10), back = AddBox("rank_background", cell, {}, 10, 10);
  const auto picture = [](const Ref<Object>& box) { return box->Get<Sprite>()->spriteName; };
  // The second place has its own pictures, which replace the number. A text passed with the flag
  // false, as below, appears beside the icon.
  Utility::RefreshRankingUI(cell, 2);
  EXPECT_FALSE(number->object()->activeSelf());
  EXPECT_EQ(picture(icon), "rank_list_icon_second");
  EXPECT_EQ(picture(back), "rank_list_bg_second");
  Utility::RefreshRankingUI(cell, 2, false, "Second");
  EXPECT_TRUE(number->object()->activeSelf() && icon->activeSelf());
  EXPECT_EQ(number->text(), "Second");
  // A place without a picture of its own hides the icon and shows the number on the common
  // background.
  Utility::RefreshRankingUI(cell, 7);
  EXPECT_FALSE(icon->activeSelf());
  EXPECT_EQ(number->text(), "7");
  EXPECT_EQ(picture(back), "rank_news_panel_playerInfo");
  Utility::RefreshRankingUI({}, 7);
}

TEST_F(UtilityObjectsTest, KeepsWhatItPlacesOnTheScreen)
{
  const auto box = AddBox("box", root, {}, 100, 60);
  // Points are in screen pixels and places count from the middle at (640, 360). The box reaches 50
  // to the side and 30 up, so its middle stops at 590 and 330. Halves are rounded to the even
  // number: 2.5 becomes 2 and 3.5 becomes 4.
  for (const auto& [at, place] : {std::pair{Vec3(1280, 360), Vec3(590, 0)},
                                  {Vec3(0, 720), Vec3(-640, 330)},
                                  {Vec3(642.5f, 363.5f), Vec3(2, 4)}}) {
    Utility::FitOnScreenEx(Ui::camera(), *box, at);
    EXPECT_EQ(box->localPosition.x, place.x);
    EXPECT_EQ(box->localPosition.y, place.y);
  }
  // It must work without a camera too.
  Utility::FitOnScreenEx({}, *box, {1270, 10});
  EXPECT_EQ(box->localPosition, Vec3(590, -330));

  // This variant holds the box at all four edges, even for points outside the screen: (-300, 900)
  // ends in the upper left corner.
  for (const auto& [at, place] : {std::pair{Vec2(0, 0), Vec3(-590, -330)},
                                  {Vec2(1280, 720), Vec3(590, 330)},
                                  {Vec2(-300, 900), Vec3(-590, 330)},
                                  {Vec2(740, 300), Vec3(100, -60)}}) {
    Ui::FitOnScreen(*box, at);
    EXPECT_EQ(box->localPosition, place);
  }
}

}  // namespace
