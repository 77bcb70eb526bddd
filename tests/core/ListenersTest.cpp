/*
 * Checks two listeners that sit on scene objects: one turns a tap into a method call on another
 * object, the other reports when its object is shown or hidden.
 */
#include "core/news/MonoActionListener.h"
#include "core/news/UnityMessenger.h"
#include "platform/base/Reflection.h"
#include "tests/widgets/WidgetTest.h"

namespace {

class Pot : public Component {
  REFLECTED
 public:
  void Grow(int by) { size += by; }
  int size = 0;
};
REFLECT(Pot, Component, Grow)

using ListenersTest = WidgetTest;

TEST_F(ListenersTest, SendAMessageToAnotherObject)
{
  const auto pot = Object::New("pot", root)->Add<Pot>();
  const auto button = AddBox("button", root, {}, 100, 100);
  const auto messenger = button->Add<UnityMessenger>();
  messenger->Target = pot->object();
  messenger->intValue = 3;
  time.Pass(0.1);
  Tap({0, 0});
  EXPECT_EQ(pot->size, 0);  // nothing was sent yet
  // Pot has no method of this name, so the tap must leave its size alone.
  messenger->MethodName = "Wither";
  Tap({0, 0});
  messenger->MethodName = "Grow";
  Tap({0, 0});
  EXPECT_EQ(pot->size, 3);
  // The messenger still has its target set, and a tap after the destruction must do no harm.
  pot->object()->Destroy();
  time.Pass(0.1);
  Tap({0, 0});
}

TEST_F(ListenersTest, TellOfShowingAndHiding)
{
  std::string told;
  const auto tip = Object::New("tip", root);
  const auto listener = MonoActionListener::AddOrGetMonoActionListener(tip);
  EXPECT_EQ(MonoActionListener::AddOrGetMonoActionListener(tip), listener);
  EXPECT_FALSE(MonoActionListener::AddOrGetMonoActionListener({}));
  listener->onEnableCallback = [&] { told += "shown "; };
  listener->onDisableCallback = [&] { told += "hidden "; };
  tip->SetActive(false);
  tip->SetActive(true);
  EXPECT_EQ(told, "hidden shown ");
  // The callback refers to the local `told`, which is gone before the fixture takes the scene
  // down.
  listener->onDisableCallback = {};
}

}  // namespace
