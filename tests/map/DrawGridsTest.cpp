/*
 * Checks the label of a single ground cell: its object is named after the cell and placed at its
 * position, and the child Gridxy shows the same coordinates as text.
 */
#include <gtest/gtest.h>

#include "map/ground/DrawGridsProxy.h"
#include "platform/sprites/MapText.h"
#include "tests/map/TestMap.h"

namespace {

TEST(DrawGridsTest, TellsWhichCellOneSees)
{
  const TestMap map;
  const auto root = Object::New("cells");
  const auto cell = DrawGridsProxy::Instance()->CreateCell(root, {3, 7}, PutItemLayer::scene_layer_grids);
  EXPECT_EQ(cell->name, "[3,7]");
  EXPECT_EQ(cell->localPosition.xy(), Grid(3, 7).Position());
  EXPECT_EQ(cell->Find("Gridxy")->Get<MapText>()->text, "x=3,y=7");
  EXPECT_EQ(cell->Find("Gridxy")->Get<MapText>()->depth, -60 + 800);
  root->DestroyNow();
}

}  // namespace
