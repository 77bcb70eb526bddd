/*
 * Checks the proxy that tracks collected items, the pieces gathered for them and the series a
 * player has finished. The fixture fills small tables and then plays a login, which resets the
 * shared proxy and feeds it the profile entries. Tests report pieces and progress, then read the
 * outcome from the proxy or through FeatureAnswers, which both look at the same state. A complete
 * set of pieces and a claimed item are separate steps throughout.
 */
#include "collection/CollectorProxy.h"

#include <gtest/gtest.h>

#include "config/AppSettings.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "net/records/profile.h"
#include "tests/TestTown.h"

namespace {

constexpr int fence = 22010001, windmill = 22030003, arch = 22010004, pearTree = 26020001, pear = 40050001;
constexpr int piece = 12000001, seed = 12000002, rose = 40010006, tulip = 40010001;
constexpr int quietThings = 16900001, garden = 16900004;

Module_item_defConfig Collected(int id, const std::string& request, int count, int level = 1)
{
  Module_item_defConfig row;
  row.itemDefId = id;
  row.isCollection = true;
  row.collectionRequests = {{request, count}};
  row.unlockLv = level;
  return row;
}

Module_item_defConfig Flower(int id)
{
  Module_item_defConfig row;
  row.itemDefId = id;
  row.isHandbook = true;
  // The steps are totals, not increments: the last one is reached at 5 submissions, not at 2 + 5.
  row.handbookSubmits = {2, 5};
  return row;
}

class CollectorProxyTest : public testing::Test {
 protected:
  CollectorProxyTest()
  {
    // These rows bind the type names to 208 and 209, the same numbers under which Enter files the
    // profile entries; the two places must change together.
    AppSettings::GameConfigTypeDefines::GetInstance()->ReloadAllWithString(
        "TypeName\tValue\n\nUSER_INFO_TYPE_COLLECTED_SERIES\t208\nUSER_INFO_TYPE_COLLECTION_TOKEN\t209\n");
    Module_item_defConfig plain;
    plain.itemDefId = fence;
    // A request key ends in the eight digits of an item id: 741212000001 asks for item 12000001.
    // The fence has no request and therefore counts as collected from the start. The pear tree
    // opens only at level 16.
    town.tables.Add<Module_item_defConfig>({plain, Flower(tulip), Collected(windmill, "741212000001", 10),
                                            Collected(arch, "740140010006", 8),
                                            Collected(pearTree, "741212000002", 10, 16)});
    Vd_item_collection_suitConfig suit, series;
    suit.suitId = quietThings;
    suit.type = CollectorProxy::CollectionSuit;
    suit.collections = {fence, windmill, arch, pearTree};
    series.suitId = garden;
    series.type = CollectorProxy::HandbookSeries;
    series.collections = {tulip};
    town.tables.Add<Vd_item_collection_suitConfig>({suit, series});
    Enter(7);
  }

  // The finished series come as JSON text. Calling this again in a test plays a new login, for the
  // same player or for another.
  void Enter(int userId, const std::string& finished = "[]")
  {
    town.ack.profile->userId = userId;
    // Storing by type replaces the entry of an earlier login, so no old text is left in the
    // profile.
    const auto entry = [&](int type, const std::string& text) {
      auto info = std::make_shared<Vo::ModuleProfileInfo>();
      info->infoType = type;
      info->info = text;
      town.ack.profileInfoList[type] = info;
    };
    entry(208, finished);
    entry(209, "\"12\"");
    town.Enter();
    // NewOrClear comes before Init because the proxy is one instance for the whole process and
    // still holds what the last login or test put there.
    holder->NewOrClear();
    holder->Init(town.ack);
  }

  TestTown town;
  CollectorProxy* const holder = CollectorProxy::Instance();
};

TEST_F(CollectorProxyTest, LocksWhatIsStillToBeCollected)
{
  EXPECT_TRUE(holder->IsCollected(fence));
  EXPECT_FALSE(holder->IsCollected(windmill));
  // All ten pieces are in, but the last argument is false, so the windmill stays locked. The call
  // with true unlocks it, even though it adds 0.
  holder->UpdateCollectorProgress(windmill, "741212000001", 10, false);
  EXPECT_FALSE(FeatureAnswers::IsCollected(windmill));
  holder->UpdateCollectorProgress(windmill, "741212000001", 0, true);
  EXPECT_TRUE(FeatureAnswers::IsCollected(windmill));

  // The fruit depends on its tree.
  EXPECT_FALSE(holder->IsCollected(pear));
  holder->UpdateCollectorProgress(pearTree, "741212000002", 10, true);
  EXPECT_TRUE(holder->IsCollected(pear));
}

TEST_F(CollectorProxyTest, TellsWhatCanBeClaimed)
{
  // Nine of ten pieces are too few for the windmill. The tree has its ten, but its level keeps it
  // from being shown as claimable.
  FeatureAnswers::UpdateDebris("721212000001", 9);
  FeatureAnswers::UpdateDebris("721212000002", 10);  // of a tree that opens later
  holder->ProcessingData();
  EXPECT_FALSE(holder->IsShowCollectorRed);
  FeatureAnswers::UpdateDebris("721212000001", 1);
  // The arch reaches its 8 through progress, not through pieces, and both ways make an item
  // claimable.
  holder->UpdateCollectorProgress(arch, "740140010006", 8, false);
  holder->ProcessingData();
  EXPECT_TRUE(holder->IsContainSuit(quietThings));
  EXPECT_EQ(holder->collectorRedID, windmill);
  // Each pair is the suit and the item's index in its collections list, counted from zero: the
  // fence is 0, the windmill 1 and the arch 2.
  EXPECT_EQ(holder->meetConditionList,
            (std::vector<std::pair<int, int>>{{quietThings, 1}, {quietThings, 2}}));
}

TEST_F(CollectorProxyTest, SparesOnlyPiecesOfFinishedCollections)
{
  holder->UpdateDebris("721212000001", 13);
  holder->UpdateDebris("721212000002", 4);
  EXPECT_TRUE(holder->GetCoversionDebris().empty());
  // Keys with 7412 and 7212 in front lead to the same pieces, so 13 - 10 leaves 3. The windmill is
  // then finished and the 3 are spare, while the 4 pieces for the unfinished tree are held back.
  holder->UpdateDebris("741212000001", -10);
  holder->UpdateCollectorProgress(windmill, "741212000001", 10, true);
  holder->UpdateCollectorProgress(arch, "740140010006", 8, true);
  EXPECT_EQ(holder->GetCoversionDebris(), (Vo::IntMap{{"741212000001", 3}}));
  holder->UpdateDebris("721212000001", 1);  // found while the server is asked
  // Takes away only the amount that GetCoversionDebris reported, not all there is: 3 + 1 - 3
  // leaves the piece that arrived in between.
  holder->RemoveConversionDebris();
  EXPECT_EQ(holder->GetDebrisCount("741212000001"), 1);
  EXPECT_EQ(holder->collectedCoin, 12);
}

// The finished series of one player must not stay for the next one.
TEST_F(CollectorProxyTest, CelebratesASeriesOnceForEachPlayer)
{
  holder->UpdateHandBookProgress(tulip, "0", 4);
  EXPECT_FALSE(holder->FinishSeries());
  // 4 + 1 reaches the last step of 5. FinishSeries reports this once and then answers false, so
  // the celebration is not repeated.
  holder->UpdateHandBookProgress(tulip, "0", 1);
  EXPECT_TRUE(holder->FinishSeries());
  EXPECT_FALSE(holder->FinishSeries());
  // The profile text lists no finished series, yet the same player keeps the garden. For player 8
  // the list is empty until the profile names one.
  Enter(7);
  EXPECT_EQ(holder->collectDoneSuitIDList, std::vector<int>{garden});
  Enter(8);
  EXPECT_TRUE(holder->collectDoneSuitIDList.empty());
  Enter(8, "[16900005]");
  EXPECT_EQ(holder->collectDoneSuitIDList, std::vector<int>{16900005});
}

}  // namespace
