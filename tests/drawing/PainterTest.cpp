#include "platform/drawing/Painter.h"

#include <gtest/gtest.h>

#include "platform/drawing/Renderer.h"
#include "platform/widgets/Panel.h"
#include "tests/TestScreen.h"

namespace {

// A plain square of 40 pixels around its object.
class Square : public Renderer {
 public:
  float half = 20;
  Bounds localBounds() const override
  {
    Bounds bounds;
    bounds.Add({-half, -half});
    bounds.Add({half, half});
    return bounds;
  }
  void OnFill(Quads& quads) override { quads.Add({-half, -half, 2 * half, 2 * half}, {0, 0, 1, 1}, color); }
};

Ref<Square> AddSquare(Ref<Object> parent, const std::string& color, Vec3 at = {}, int depth = 0)
{
  const auto square = Object::New(color, parent)->Add<Square>();
  square->object()->localPosition = at;
  square->color = Color::FromHex(color);
  square->depth = depth;
  return square;
}

class PainterTest : public testing::Test {
 protected:
  TestScreen screen;
};

}  // namespace

TEST_F(PainterTest, OrdersMapThings)
{
  const auto red = AddSquare(screen.map, "ff0000", {0, 0, 1});
  const auto blue = AddSquare(screen.map, "2000ff", {0, 0, 2});
  screen.Draw();
  EXPECT_EQ(screen.At(0, 0), "ff0000") << "nearer";
  blue->depth = 1;
  screen.Draw();
  EXPECT_EQ(screen.At(0, 0), "2000ff") << "higher depth";
  red->sortingLayer = "Drag";
  screen.Draw();
  EXPECT_EQ(screen.At(0, 0), "ff0000") << "higher layer";
  red->sortingLayer = "Default";
  blue->depth = 0;
  blue->object()->localPosition.z = 1;
  screen.Draw();
  EXPECT_EQ(screen.At(0, 0), "2000ff") << "later in the tree";
}
