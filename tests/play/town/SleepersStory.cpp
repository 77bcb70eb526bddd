// Houses that open at a level sleep until then.

#include <gtest/gtest.h>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/items.h"
#include "config/data/player.h"
#include "core/news/Session.h"
#include "engine/messages/GlobalBubble.h"
#include "items/goods/ID.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ThingCtrller.h"
#include "net/RequestPacker.h"
#include "platform/sprites/MapText.h"
#include "platform/widgets/Label.h"
#include "render/tk2dMixedSprite.h"
#include "session/DataManager.h"
#include "tests/play/game/Play.h"

namespace {

// Both helpers read what the scene shows, not the game's data, so the tests can compare the
// picture with the config row.
class SleepersStory : public Play {
 protected:
  // The level on a house's sign; 0 without a sign.
  static int Sign(const Object& house)
  {
    // A hidden sign counts as no sign, whatever number its text still holds. A shown sign must
    // begin with a number, or std::stoi throws.
    const auto sign = house.Find("Level");
    return sign && sign->activeInScene() ? std::stoi(sign->Get<MapText>()->text) : 0;
  }
  static bool LooksAsleep(const Object& house)
  {
    const auto sprite = house.Find("Sprite")->Get<tk2dMixedSprite>();
    return sprite->object()->activeInScene() && sprite->Sprite() &&
           sprite->CurrentSprite().ends_with("_lock");
  }
};

TEST_F(SleepersStory, ShowTheirLevelOnASign)
{
  constexpr int guildHall = 28950001, guildOrders = 28970001;  // in the picture of the gift house
  // The last row only tells where the highest level ends.
  const int highest = static_cast<int>(ConfigManager::FindAll<Module_profile_levelConfig>().size()) - 1;
  // Some house must sleep at levels 1 and 6 and none at the highest, so the checks in the inner
  // loop can't pass merely because no sleeper was met.
  for (const auto& [level, hasSleepers] : {std::pair(1, true), {6, true}, {highest, false}}) {
    if (DataManager::IsGameLoggedIn) {
      ASSERT_TRUE(game.Leave());
    }
    ASSERT_TRUE(game.LogIn("Robin", {.level = level}));
    bool isAnyAsleep = false;
    for (const ThingOnMapPtr& thing : MapCtrller::I->GetThingsOnMap([](const auto&) { return true; })) {
      const auto* row = ConfigManager::Find(&Module_item_defConfig::itemDefId, thing->DefID);
      if (!thing->Trans || !row || thing->DefID == guildHall || thing->DefID == guildOrders) continue;
      // A house wakes at its level, not after it: at level 6, a house with unlockLv 6 is awake and
      // one with 7 is asleep.
      const bool isAsleep = row->unlockLv > level;
      const bool isOnOpenLand = thing->Trans->Get<ThingCtrller>()->IsBlockUnlock();
      // A sleeper on closed land has no sign, so 0 is expected, but it must still look asleep
      // below.
      EXPECT_EQ(Sign(*thing->Trans), isAsleep && isOnOpenLand ? row->unlockLv : 0)
          << thing->Trans->name << " at level " << level;
      EXPECT_TRUE(!isAsleep || LooksAsleep(*thing->Trans)) << thing->Trans->name;
      isAnyAsleep |= isAsleep;
    }
    EXPECT_EQ(isAnyAsleep, hasSleepers) << "at level " << level;
  }
}

TEST_F(SleepersStory, TellVisitorsWhenTheyWake)
{
  // The office opens at 9, so here it must name that level. The barn is awake and tells only its
  // name.
  constexpr int cloverdale = 1002;  // at level 6
  ASSERT_TRUE(game.LogIn("Robin"));
  DataManager::Instance()->EnterVisit(cloverdale, 0);
  ASSERT_TRUE(game.Until([] { return Session::Mode() == GameMode::Other && RequestPacker::CanSendPacket; }));
  game.Rest(3);
  for (const auto& [house, text] :
       {std::pair(Ids::office, TextOf("Construction_Unlock_Level", {ID::ItemName(Ids::office), 9})),
        {Ids::barn, ID::ItemName(Ids::barn)}}) {
    ASSERT_TRUE(game.Tap(house));
    game.Rest(0.2);
    EXPECT_EQ(GlobalBubble::I->MsgLabel->text(), text);
  }
}

}  // namespace
