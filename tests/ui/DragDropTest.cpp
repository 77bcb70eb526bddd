/*
 * Drags a thing from the left towards a place on the right and checks where it ends up, what its
 * callback says and whether the map still believes in a drag. Make builds a fresh thing, which
 * either moves itself or sends a clone. Hold presses and moves without letting go, so a test can
 * look at the drag or disturb it before LetGo. While dragged, a thing hangs under
 * UIDragDropRoot::root, and Dragged counts what is there.
 */
#include "map/ground/MapStatus.h"
#include "production/workshops/UIDragDropContainerExtendTip.h"
#include "production/workshops/UIDragDropItemExtendTip.h"
#include "tests/widgets/WidgetTest.h"
#include "ui/drag/UIDragDropRoot.h"

namespace {

// A thing on the left, and a place for it on the right.
class DragDropTest : public WidgetTest {
 protected:
  DragDropTest()
  {
    AddBox("place", root, {300, 0}, 100, 100)->Add<UIDragDropContainerExtendTip>();
    place = root->Find("place");
    Object::New("dragged", root)->Add<UIDragDropRoot>();
    Make(false);
  }
  void Make(bool isCloned)
  {
    // A Ref to a destroyed object tests as false, so this also works after a test has destroyed
    // the thing itself.
    if (item) item->object()->DestroyNow();
    item = AddBox("thing", root, {-300, 0}, 60, 60)->Add<UIDragDropItemExtendTip>();
    item->cloneOnDrag = isCloned;
    item->SetOnDragDropCallBack([this](UIDragDropItemExtendTip*, Object*, bool isInPlace) {
      heard += isInPlace ? "placed " : "let go ";
    });
    item->SetOnCloneCallBack([this](UIDragDropItem* source, UIDragDropItem* clone) {
      EXPECT_EQ(source, item.get());
      // The clone gets a callback of its own, so that heard tells which of the two was dropped.
      dynamic_cast<UIDragDropItemExtendTip*>(clone)->SetOnDragDropCallBack(
          [this](UIDragDropItemExtendTip*, Object*, bool isInPlace) {
            heard += isInPlace ? "clone placed " : "clone let go ";
          });
    });
  }
  void Hold(Vec2 to)
  {
    // The finger moves sideways in small steps first, as a drag is recognized by its movement. The
    // direction matters for the test with a vertical restriction.
    for (const Vec2 at : {Vec2{-300, 0}, Vec2{-270, 0}, Vec2{-200, 20}, to}) {
      Put(at);
      Frame();
    }
  }
  void LetGo()
  {
    Input::Put(0, {});
    Frame();
    Frame();
  }
  int Dragged() const { return UIDragDropRoot::root->childCount(); }

  Ref<Object> place;
  Ref<UIDragDropItemExtendTip> item;
  std::string heard;
};

TEST_F(DragDropTest, MovesIntoAPlaceOrBack)
{
  Hold({300, 0});
  EXPECT_EQ(Dragged(), 1);
  // The thing may trail the finger by the 30 units of the first step.
  EXPECT_NEAR(item->object()->position().x, 300, 31);
  EXPECT_TRUE(MapStatus::Instance()->IsDraging());
  LetGo();
  EXPECT_EQ(item->object()->parent(), place);
  EXPECT_EQ(heard, "placed ");
  EXPECT_FALSE(MapStatus::Instance()->IsDraging());

  Make(false);
  heard.clear();
  // There is no place to drop it, so it returns to its old parent.
  Hold({900, 700});  // outside the screen
  LetGo();
  EXPECT_EQ(item->object()->parent(), root);
  EXPECT_EQ(heard, "let go ");
  EXPECT_EQ(Dragged(), 0);
}

// If this swipe counted as a drag, the map would take no more taps.
TEST_F(DragDropTest, ASwipeThatTakesNothingAlongIsNoDrag)
{
  for (const bool isCloned : {false, true}) {
    Make(isCloned);
    // Hold moves sideways, so this restriction keeps the thing, or its clone, from being picked
    // up.
    item->restriction = UIDragDropItem::Restriction::Vertical;
    Hold({300, 0});
    EXPECT_EQ(Dragged(), 0);
    EXPECT_FALSE(MapStatus::Instance()->IsDraging());
    LetGo();
    EXPECT_EQ(heard, "");
  }
}

TEST_F(DragDropTest, LeavesNoCopyBehind)
{
  Make(true);
  Hold({300, 0});
  // The source stays where it was, and the one dragged thing is the clone.
  EXPECT_EQ(item->object()->position().x, -300);
  EXPECT_EQ(Dragged(), 1);
  LetGo();
  EXPECT_EQ(heard, "clone placed ");
  EXPECT_EQ(Dragged(), 0);

  // The thing's window closes while the player drags it.
  Hold({300, 0});
  // The clone must go as well, though the thing it came from can no longer take part in the drop.
  item->object()->DestroyNow();
  LetGo();
  EXPECT_EQ(Dragged(), 0);

  // The drag also ends when the player taps something else or leaves the game.
  for (const bool isElsewhere : {true, false}) {
    Make(true);
    heard.clear();
    Hold({0, 100});
    EXPECT_EQ(Dragged(), 1);
    if (isElsewhere) {
      UIDragDropRoot::Instance()->OnDestroyByClickOtherUI();
    } else {
      Scene::Focus(false);
    }
    // The drag is over at once, while the finger is still down. Lifting it later must not leave
    // the map in a drag.
    EXPECT_EQ(Dragged(), 0) << isElsewhere;
    LetGo();
    EXPECT_FALSE(MapStatus::Instance()->IsDraging()) << isElsewhere;
  }
}

}  // namespace
