#include "tests/play/game/Ids.h"
#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int tulip = 40010001, bed = 21010001;
constexpr const char* cell = "72x64";

// What players do counts for the rankings in the hall. The next issue of the newspaper prints them.
class JournalAnswersTest : public AnswersTest {
 protected:
  static constexpr int hearts = 96010001, flowers = 96020001, goods = 96040001, noRanking = 20851;
  static constexpr int hour = 3600, issue = 3 * 86400;
  static constexpr const char *gainCoins = "721111000001", *gainGems = "721010000001";

  // The first issue is out. The flowers that are cut now count for the second one.
  JournalAnswersTest() { server_.Pass(1'735'689'600 + 60 - server_.time()); }

  void Begin(const std::string& name, int level)
  {
    server_.Begin(name, {.level = level, .items = {{tulip, 9}}, .things = {{bed, {72, 64}}}});
  }
  // Grows three flowers each time.
  void Grow(Caller& caller, int times)
  {
    for (int i = 0; i < times; i++) {
      GrowTulip(caller, cell);
      caller.Do("plant.harvest", {cell, now()});
    }
  }
  static Json Hall(Caller& caller, int list)
  {
    return caller.Do("journal.getCurrentRank", {list})["currRankList"][std::to_string(list)];
  }
  int Score(int list, int userId)
  {
    const Json places = Hall(ann_, list);
    for (const auto& [place, town] : places.members()) {
      if (town["userId"] == userId) return static_cast<int>(town["score"].whole());
    }
    return 0;
  }
  static Json Rewards(Caller& caller)
  {
    return caller.Do("journal.allDemandCurrentRankAward",
                     {Json::List({flowers})})["96020001"]["currRankAward"];
  }
  // A player's place in a list that begins with the last place; 0 for none.
  static int PlaceOf(const Caller& who, const Json& list)
  {
    int place = static_cast<int>(list.size());
    for (const auto& [key, entry] : list.members()) {
      if (entry["userId"] == who.userId) return place;
      place--;
    }
    return 0;
  }
  // The things in the newspaper's letter; none when there is no such letter.
  static Json Paid(Caller& caller)
  {
    const Json letters = caller.Do("mail.getUnreadList", {-1, 30})["unreadMailList"];
    Json paid;
    for (const auto& [number, letter] : letters.members()) {
      if (letter["title"] != "The newspaper") continue;
      EXPECT_TRUE(paid.isNone()) << "paid twice";
      paid = letter["annexList"];
    }
    return paid;
  }
  static Json Paper(Caller& caller, int list) { return caller.Do("journal.getRank", {list, 1, 100}); }
};

TEST_F(JournalAnswersTest, CountForTheHallEachHourAndPayOnceForEachTier)
{
  Begin("Ann", 6);
  Grow(ann_, 1);
  EXPECT_EQ(Hall(ann_, flowers)["0"]["userId"], ann_.userId);  // places are calculated only once an hour
  server_.Pass(hour);
  const Json places = Hall(ann_, flowers);
  EXPECT_EQ(places.size(), 10u);  // nine neighbours and Ann
  EXPECT_EQ(places["10"]["userId"], ann_.userId);
  EXPECT_EQ(places["10"]["score"], 3);
  EXPECT_GT(places["1"]["score"].whole(), places["2"]["score"].whole());

  const Json third = Json::Object({{"4", "0"}, {"5", "0"}}), fetched = Json::Object({{"4", "1"}, {"5", "0"}});
  EXPECT_EQ(Rewards(ann_), third);
  const int coins = ann_.Owned(Caller::coins);
  EXPECT_EQ(ann_.Refusal("journal.getCurrentRankAward", {flowers, 1}), Caller::notPossible);
  ann_.Do("journal.getCurrentRankAward", {flowers, 4});
  EXPECT_EQ(ann_.Refusal("journal.getCurrentRankAward", {flowers, 4}), Caller::notPossible);
  EXPECT_EQ(ann_.Owned(Caller::coins), coins + 40);
  EXPECT_EQ(Rewards(ann_), fetched);
  // The next issue doesn't print this ranking.
  EXPECT_EQ(ann_.Refusal("journal.getCurrentRank", {goods}), noRanking);
}

TEST_F(JournalAnswersTest, CountALikeForTheTownThatIsLiked)
{
  constexpr int birchwater = 1003;
  Caller ben(server_, "Ben");
  Begin("Ann", 6);
  Begin("Ben", 7);
  const auto score = [&](int userId) { return Score(hearts, userId); };
  server_.Pass(30 * hour);
  const int before = score(birchwater);
  for (const int liked : {ben.userId, birchwater}) ann_.Do("upvote.click", {liked});
  ben.Do("upvote.click", {birchwater});
  server_.Pass(hour);
  EXPECT_EQ(score(ben.userId), 2);  // Ben likes Birchwater, and Birchwater likes him in return
  EXPECT_GE(score(birchwater), before + 2);
  EXPECT_EQ(score(ann_.userId), 1);
}

TEST_F(JournalAnswersTest, CountWishesAndTheMoneyForSales)
{
  constexpr int wishes = 96080001, market = 96070001, cafe = 16020004, kind = 21, place = 1, price = 24;
  std::map<int, int> items{{tulip, 9}};
  for (const int wished : Ids::goodsForCafe) items[wished] = 20;
  Caller ben(server_, "Ben", {.level = 6, .items = {{Caller::coins, 100}}});
  server_.Begin("Ann", {.level = 6, .items = items});
  server_.Pass(3 * issue);
  for (int count = 0; count < 2; count++) {
    const Json wish = ann_.Do("order.flush", {cafe, kind, 1, now()});
    ann_.Do("order.complete", {cafe, kind, wish["orderId"], now()});
    ann_.Do("order.getReward", {cafe, kind, now()});
    server_.Pass(hour);
  }
  EXPECT_EQ(Score(wishes, ann_.userId), 2);

  server_.Pass(issue);
  ann_.Do("Transaction.upperColumn", {now(), place, tulip, 4, price});
  ben.Do("Transaction.buyItemDefId", {ann_.userId, now(), place, tulip, 4, price});
  server_.Pass(hour);
  EXPECT_EQ(Score(market, ann_.userId), 0);  // she hasn't taken the money yet
  ann_.Do("Transaction.speedMoney", {now(), place, 0});
  server_.Pass(hour);
  EXPECT_EQ(Score(market, ann_.userId), price);
  EXPECT_EQ(Score(market, ben.userId), 0);
}

// Its presents count no further train.
TEST_F(JournalAnswersTest, CountATrainWhenItLeaves)
{
  constexpr int trains = 96060001, slow = 10, order = 81100001, sunflower = 40010003, bread = 42010002,
                honey = 42020001;
  server_.Begin("Ann", {.level = 8, .items = {{sunflower, 20}, {bread, 4}, {honey, 4}}});
  ann_.Do("order.flushTrainOrder", {slow, now()});
  for (const int wagon : {1, 2, 3}) ann_.Do("order.commitTrainOrder", {slow, order, wagon, 0, now()});
  ann_.Do("order.startTrain", {slow, order, now()});
  server_.Pass(2 * hour);
  ann_.Do("order.claimTrainReward", {slow, order, 1, now()});
  server_.Pass(hour);
  EXPECT_EQ(Score(trains, ann_.userId), 1);
}

TEST_F(JournalAnswersTest, ArePrintedAndPaidWhileNobodyPlays)
{
  Caller ben(server_, "Ben"), young(server_, "Cleo");
  Begin("Ann", 6);
  Begin("Ben", 7);
  Begin("Cleo", 5);
  Grow(ann_, 1);
  Grow(ben, 2);
  Grow(young, 3);
  server_.Pass(hour);
  ann_.Do("journal.getCurrentRankAward", {flowers, 5});

  server_.Pass(issue);
  const Json town = ann_.Town()["journalInfo"];
  EXPECT_EQ(town["journalPeriods"], 2);
  EXPECT_EQ(town["composeId"], 3);
  EXPECT_EQ(ann_.Do("visit.init", {1003, 0})["journalInfo"], town);
  const Json paper = Paper(ann_, flowers);
  EXPECT_EQ(PlaceOf(ben, paper["rankList"]), 10);
  EXPECT_EQ(PlaceOf(ann_, paper["rankList"]), 11);
  EXPECT_EQ(PlaceOf(young, paper["rankList"]), 0);  // level 5 is too low for the hall
  EXPECT_EQ(paper["myRankList"]["rank"], 10);       // one too low, as the game adds 1
  EXPECT_TRUE(Paper(young, flowers)["myRankList"].isNone());
  // The 10th place gets 3 gems and 200 coins, the 11th place 100 coins. Ben also gets the 60 coins that he
  // didn't take in the hall.
  EXPECT_EQ(Paid(ann_), Json::Object({{gainCoins, 100}}));
  EXPECT_EQ(Paid(ben), Json::Object({{gainGems, 3}, {gainCoins, 260}}));
  EXPECT_TRUE(Paid(young).isNone());
  EXPECT_EQ(ann_.Refusal("journal.getRank", {goods, 1, 100}), noRanking);
}

TEST_F(JournalAnswersTest, AreKeptForThoseWhoseNameWasPrinted)
{
  Begin("Ann", 6);
  Grow(ann_, 1);
  server_.Pass(issue);
  EXPECT_EQ(ann_.Do("journal.getHistory")["historyRankList"].size(), 0u);  // issue 2 is still the present one
  server_.Pass(2 * issue);                                                 // nobody plays during this time
  const Json past = ann_.Do("journal.getHistory")["historyRankList"]["2"];
  EXPECT_EQ(past["historyInfoLKey"], Json::Object({{"0", "96020001_2"}}));
  EXPECT_EQ(past["selfRanking"]["96020001"].size(), 10u);
  const Json list = ann_.Do("journal.historyInfo", {flowers, 2})["historyRankInfo"]["historyInfo"];
  EXPECT_EQ(PlaceOf(ann_, list), 10);
  EXPECT_EQ(PlaceOf(ann_, Paper(ann_, flowers)["rankList"]), 0);  // this is issue 4
  server_.Pass(10 * issue);
  EXPECT_EQ(ann_.Do("journal.getHistory")["historyRankList"].size(), 0u);
  EXPECT_EQ(ann_.Refusal("journal.historyInfo", {flowers, 2}), noRanking);
}

TEST_F(JournalAnswersTest, AreForgottenWhenAnUpdateRemovesTheirRanking)
{
  Begin("Ann", 6);
  Grow(ann_, 1);
  server_.Pass(3 * issue);
  EXPECT_EQ(ann_.Do("journal.getHistory")["historyRankList"].size(), 1u);
  server_.Kill();
  EXPECT_EQ(Edit("update shared set key = '2_96110001' where key = '2_96020001' and type = 'PrintedRank'"),
            1);
  server_.Restart();
  EXPECT_EQ(ann_.Do("journal.getHistory")["historyRankList"].size(), 0u);
}

// Before the update, the number of an issue decided which rankings it prints.
TEST_F(JournalAnswersTest, KeepTheirOrderAfterAnUpdateAddsRows)
{
  server_.Pass(issue);
  EXPECT_EQ(ann_.Town()["journalInfo"]["composeId"], 3);
  server_.Kill();
  EXPECT_EQ(Edit("update shared set key = '2_96070001' where key = '2_96060001' and type = 'PrintedRank'"),
            1);
  EXPECT_EQ(Edit("update shared set state = '{\"printed\": 2}' where type = 'RankTime'"), 1);
  server_.Restart();
  const Json town = ann_.Town()["journalInfo"];
  EXPECT_EQ(town["journalPeriods"], 2);
  EXPECT_EQ(town["composeId"], 7);
  server_.Pass(issue);
  EXPECT_EQ(ann_.Town()["journalInfo"]["composeId"], 8);
}

}  // namespace
