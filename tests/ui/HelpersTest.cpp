/*
 * Checks small helpers for scene objects: a pointer that follows a value along its bar, changes to
 * single coordinates, and the test whether the finger is over a widget.
 */
#include <gtest/gtest.h>

#include "core/basics/Extensions.h"
#include "engine/tools/NGUIUtiliy.h"
#include "platform/scene/Scene.h"
#include "tests/widgets/WidgetTest.h"
#include "ui/motion/ProgressPointerPositionY.h"
#include "ui/motion/TransformX.h"

using namespace UI::Util;

namespace {

using HelpersTest = WidgetTest;

TEST_F(HelpersTest, MoveAPointerAlongItsBar)
{
  const auto bar = Object::New("Bar", root);
  const auto pointer = Object::New("Pointer", bar);
  pointer->localPosition = {-150.6f, 10};
  // The bar sleeps until the pointer and the curve are set.
  bar->SetActive(false);
  const auto guide = bar->Add<ProgressPointerPositionY>();
  guide->pointer = pointer;
  guide->cur.Read("0 0; 1 20");
  bar->SetActive(true);
  guide->SetMinMax(0, 10);
  const auto at = [&](int value) {
    guide->UpdateProgressByValue(value);
    return pointer->localPosition;
  };
  // The range 0 to 10 covers 300 units from the pointer's first place at -150.6, so 5 gives -0.6.
  // The curve adds 10 to the first height of 10. Values above the range run on, as 20 does to
  // 449.4, but values below it stop at the start.
  EXPECT_NEAR(at(5).x, -0.6f, 0.01f);
  EXPECT_NEAR(at(5).y, 20, 0.01f);
  EXPECT_NEAR(at(20).x, 449.4f, 0.01f);
  EXPECT_NEAR(at(-3).x, -150.6f, 0.01f);
  // A range without length counts as full, which gives -150.6 + 300.
  guide->SetMinMax(5, 5);
  EXPECT_NEAR(at(6).x, 149.4f, 0.01f);
}

TEST_F(HelpersTest, ChangeSingleCoordinates)
{
  const auto object = Object::New("Thing", root);
  object->localPosition = {1, 2, 3};
  TransformX::SetLocalPosition(*object, {7});
  // With false the z value is left alone, so the 9 is ignored and 3 stays.
  TransformX::SetLocalPosition(*object, Vec3(object->localPosition.x, 5, 9), false);
  EXPECT_EQ(object->localPosition, Vec3(7, 5, 3));
  EXPECT_THROW(TransformX::SetLocalScale(*object, {1, 2, 3, 4}), std::invalid_argument);
  TransformX::Flip(*object, false);
  EXPECT_EQ(object->localScale, Vec3(1, -1, 1));
  // Each coordinate has its own factor, and a factor of 2 goes beyond the end.
  EXPECT_EQ(Vector3X::Lerp({0, 0, 0}, {10, 10, 10}, {0, 0.5f, 2}), Vec3(0, 5, 20));
  EXPECT_TRUE(Extensions::AreAnglesAlmostEqual(359, 1, 3));
}

TEST_F(HelpersTest, KnowWhatThePointerIsOver)
{
  // Scaled by 2, the box reaches 40 to each side of 100, so its right edge is at 140.
  const auto box = AddBox("Box", root, {100, 50}, 40, 40);
  box->localScale = {2, 2, 1};
  for (const auto& [point, isOver] : {std::pair(Vec2{138, 50}, true), {Vec2{142, 50}, false}}) {
    Put(point);
    Frame();
    EXPECT_EQ(NGUIUtiliy::isMouseOverMe(box->Get<Widget>()), isOver) << point.x;
  }
}

}  // namespace
