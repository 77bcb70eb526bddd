// On every screen, the buttons of the main screen must not overlap and must be reachable.

#include <gtest/gtest.h>

#include "engine/messages/GlobalBubble.h"
#include "engine/messages/Tell.h"
#include "engine/tools/TopBar.h"
#include "platform/drawing/Screen.h"
#include "platform/input/HitTest.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"
#include "tests/play/game/Play.h"

namespace {

// One visible piece of a button. A button gives several parts, for example one for its picture and
// one for its text, and all carry the same path in button, so parts that belong together can be
// recognised.
struct Part {
  std::string button;
  Vec2 min, max;  // in units of the layout

  // The comparisons are strict, so parts that share only an edge don't touch: one from 0 to 10 and
  // one from 10 to 20 fail at 10 < 10.
  bool Touches(const Part& other) const
  {
    return min.x < other.max.x && min.y < other.max.y && other.min.x < max.x && other.min.y < max.y;
  }
};

class MainScreenStory : public Play {
 protected:
  // The resolution is static in Screen, so a shape left by CheckButtons would carry over into the
  // next test.
  void TearDown() override { Screen::SetResolution(width, height); }

  // The buttons of a corner, including those in its row.
  static std::vector<Object*> ButtonsOf(const Object& corner)
  {
    std::vector<Object*> buttons = corner.children();
    // The buttons of the row lie one level deeper, as children of Grid. Grid itself is also a
    // child of the corner and is dropped below, since its area would cover its own buttons.
    if (const auto row = corner.Find("Grid"))
      buttons.insert(buttons.end(), row->children().begin(), row->children().end());
    std::erase_if(buttons, [](const Object* button) {
      const bool slidesIn = button->name == "Depots";  // it comes in from the edge
      const bool isOfVisits =
          button->name == "Owner" || button->name == "Likes" || button->name == "Relation";
      return button->name == "Grid" || slidesIn || isOfVisits;
    });
    return buttons;
  }
  // The visible area of a button: its pictures, and its labels with the size of their texts.
  static void Collect(const Object& button, std::vector<Part>& parts)
  {
    // The middle goes through world space into the space of the UI root, so that parts from
    // different corners can be compared. Only the middle is converted; the size is taken as it is.
    const auto add = [&](const Widget& widget, Vec2 size) {
      const Vec2 middle = Ui::root()->ToLocal(widget.object()->ToWorld(widget.localBounds().center())).xy();
      parts.push_back({button.path(), middle - size / 2, middle + size / 2});
    };
    if (!button.activeInScene()) return;
    for (const auto& sprite : button.GetInChildren<Sprite>(false))
      add(*sprite, {sprite->place().width, sprite->place().height});
    for (const auto& label : button.GetInChildren<Label>(false)) add(*label, label->textSize());
  }
  static void ExpectApart(const std::vector<Part>& parts, const std::string& shape)
  {
    // The origin is the middle of the screen and the height in units is fixed, so only the width
    // follows the shape. With a height of 720, a screen of 1920 x 1080 gives 360 * 1920 / 1080 =
    // 640 to the right, less the margin.
    const float top = Screen::uiHeight() / 2,
                right = top * static_cast<float>(Screen::width) / static_cast<float>(Screen::height) -
                        Screen::uiMargin();
    for (const Part& part : parts) {
      const bool isInside =
          part.min.x >= -right && part.max.x <= right && part.min.y >= -top && part.max.y <= top;
      EXPECT_TRUE(isInside) << part.button << " at " << shape;
      for (const Part& other : parts) {
        // This skips parts of the same button, which may lie on each other, and checks two buttons
        // in one order only: a against b, but not b against a.
        if (part.button >= other.button) continue;
        EXPECT_FALSE(part.Touches(other)) << part.button << ", " << other.button << " at " << shape;
      }
    }
  }

  // A tap on a button's picture, its name or the time below it must reach the button.
  static void ExpectTaps(const std::vector<Part>& parts, const std::string& shape)
  {
    constexpr float inside = 3;
    for (const Part& part : parts) {
      const Ref<Object> button = Scene::Find(part.button);
      // The player's name and likes stand beside the face, and do nothing.
      if (!button->Get<EventListener>() || button->name == "Face") continue;
      // The taps stay 3 units inside the edges. A part of 40 x 20 has a reach of 17 x 7, and an
      // empty text gets -3, which the next line skips.
      const Vec2 middle = (part.min + part.max) / 2, reach = (part.max - part.min) / 2 - Vec2(inside, inside);
      if (reach.x < 0 || reach.y < 0) continue;  // an empty text
      for (const Vec2 way : {Vec2(0, 0), Vec2(1, 0), Vec2(-1, 0), Vec2(0, 1), Vec2(0, -1)}) {
        const Vec2 point = middle + Vec2(reach.x * way.x, reach.y * way.y);
        // HitTest wants pixels of the screen, so the point goes from the layout to the world and
        // from there through the camera.
        const auto hit =
            HitTest::Top(*Ui::camera(), Ui::camera()->WorldToScreen(Ui::root()->ToWorld(Vec3(point))).xy());
        const std::string touched = hit ? hit->object()->path() : "nothing";
        // The widget that is hit may be a child of the button, and then its path only begins with
        // the button's.
        EXPECT_TRUE(touched.starts_with(part.button))
            << "a tap on " << part.button << " at " << point.x << ", " << point.y << " reaches " << touched
            << " at " << shape;
      }
    }
  }

  // Also buttons whose windows don't exist yet.
  void CheckButtons(const std::string& language)
  {
    ASSERT_TRUE(game.Sees("GameMainUI"));
    const auto screen = Scene::Find("UI Root/GameMainUI");
    // The round with all buttons must come second, because nothing hides them again afterwards.
    for (const bool isAll : {false, true}) {
      if (isAll)
        Scene::Find("UI Root/GameMainUI/TopRightAnchor/Gift/Time")->Get<Label>()->SetText("23:59:59");
      // The shapes go from 4:3 to 20:9.
      for (const Vec2 size : {Vec2(1024, 768), Vec2(1280, 720), Vec2(1920, 1080), Vec2(2400, 1080)}) {
        Screen::SetResolution(static_cast<int>(size.x), static_cast<int>(size.y));
        std::vector<Part> parts;
        for (Object* corner : screen->children()) {
          if (!corner->name.ends_with("Anchor")) continue;
          for (Object* button : ButtonsOf(*corner)) {
            // This one is only visible in other towns.
            if (isAll && button->name != "Back") button->SetActive(true);
          }
          // The row must be laid out after its buttons were switched on, or the new ones would
          // have no places of their own.
          if (const auto row = corner->Find("Grid")) row->Get<GridLayout>()->Reposition();
        }
        game.Rest(0.5);
        const std::string shape = std::to_string(Screen::width) + " x " + std::to_string(Screen::height);
        game.TakePicture("main screen " + shape + (isAll ? " with all" : "") + language, size);
        // The parts are collected in a second pass, after the rest above, so that they are
        // measured where the new resolution has put them.
        for (Object* corner : screen->children()) {
          if (!corner->name.ends_with("Anchor")) continue;
          for (Object* button : ButtonsOf(*corner)) Collect(*button, parts);
        }
        // Without any parts the loops of both checks would do nothing and the test would pass.
        EXPECT_GT(parts.size(), 20u);
        ExpectApart(parts, shape);
        ExpectTaps(parts, shape);
      }
    }
  }

  const Start rich{.level = 19, .items = {{11000001, 1234567}, {10000001, 98765}}};
  // These are read when the fixture is made, before a test changes the resolution, and TearDown
  // goes back to them.
  const int width = Screen::width, height = Screen::height;
};

TEST_F(MainScreenStory, KeepsItsButtonsApart)
{
  ASSERT_TRUE(game.LogIn("Robin", rich));
  CheckButtons("");
}

TEST_F(MainScreenStory, KeepsItsButtonsApartInChinese)
{
  ASSERT_TRUE(game.LogIn("Robin", rich));
  ASSERT_TRUE(game.ChooseLanguage("Next"));
  CheckButtons(" in Chinese");
  // A failed ASSERT in CheckButtons leaves only that function, so the language is still set back
  // for the tests that follow.
  ASSERT_TRUE(game.ChooseLanguage("Previous"));
}

TEST_F(MainScreenStory, KeepsItsCountersFreeOfMessages)
{
  ASSERT_TRUE(game.LogIn("Robin"));
  const auto words = GlobalBubble::I->MsgLabel;
  // The message is asked for 4 pixels below the upper edge, where the counters are, so it has to
  // give way downwards.
  GlobalBubble::I->ShowMessage("Opens at level 6", {Screen::width / 2.0f, Screen::height - 4.0f});
  // Twelve looks, 0.1 seconds apart, also catch a message that moves into the counters later.
  for (int i = 0; i < 12; i++) {
    const Vec3 top = words->object()->position() + Vec3(0, words->textSize().y / 2);
    EXPECT_LE(Ui::camera()->WorldToScreen(top).y, TopBar::LowerEdge() + 1);
    game.Rest(0.1);
  }
}

TEST_F(MainScreenStory, LetsThePlayerReadItsMessages)
{
  ASSERT_TRUE(game.LogIn("Robin"));
  // Counts in steps of 0.1 seconds until the text begins to fade. The limit of 10 ends the loop if
  // it never does.
  const auto seconds = [&](const std::string& text) {
    Tell::Message(text);
    double visible = 0;
    while (GlobalBubble::I->MsgLabel->color.a > 0.99f && visible < 10) {
      game.Rest(0.1);
      visible += 0.1;
    }
    return visible;
  };
  // The short text needs to stay for 1.5 seconds only, the two longer ones for more than 2.
  EXPECT_GE(seconds("8 级开放"), 1.5);
  EXPECT_GT(seconds("你的土地上没有够大的空位，换个地方试试。"), 2);
  EXPECT_GT(seconds("All kinds share 8 places, and all are taken."), 2);
}

}  // namespace
