/*
 * Checks that the credits rise with time, stop once they are past, start over on OnOpen and rest
 * while a finger is down. The fixture puts a text 1400 high into a view 600 high.
 */
#include "hud/CreditsPanel.h"

#include "tests/widgets/WidgetTest.h"

namespace {

class CreditsPanelTest : public WidgetTest {
 protected:
  CreditsPanelTest()
  {
    view->clips = true;
    view->clipRegion = {0, 0, 400, 600};
    text->width = 300;
    text->height = 1400;
    panel->svPanel = view;
    panel->lbCredits = text;
    text->object()->Add<Collider>()->size = {400, 4000};
    panel->OnOpen({});
  }
  // How far the text has moved from its start.
  float Risen() const { return view->object()->localPosition.y + 300; }

  const Ref<CreditsPanel> panel = Object::New("credits", root)->Add<CreditsPanel>();
  const Ref<Panel> view = Object::New("view", panel->object())->Add<Panel>();
  const Ref<Label> text = Object::New("text", view->object())->Add<Label>();
};

TEST_F(CreditsPanelTest, RiseUntilTheyArePast)
{
  time.Pass(10, 0.033);
  EXPECT_NEAR(Risen(), 300, 10);
  time.Pass(80, 0.033);
  // At about 30 units a second, 90 seconds would give 2700. The text stops near 1400 + 600 = 2000,
  // where it has left the view.
  EXPECT_NEAR(Risen(), 2001, 1);
  panel->OnOpen({});
  EXPECT_EQ(Risen(), 0);
}

TEST_F(CreditsPanelTest, RestUnderAFinger)
{
  time.Pass(5, 0.033);
  Put({0, 0});
  Frame();
  const float held = Risen();
  time.Pass(5, 0.033);
  EXPECT_EQ(Risen(), held);
  Input::Put(0, {});
  Frame();
  time.Pass(5, 0.033);
  EXPECT_NEAR(Risen(), held + 150, 5);
}

}  // namespace
