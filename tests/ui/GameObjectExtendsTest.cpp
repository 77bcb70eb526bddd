/*
 * Checks the helpers that fill an item cell and that switch buttons on and off. A red value of 0
 * in a sprite's colour marks a button as gray, and the tests watch this value together with the
 * clicks that get through. Real taps, presses and drags are sent through the input, because the
 * state of a button may change between a press and its release.
 */
#include "ui/tips/GameObjectExtends.h"

#include "engine/messages/GlobalBubble.h"
#include "platform/widgets/ButtonColor.h"
#include "platform/widgets/ButtonScale.h"
#include "platform/widgets/Label.h"
#include "tests/TestTown.h"
#include "tests/widgets/WidgetTest.h"

namespace {

using GameObjectExtendsTest = WidgetTest;

TEST_F(GameObjectExtendsTest, FillsTheCellOfAnItem)
{
  TestTown town;  // has no item definitions
  town.Enter();
  const auto cell = Object::New("cell", root);
  const auto icon = AddBox("item_icon", cell, {}, 10, 10, -4);
  const auto count = Object::New("item_count", cell)->Add<Label>();
  // The mask for debris is expected at depth 6, just below this label, so that it does not cover
  // the count.
  count->depth = 7;
  const auto mark = Object::New("reach_mark", cell);
  struct Case {
    int count, limit;
    bool isForced;
    std::string text;  // "" when the count is hidden
    bool isReached;
  };
  // Too few are written in red before the limit. When the limit is reached, the mark replaces the
  // count, unless the count is forced. A limit of -1 means that there is none, so the bare count
  // stands without a mark.
  for (const Case& each : {Case{3, 5, false, "[ff0000]3[-][ffffff]/5[-]", false},
                           {5, 5, false, "", true},
                           {5, 5, true, "[ffffff]5[-][ffffff]/5[-]", true},
                           {12, -1, false, "12", false}}) {
    GameObjectExtends::RefreshItemIconUI(cell, 40010001, each.count, each.limit, "", false, each.isForced);
    EXPECT_EQ(count->object()->activeSelf() ? count->text() : "", each.text);
    EXPECT_EQ(mark->activeSelf(), each.isReached);
  }
  // The town defines no items, so the picture's name comes from the id alone.
  EXPECT_EQ(icon->Get<Sprite>()->spriteName, "i40010001");
  // The cell was built without a mask: refreshing adds one and keeps it hidden for an ordinary
  // item.
  EXPECT_FALSE(cell->Find("debris_mask")->activeSelf());

  GameObjectExtends::RefreshItemIconUI(cell, 12010001, 2, -1, "x{0}");
  EXPECT_EQ(count->text(), "x2");
  EXPECT_TRUE(cell->Find("debris_mask")->activeSelf());
  EXPECT_EQ(cell->Find("debris_mask")->Get<Sprite>()->depth, 6);
  // A missing cell must be accepted quietly.
  GameObjectExtends::RefreshItemIconUI({}, 12010001);
}

TEST_F(GameObjectExtendsTest, SwitchesButtonsOffAndOn)
{
  const auto button = AddBox("button", root, {}, 100, 40);
  const auto hidden = AddBox("hidden", button, {}, 10, 10);
  hidden->SetActive(false);
  button->Add<ButtonScale>();
  button->Add<ButtonColor>();
  int clicks = 0;
  GameObjectExtends::GetUIEventListener(button)->onClick += [&](Object*) { clicks++; };
  const auto sprite = button->Get<Sprite>();
  sprite->color = {0.5f, 0.6f, 0.7f, 1};

  // Only the red part changes: 0 for off and 1 for on. The 0.5 from before is not brought back.
  // The hidden child keeps its colour and collider.
  GameObjectExtends::SetButtonClickable(button, false);
  Tap({0, 0});
  EXPECT_EQ(sprite->color, (Color{0, 0.6f, 0.7f, 1}));
  EXPECT_EQ(hidden->Get<Sprite>()->color.r, 1);
  EXPECT_TRUE(hidden->Get<Collider>()->enabled());
  GameObjectExtends::SetButtonClickable(button, true);
  EXPECT_EQ(sprite->color, (Color{1, 0.6f, 0.7f, 1}));
  Look();
  Tap({0, 0});
  EXPECT_EQ(clicks, 1);

  // With the third argument false the button keeps its colour but still ignores taps, so the count
  // of clicks stays at 1 until it is switched on again.
  GameObjectExtends::SetButtonClickable(button, false, false);
  Tap({0, 0});
  EXPECT_EQ(sprite->color.r, 1);
  GameObjectExtends::SetButtonClickable(button, true);
  Look();
  Tap({0, 0});
  EXPECT_EQ(clicks, 2);
}

// Windows often prepare a button before they show it.
TEST_F(GameObjectExtendsTest, SwitchesAHiddenButtonToo)
{
  const auto button = AddBox("button", root, {}, 100, 40);
  GameObjectExtends::SetUsable(button, "Not yet!");
  button->SetActive(false);
  // The change comes while the object is inactive, so the sprite and the collider must be found
  // even then; otherwise the button would appear gray and dead.
  GameObjectExtends::SetUsable(button, "");
  button->SetActive(true);
  EXPECT_EQ(button->Get<Sprite>()->color.r, 1);
  EXPECT_TRUE(button->Get<Collider>()->enabled());
}

// The answer to the first tap can come while the finger presses again.
TEST_F(GameObjectExtendsTest, KeepsAButtonGrayAfterItsRelease)
{
  const auto button = AddBox("button", root, {}, 100, 40);
  button->Add<ButtonColor>();
  Put({0, 0});
  Frame();
  // The finger is still down here. The button's colour effect reacts to the release that follows
  // and must not bring the old colour back.
  GameObjectExtends::SetUsable(button, "It is empty now.");
  Input::Put(0, {});
  Frame();
  EXPECT_EQ(button->Get<Sprite>()->color.r, 0);
  GameObjectExtends::SetUsable(button, "");
  EXPECT_EQ(button->Get<Sprite>()->color, Color());

  // A gray arrow at the end of a list can still be tapped.
  button->Get<Sprite>()->color.r = 0;
  Tap({0, 0});
  EXPECT_EQ(button->Get<Sprite>()->color.r, 0);
}

// A tap on a gray button is meant for the button, not for what lies below it.
TEST_F(GameObjectExtendsTest, SaysWhyAButtonIsGray)
{
  const auto bubble = Object::New("bubble", root)->Add<GlobalBubble>();
  bubble->MsgLabel = Object::New("message", bubble->object())->Add<Label>();
  // The button lies one step above the list, so a tap in the middle meets the button first.
  const auto list = AddBox("list", root, {}, 300, 300), button = AddBox("button", list, {}, 100, 40, 1);
  int clicks = 0, drags = 0;
  const auto fingers = EventListener::Get(*list);
  fingers->onClick += [&](Object*) { clicks++; };
  fingers->onDragStart += [&](Object*) { drags++; };
  // Reading also empties the label, so each check sees only what was said since the last one.
  const auto said = [&] {
    const std::string text = bubble->MsgLabel->text();
    bubble->MsgLabel->SetText("");
    return text;
  };

  GameObjectExtends::SetUsable(button, "Not yet!");
  Tap({0, 0});
  EXPECT_EQ(said(), "Not yet!");
  EXPECT_EQ(clicks, 0);
  time.Pass(1);
  EXPECT_EQ(button->localRotation.z, 0);
  // A drag that starts on the gray button belongs to the list below it and brings no message.
  Drag({0, 0}, {0, 100});
  EXPECT_EQ(said(), "");
  EXPECT_EQ(drags, 1);
  // This point is outside the button, which reaches only 20 up, but inside the list, which reaches
  // 150.
  Tap({0, 100});
  EXPECT_EQ(clicks, 1);

  // The tap that makes the button gray did something itself, so it gets no message.
  GameObjectExtends::SetUsable(button, "");
  // The button turns gray during the press, before the release completes the tap. The first tap
  // must therefore stay silent, and the second one gets the message.
  EventListener::Get(*button)->onPress += [&](Object*, bool isPressed) {
    if (isPressed) GameObjectExtends::SetUsable(button, "That was the last one.");
  };
  Tap({0, 0});
  EXPECT_EQ(said(), "");
  Tap({0, 0});
  EXPECT_EQ(said(), "That was the last one.");
}

}  // namespace
