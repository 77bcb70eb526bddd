// The old mine: tools are used, and their finds are taken.

#include <gtest/gtest.h>

#include <functional>

#include "engine/messages/GlobalBubble.h"
#include "engine/windows/JumpCenter.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "items/goods/ID.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "orders/houses/FunctionalBuildingProxy.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/sprites/MapSprite.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"
#include "production/mine/MineCtrller.h"
#include "production/mine/MineProxy.h"
#include "session/DataManager.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"
#include "ui/drag/UIDragDropRoot.h"

namespace {

using namespace Ids;
using KelEngine::UI::UIModule;
constexpr int mine = MineProxy::mine, pickaxe = 42070001, charge = 42070003;
// A prefix that is completed with the number of a tool: Dig(3) drags "UI
// Root/MinePanel/ItemView/Tool3".
const std::string tools = "UI Root/MinePanel/ItemView/Tool";

// Counts the finds by their entity id, so their order in Rewards doesn't matter: wood, gem, wood
// gives 2 for wood and 1 for the gem. Null entries are skipped, as they have no id to read.
REGISTER Books::Page<MineProxy>("dug", [] {
  std::map<std::string, int> found;
  for (const auto& reward : MineProxy::Instance()->InfoData->Rewards) {
    if (reward) found[reward->entityId]++;
  }
  return found;
});

class MineStory : public Play {
 protected:
  static int Waiting() { return MineProxy::Instance()->AvailableRewordCount(); }
  // Returns the first step that fails, so the caller's ASSERT_TRUE stops there. It needs a mine
  // without waiting finds, because a tap would take those instead of opening the panel. It doesn't
  // wait for the digging to end, so callers rest before they count the finds.
  Player::Result Dig(int tool)
  {
    if (const auto result = game.Tap(mine); !result) return result;
    if (const auto result = game.Sees("MinePanel"); !result) return result;
    game.Rest(1);
    return game.Drag({tools + std::to_string(tool), mine}, 0.1);
  }
};

TEST_F(MineStory, GivesWhatAToolFinds)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 13, .items = {{pickaxe, 2}, {charge, 1}}}));
  ASSERT_TRUE(game.Tap(mine));
  ASSERT_TRUE(game.Sees("MinePanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("mine-tools"));
  EXPECT_FALSE(Scene::Find("UI Root/GameMainUI/BottomRightAnchor/Grid/Board")->activeInScene())
      << "it lies under them";
  EXPECT_EQ(game.AskWhy(tools + "1"), "Drag it to the mine.");
  // Press, MoveTo and Lift take the place of Dig here, because the tool must still be in the hand
  // while the picture is taken and its sprites are checked.
  ASSERT_TRUE(game.Press(tools + "1"));
  ASSERT_TRUE(game.MoveTo(mine));
  EXPECT_TRUE(game.TakePicture("mine-dragged"));
  for (const auto& picture : UIDragDropRoot::root->GetInChildren<Sprite>(false))
    EXPECT_NE(picture->spriteName, "tag") << "the dragged tool has an empty plate for its number";
  game.Lift();
  game.Rest(0.25);
  EXPECT_TRUE(game.TakePicture("mine-digging"));
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("mine-found"));
  EXPECT_EQ(Owned(pickaxe), 1);
  EXPECT_EQ(Waiting(), 4);

  // Read after the digging and before the first tap, so the difference below comes from taking the
  // finds alone: 4 finds with 2 points each make 8.
  const int experience = UserDataManager::Instance()->UserExp();
  // The point is looked up once, while the finds are still there. The later taps go to the same
  // point when the finds are gone, and these spare taps must not open the tools. That is why
  // MinePanel has to be missing afterwards.
  const auto place = Finger::Find(*Target(mine).object()).point;
  ASSERT_TRUE(place);
  for (int i = 0; i < 4; i++) {  // a tap for each find, but the first one takes them all
    Finger::Tap(*place);
    game.Rest(0.2);
  }
  EXPECT_TRUE(game.TakePicture("mine-taken"));
  EXPECT_TRUE(game.Misses("MinePanel"));
  EXPECT_EQ(Waiting(), 0);
  EXPECT_EQ(UserDataManager::Instance()->UserExp(), experience + 4 * 2);
  game.Rest(3);

  ASSERT_TRUE(Dig(3));
  game.Rest(0.8);
  EXPECT_TRUE(game.TakePicture("mine-blasted"));
  game.Rest(2);
  EXPECT_EQ(Waiting(), 14);
  // Leaves while 14 finds still wait. The next login must bring back all 14, and then a single tap
  // takes them.
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(Waiting(), 14);  // nothing was taken yet
  ASSERT_TRUE(game.Tap(mine));
  game.Rest(3);
  EXPECT_EQ(Waiting(), 0);

  // Uses all tools. Then another one can be bought.
  ASSERT_TRUE(Dig(1));
  game.Rest(3);
  // Takes the finds of the last dig first. Otherwise the tap in the next Dig would be spent on
  // them, and the panel that it waits for wouldn't open.
  ASSERT_TRUE(game.Tap(mine));
  game.Rest(2);
  EXPECT_EQ(Owned(pickaxe), 0);
  // Both pickaxes are used up now, one at the start and one just before. Dragging the empty tool
  // must offer to buy one instead of digging.
  ASSERT_TRUE(Dig(1));
  EXPECT_TRUE(game.Sees("BuyMaterialPanel"));
}

// Another window takes the focus while the player still holds the tool over the mine.
TEST_F(MineStory, KeepsAToolThatWasNotReleased)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 13, .items = {{pickaxe, 1}}}));
  ASSERT_TRUE(game.Tap(mine));
  ASSERT_TRUE(game.Sees("MinePanel"));
  game.Rest(1);
  ASSERT_TRUE(game.Press(tools + "1"));
  ASSERT_TRUE(game.MoveTo(mine));
  // The focus must go before the finger is lifted. The other way round, the lift would be an
  // ordinary drop on the mine and would use up the pickaxe.
  Scene::Focus(false);
  game.Lift();
  game.Rest(2);
  EXPECT_EQ(Owned(pickaxe), 1);
}

TEST_F(MineStory, ShowsAPictureOfEachFind)
{
  constexpr int windmillPiece = 12000001, unknown = 99999999;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 13}));
  const auto thing = MapCtrller::I->GetThingOnMap([](const ThingOnMap& on) { return on.DefID == mine; });
  const auto ctrller = thing->Trans->Get<MineCtrller>();
  // A find is seen only if its bubble is active and its sprite has an image. An active bubble with
  // an empty sprite counts as not seen.
  const auto isSeen = [&](int place) {
    const auto bubble = ctrller->bubbleList->Find("children_" + std::to_string(place));
    return bubble->activeSelf() && bubble->Find("TheBubble/Sprite")->Get<MapSprite>()->image;
  };
  // A reference, so the changes below go straight into the proxy's own list. No tool is used. The
  // bubbles follow only after RefreshDropItems, which is why it is called after each change.
  auto& finds = MineProxy::Instance()->InfoData->Rewards;
  finds = {EntityData(EntityBehaviourType::Gain, gems, 1),
           EntityData(EntityBehaviourType::Gain, windmillPiece, 1),
           EntityData(EntityBehaviourType::Gain, wood, 1)};
  MineProxy::Instance()->RefreshDropItems();
  for (int i = 0; i < 3; i++) EXPECT_TRUE(isSeen(i)) << i;
  Focus::I->SetPosition(thing->Trans->position());
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("mine-gem"));
  // Place 0 has just shown the gem. With an id that has no picture, the bubble must disappear and
  // not keep the old image.
  finds[0] = EntityData(EntityBehaviourType::Gain, unknown, 1);
  MineProxy::Instance()->RefreshDropItems();
  EXPECT_FALSE(isSeen(0)) << "it shows the last find";
  // Only the game's own data held these invented finds. Left in the list, they would still be
  // counted on the "dug" page.
  finds.clear();
}

// The barn has room for two things. The experience for the first piece brings a level with three presents.
TEST_F(MineStory, GivesAPieceThatBringsANewLevel)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 13, .almostLevel = 14, .items = {{brick, 58}}}));
  game.exceptions = {""};  // the server doesn't know the finds
  // No tool is dragged in this story, so the tool's id and the two finds are written into the
  // proxy by hand.
  MineProxy::Instance()->CurConsumeItemId = pickaxe;
  const EntityData piece(EntityBehaviourType::Gain, wood, 1);
  MineProxy::Instance()->InfoData->Rewards = {piece, piece};
  const auto thing = MapCtrller::I->GetThingOnMap([](const ThingOnMap& on) { return on.DefID == mine; });
  // With 58 bricks, the first piece leaves one free place, too few for three presents. The new
  // level comes in the middle of this call, which must still return true and leave the player with
  // exactly one wood.
  EXPECT_TRUE(thing->Trans->Get<MineCtrller>()->TryToHarvestProduct(0));
  EXPECT_EQ(UserDataManager::Instance()->UserLevel(), 14);
  EXPECT_EQ(Owned(wood), 1);
}

TEST_F(MineStory, LosesNeitherToolsNorFinds)
{
  Start start{.level = 13, .items = {{pickaxe, 2}}};
  ASSERT_TRUE(game.LogIn("Robin", start));
  // Only the first burst is refused. The pickaxe must come back, so 2 are owned again, and
  // isWorking must be off before the second try.
  server.Refuse(20001, {.call = "mine.burst", .times = 1});
  ASSERT_TRUE(Dig(1));
  game.Rest(3);
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
  EXPECT_EQ(Owned(pickaxe), 2);
  EXPECT_FALSE(MineProxy::Instance()->isWorking);
  server.Lose({.call = "mine.burst", .times = 1});
  ASSERT_TRUE(Dig(1));
  // Long enough for the game to ask again after the lost answer. However often it asked, the burst
  // counts once: 1 pickaxe is left, not 0, and there are 4 finds, not 8.
  game.Rest(12);
  EXPECT_EQ(Owned(pickaxe), 1);
  EXPECT_EQ(Waiting(), 4);
  server.Double({.call = "mine.receive"});
  ASSERT_TRUE(game.Tap(mine));
  game.Rest(3);
  EXPECT_EQ(Waiting(), 0);
}

TEST_F(MineStory, ShowsItsToolsWhereverItStands)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 13}));
  const auto thing = MapCtrller::I->GetThingOnMap([](const auto& one) { return one.DefID == mine; });
  const Vec3 place = thing->Trans->position();
  Focus::I->SetPosition(place + Vec3(0, 3.2f));  // now the mine is near the lower edge of the screen
  game.Rest(0.5);
  ASSERT_TRUE(game.TakePicture("mine-low"));
  thing->Trans->Get<MineCtrller>()->ForceClick(false);
  ASSERT_TRUE(game.Sees("MinePanel"));
  game.Rest(1.5);
  ASSERT_TRUE(game.TakePicture("mine-low-tools"));
  const Vec2 tool = Ui::camera()->WorldToScreen(Scene::Find(tools + "1")->position()).xy();
  // Both checks use the same unit. Here the screen position is multiplied by pixelSize, and in the
  // next check the limit of 100 is divided by it. With a pixelSize of 0.5, the tool must be higher
  // than 120 screen pixels and more than 200 below the middle of the mine.
  EXPECT_GT(tool.y * Ui::pixelSize(), 60);
  EXPECT_GT(thing->Trans->Get<MineCtrller>()->GetCenterScreenPosByGrid().y - tool.y, 100 / Ui::pixelSize());

  // Without tools the player is told where they come from.
  GlobalBubble::I->MsgLabel->SetText("");
  ASSERT_TRUE(game.Tap(tools + "1"));
  game.Rest(0.2);
  // The label was emptied before the tap, so this text can't be left over from an earlier message.
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(),
            "Still missing: " + ID::ItemName(pickaxe) + ". From new levels, later from the carpenter.");
}

TEST_F(MineStory, PutsItsToolsAwayWhenThePlayerTurnsElsewhere)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5, .items = {{pickaxe, 2}}}));
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"drags the map",
       [this] {
         ASSERT_TRUE(game.Drag({Vec2(200, 300), Vec2(300, 330), Vec2(400, 360), Vec2(500, 400)}));
       }},
      {"taps the grass", [this] { ASSERT_TRUE(game.Tap(Vec2(640, 80))); }},
      {"taps a house", [this] { ASSERT_TRUE(game.Tap(trophies)); }},
      {"taps a bed", [this] { ASSERT_TRUE(game.Tap(Grid(49, 55))); }},
      {"opens the settings", [this] { ASSERT_TRUE(game.Tap("UI Root/GameMainUI/TopLeftAnchor/Face")); }},
      {"follows a button like \"Go\"", [] { JumpCenter::Instance()->GoToBuildShop(bed); }},
      {"visits a neighbour", [] { DataManager::Instance()->EnterVisit(1001, 0); }},
  };
  // The visit must stay last in the list. It leaves the town and nothing leads back, while every
  // round starts with a tap on the player's own mine.
  for (const auto& [name, turn] : ways) {
    SCOPED_TRACE(name);
    ASSERT_TRUE(game.Tap(mine));
    ASSERT_TRUE(game.Sees("MinePanel"));
    game.Rest(1);
    // An ASSERT_TRUE that fails inside one of these functions ends only that function. The loop
    // goes on, and SCOPED_TRACE names the way in the report.
    turn();
    game.Rest(1);
    game.TakePicture(std::string("mine ") + name);
    EXPECT_TRUE(game.Misses("MinePanel"));
    // Some ways open a window of their own, such as the settings. It would stand between the next
    // round and the mine.
    UIModule::Instance()->CloseAllWindows(false);
    game.Rest(1);
  }
}

// The experience from the finds may open the café. The server must know of it before the game asks for
// Clara's first order.
TEST_F(MineStory, OpensTheCafe)
{
  constexpr int firstWish = 21;
  // Only 5 points are missing. At 2 points for each find, as in the first story, two finds bring 4
  // and the third brings the new level.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5, .almostLevel = 6, .missing = 5, .items = {{pickaxe, 1}}}));
  ASSERT_TRUE(Dig(1));
  game.Rest(3);
  ASSERT_TRUE(game.Tap(mine));
  ASSERT_TRUE(game.Celebrate());
  // The order comes from the server some time after the level, so the story waits for it instead
  // of looking once.
  EXPECT_TRUE(game.Until(
      [] { return FunctionalBuildingProxy::Instance()->GetUserOrderByOrderType(firstWish) != nullptr; }));
}

TEST_F(MineStory, WaitsUntilTheBarnHasRoom)
{
  // 2000 pieces are far more than the 60 things that fill the barn in the story of the new level.
  // Digging must work all the same, as room is needed only when the finds are taken.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 13, .items = {{pickaxe, 1}, {wood, 2000}}}));
  ASSERT_TRUE(Dig(1));
  game.Rest(3);
  ASSERT_TRUE(game.Tap(mine));
  game.Rest(1);
  // With room, this tap would have taken all four finds. Without it, none may vanish and no wood
  // may be added.
  EXPECT_EQ(Waiting(), 4);
  EXPECT_EQ(Owned(wood), 2000);
}

}  // namespace
