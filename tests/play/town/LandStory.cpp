/*
 * Plays through the sale of land as a player would see it: a test logs in with a chosen level,
 * stock and open blocks, then taps the sign, the ferry or a bush on the land. The tap leads to
 * LevelUnlockUI, where the price is paid, or to a message or nothing at all. Results are read from
 * BlockProxy, from the windows and from positions on the screen. ForSale and OpenLand look at the
 * state of the moment, so the tests call them after LogIn, and a count taken before a purchase is
 * the baseline for the one after it.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "catalogue/HintManager.h"
#include "core/grid/MapMath.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/windows/UIModule.h"
#include "items/town/BlockProxy.h"
#include "map/ground/Focus.h"
#include "map/ground/LevelUnlockTip.h"
#include "map/ground/MapCtrller.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "render/ThingDepthManager.h"
#include "tests/play/game/Play.h"
#include "ui/tips/ItemInfoTipUI.h"

namespace {

using namespace Ids;
// The slash at the end matters, because the tests append the child's path directly.
const std::string window = "UI Root/LevelUnlockUI/Frame/";

// A block that is still locked is left out if its preceding land is closed, the level is too low
// or its type isn't OutSize. The list may be empty, so check that before taking land[0].
std::vector<BlockInfoPtr> ForSale()
{
  return BlockProxy::Instance()->GetAll([](const BlockInfo& block) {
    return !block.bUnlock && block.isPreBlockUnlock() && block.isReachLevel() &&
           block.blockConfig->blockType == static_cast<int>(BlockType::OutSize);
  });
}

size_t OpenLand()
{
  return BlockProxy::Instance()->GetAll([](const BlockInfo& block) { return block.bUnlock; }).size();
}

// Tests just the cell's own point against the screen; a window that covers it makes no difference.
bool IsSeen(const Grid& cell)
{
  const Vec3 at = MapMath::Grid2ScreenPosition(cell);
  return Rect{0, 0, static_cast<float>(Screen::width), static_cast<float>(Screen::height)}.Contains(at.xy());
}

// Counts the signs that are covered by a tree in front of them.
int HiddenSigns()
{
  int hidden = 0;
  for (const auto& tip : Scene::FindComponents<LevelUnlockTip>()) {
    const Ref<Object> sign = tip->object();
    const Grid cell = MapMath::WorldPosToGrid(sign->position() + Vec3(0, 0.01f));
    // For a sign on cell (10, 10) these are (10, 10), (9, 9), (8, 8), (9, 8) and (8, 9).
    for (const Grid& before :
         {cell, cell - Grid(1, 1), cell - Grid(2, 2), cell - Grid(1, 2), cell - Grid(2, 1)}) {
      // Adds one for each pair of sign and decoration, so a sign behind two trees counts twice.
      // Zero still means that no sign is covered.
      hidden += MapCtrller::I
                    ->GetThingsOnMap([&](const ThingOnMap& thing) {
                      return thing.Type == ThingType::OutdoorDecorations && thing.Start == before &&
                             thing.Trans->position().z < sign->position().z;
                    })
                    .size();
    }
  }
  return hidden;
}

// A player who buys land.
class LandStory : public Play {};

// The town begins at level 5, and the server hasn't heard of any open land yet.
TEST_F(LandStory, OpensFreeLandByItself)
{
  constexpr int cloverField = 13;
  // The info is a string that holds JSON text, not an array.
  const Json openLand = Json::Object({{"infoType", 205}, {"info", "[]"}});
  const Json known = Json::Object({{"profileInfoList", Json::Object({{"205", openLand}})}});
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5, .records = known}));
  EXPECT_TRUE(BlockProxy::Instance()->GetBlockById(cloverField)->bUnlock);
}

TEST_F(LandStory, OpensLand)
{
  ASSERT_TRUE(
      game.LogIn("Robin", {.level = 10, .items = {{coins, 5000}, {deed, 9}, {flag, 1}, {gems, 100}}}));
  game.Rest(2);
  const size_t open = OpenLand();
  const auto land = ForSale();
  ASSERT_FALSE(land.empty());
  // HiddenSigns compares z positions, so the sorting by depth comes first.
  ThingDepthManager::Instance()->SortStaticThings();
  EXPECT_EQ(HiddenSigns(), 0);
  const Grid middle = BlockProxy::Instance()->GetBlocksAreasCenters(land[0]->blockConfig->blockId)[0];
  Focus::I->SetCurrentCameraZoom(1);
  ASSERT_TRUE(game.Tap(middle));
  ASSERT_TRUE(game.Sees("LevelUnlockUI"));
  game.Rest(0.5);
  game.TakePicture("land-price");
  // The tip tells where the missing items can be found.
  ASSERT_TRUE(game.Press(window + "Lines/Line2/Icon"));
  game.Rest(0.3);
  // Tips that exist but aren't shown in the scene don't count.
  const auto tips = [] {
    return std::ranges::count_if(Scene::FindComponents<ItemInfoTipUI>(),
                                 [](const auto& tip) { return tip->object()->activeInScene(); });
  };
  EXPECT_EQ(tips(), 1);
  game.TakePicture("land-source");
  game.Lift();
  game.Rest(2.5);
  EXPECT_EQ(tips(), 1) << "nobody reads so fast";
  // This tap closes the tip but must leave the window open, since the next steps pay in it.
  ASSERT_TRUE(game.Tap(Vec2(372, 360)));  // the window's edge
  EXPECT_EQ(tips(), 0);
  // A line without a visible Buy button is skipped. The missing items come first, then the land
  // itself.
  for (const char* line : {"Lines/Line1/Buy", "Lines/Line2/Buy", "Lines/Line3/Buy"}) {
    const auto button = Scene::Find(window + line);
    if (button && button->activeInScene()) {
      EXPECT_TRUE(Scene::Find(window + line + "/Price/Count")->activeInScene())
          << "nobody knows what it costs";
      ASSERT_TRUE(game.Pay(window + line));
    }
  }
  ASSERT_TRUE(game.Pay(window + "Open"));
  game.Rest(1);
  game.TakePicture("land-opened");
  // Corners gives two opposite cells. From (10, 20) and (14, 26) the loop also makes (10, 26) and
  // (14, 20).
  const auto [first, last] = land[0]->Corners();
  for (const Grid& corner : {first, last, Grid(first.X(), last.Y()), Grid(last.X(), first.Y())})
    EXPECT_TRUE(IsSeen(corner)) << corner.ToString();
  // The pointer dates from before the purchase, so it must lead to the block that the purchase
  // changes.
  EXPECT_TRUE(land[0]->bUnlock);
  EXPECT_EQ(OpenLand(), open + 1);
  EXPECT_LT(Coins(), 5000);

  ASSERT_TRUE(game.Leave());
  server.Restart();
  // This login passes no level or stock, so the open land must come from what the server kept.
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(OpenLand(), open + 1);
}

// A tap on the ferry is a tap on its land.
TEST_F(LandStory, SellsTheLakeAtItsFerry)
{
  constexpr int ferry = 25170001, cloverField = 13, millMeadow = 18;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12}));
  game.Rest(3);  // until the message about the first land has gone
  ASSERT_TRUE(game.Tap(ferry));
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(), "Lily lake\nOpen this first: Clover field, Mill meadow");
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn(
      "Robin",
      {.level = 12, .items = {{coins, 5000}, {deed, 9}, {flag, 9}}, .blocks = {cloverField, millMeadow}}));
  ASSERT_TRUE(game.Tap(ferry));
  ASSERT_TRUE(game.Sees("LevelUnlockUI"));
  const Ref<Object> redDot = HintManager::Instance()->EntranceHint;
  // Switched off by hand, so that it can't be left over from before the purchase.
  redDot->SetActive(false);
  ASSERT_TRUE(game.Pay(window + "Open"));
  EXPECT_TRUE(redDot->activeSelf()) << "now the player can build ponds";
}

// A tap on the bush below the sign is a tap on its land, too.
TEST_F(LandStory, SellsLandAtItsBush)
{
  constexpr int bramble = 22070001;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 10}));
  const auto land = ForSale();
  ASSERT_FALSE(land.empty());
  // The bush must stand on the very block that is for sale, as others may grow elsewhere.
  const auto bush = MapCtrller::I->GetThingOnMap([&](const ThingOnMap& thing) {
    return thing.DefID == bramble && BlockProxy::Instance()->GetBlockByGrid(thing.Start) == land[0];
  });
  ASSERT_TRUE(bush && bush->Trans);
  const auto tapped = bush->Trans->Get<ThingCtrller>();
  KelEngine::UI::UIModule::Instance()->GetWindow("PlantUI")->Open({});
  ASSERT_TRUE(game.Sees("PlantUI"));
  ASSERT_TRUE(game.Tap(tapped));
  EXPECT_TRUE(game.Misses("PlantUI"));
  game.Rest(1);
  EXPECT_FALSE(KelEngine::UI::UIModule::Instance()->IsOpen("LevelUnlockUI")) << "the tap has closed a window";
  ASSERT_TRUE(game.Tap(tapped));
  EXPECT_TRUE(game.Sees("LevelUnlockUI"));
  KelEngine::UI::UIModule::Instance()->GetWindow("PlantUI")->Open({});
  // No rest between these taps: the land's window must show after the third, while two taps in
  // OffersNothingToAFlick open nothing.
  for (int i = 0; i < 3; i++) ASSERT_TRUE(game.Tap(tapped));
  EXPECT_TRUE(game.Sees("LevelUnlockUI")) << "the player taps on and on";
}

// A quick finger that moves the map taps nothing, also if all happens between two frames.
TEST_F(LandStory, OffersNothingToAFlick)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 10}));
  const auto land = ForSale();
  ASSERT_FALSE(land.empty());
  const Grid middle = BlockProxy::Instance()->GetBlocksAreasCenters(land[0]->blockConfig->blockId)[0];
  // The camera must arrive before the screen position is computed, or the finger would land
  // elsewhere.
  Focus::I->SetPosition(Vec3(middle.Position()));
  game.Rest(1);
  const Vec2 besideTheSign = MapMath::Grid2ScreenPosition(middle + Grid(3, 0)).xy();
  // Finger down, six pixels to the right, finger up, with no rest between, so no frame separates
  // the three.
  Input::Put(1, besideTheSign);
  Input::Put(1, besideTheSign + Vec2(6, 0));
  Input::Put(1, {});
  game.Rest(1);
  EXPECT_FALSE(KelEngine::UI::UIModule::Instance()->IsOpen("LevelUnlockUI"));
  // A tap that closes a window does nothing else, also if it is a double tap.
  KelEngine::UI::UIModule::Instance()->GetWindow("PlantUI")->Open({});
  ASSERT_TRUE(game.Sees("PlantUI"));
  for (int i = 0; i < 2; i++) ASSERT_TRUE(game.Tap(middle + Grid(3, 0)));
  EXPECT_TRUE(game.Misses("PlantUI"));
  game.Rest(1);
  EXPECT_FALSE(KelEngine::UI::UIModule::Instance()->IsOpen("LevelUnlockUI"));
  // The same spot works now, which shows that the checks above didn't pass merely because the
  // finger missed the land.
  ASSERT_TRUE(game.Tap(middle + Grid(3, 0)));
  EXPECT_TRUE(game.Sees("LevelUnlockUI"));
}

TEST_F(LandStory, KeepsASignThatIsTapped)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 10}));
  // With no sign on the map, at throws and the test fails here.
  const auto sign = Scene::FindComponents<LevelUnlockTip>().at(0);
  ASSERT_TRUE(game.Tap(sign));
  game.Rest(1);
  // After a second the sign must be back at its full size.
  EXPECT_EQ(sign->object()->localScale.x, 1);
}

}  // namespace
