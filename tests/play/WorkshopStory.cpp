// Workshops: what they make, when, and where it goes.

#include <gtest/gtest.h>

#include "items/BuildingWorkmenProxy.h"
#include "items/ItemProxy.h"
#include "items/UserDataManager.h"
#include "production/BuildingWorkmenInfo.h"
#include "session/DataManager.h"
#include "tests/play/Books.h"
#include "tests/play/Play.h"

namespace {

constexpr int bakery = 25010001, daisy = 40010002, sunflower = 40010003, biscuit = 42010001, gems = 10000001;
const Grid place(64, 64);
const std::string panel = "UI Root/BuildingWorkmenPanel/CenterAnchor/", slots = panel + "SlotList/children_",
                  products = panel + "PageGridList/GridList/children_";

// A page of the books: for each workshop, by its grid id, the number of open slots and the end
// time of each product. Two of the same product in one workshop share a key, so the later one in
// the queue stands for both.
const Books::Page workshops("workshops", [] {
  std::map<std::string, std::map<std::string, int>> all;
  for (const auto& info : BuildingWorkmenProxy::Instance()->workmenList()) {
    auto& own = all[info->gridId()];
    own["slots"] = info->slotQueue->unLockSlotNum();
    for (const SlotPtr& slot : info->slotQueue->slots) {
      for (const auto& product : slot->produceList)
        own[product->produceInfo() ? std::to_string(product->produceInfo()->prodId()) : "unknown"] =
            product->endTime;
    }
  }
  return all;
});

class WorkshopStory : public Play {
 protected:
  static int Owned(int item) { return ItemProxy::Instance()->GetItemCount(item); }
  static int Gems() { return UserDataManager::Instance()->GetCurrency(gems); }
  static BuildingWorkmenInfoPtr Bakery()
  {
    return BuildingWorkmenProxy::Instance()->GetBuildingWorkmenInfo(place.ToServerGridId());
  }
  // Counts products, not slots in use, as a slot can hold several.
  static int InSlots()
  {
    int count = 0;
    for (const SlotPtr& slot : Bakery()->slotQueue->slots)
      count += static_cast<int>(slot->produceList.size());
    return count;
  }
  // A town with one bakery at a known place, which `Bakery` finds again by the same cell, and with
  // enough flowers and gems that nothing runs out.
  Start Baker(int level = 8) const
  {
    return {.level = level, .items = {{daisy, 20}, {sunflower, 9}, {gems, 100}}, .things = {{bakery, place}}};
  }
  // Hands on the failure of the tap itself, so that the message tells whether the bakery or its
  // window was missing. The rest lets the window settle before anything is dragged.
  Player::Result Open()
  {
    if (const auto result = game.Tap(bakery); !result) return result;
    const auto result = game.Sees("BuildingWorkmenPanel");
    game.Rest(1);
    return result;
  }
  Player::Result Begin(int product)
  {
    return game.Drag({products + std::to_string(product), slots + "2"}, 0.1);
  }
};

TEST_F(WorkshopStory, BakesAndIsPaidInCookies)
{
  ASSERT_TRUE(game.LogIn("June", Baker()));
  ASSERT_TRUE(Open());
  EXPECT_TRUE(game.TakePicture("workshop-empty"));
  ASSERT_TRUE(Begin(1));
  game.Rest(0.2);
  EXPECT_TRUE(game.TakePicture("workshop-begun"));
  ASSERT_TRUE(Begin(1));
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("workshop-working"));
  // Two biscuits at two daisies each: 20 - 4 = 16. They are paid when the work begins, not when it
  // is done.
  EXPECT_EQ(Owned(daisy), 16);
  EXPECT_EQ(InSlots(), 2);

  game.Pass(60);
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("workshop-done"));
  // Read before the tap, as collecting is what adds the 4 points.
  const int experience = UserDataManager::Instance()->UserExp();
  ASSERT_TRUE(game.Tap(bakery));
  game.Rest(0.4);
  EXPECT_TRUE(game.TakePicture("workshop-collected"));
  // Two were begun, but after this minute the tap brings in just one.
  EXPECT_EQ(Owned(biscuit), 1);
  EXPECT_EQ(UserDataManager::Instance()->UserExp(), experience + 4);
  game.Rest(2);
}

}  // namespace
