/*
 * Plays the guild's big orders against the practice server: a round runs through three phases,
 * members hand in goods for points, and rewards follow. The tests move the server's clock with
 * `Await` and `AwaitOrder`, since what a call may do depends on the phase. BigOrderAnswersTest
 * puts Ann and Ben into one guild with full depots. OrderRewardsTest builds on it, completes two
 * requests and stops in the bonus phase, where members choose rewards. Expected points are worked
 * out from the item table, while the bonuses are written out as numbers.
 */
#include <algorithm>
#include <map>
#include <set>

#include "config/ConfigManager.h"
#include "config/data/items.h"
#include "server/guild/GuildStatus.h"
#include "tests/config/GameData.h"
#include "tests/server/Caller.h"

namespace {

using namespace GuildStatus;

// The values are those of bigOrderCdType, so they must begin at 1 and keep this order.
enum Phase { Advance = 1, HandIn, Bonus };
constexpr int tulip = 40010001, honey = 42020001, bouquet = 43010002, bread = 42010002, tea = 42030001;
constexpr int earlyBird = 1007, hour = 3600, day = 86400;
// The rows of the guild's orders: the thing, how many are needed, and the request.
struct Request {
  int thing, count, id;
};
// These are the requests of order 82000001, so tests that use them first call `AwaitOrder` with
// that id. The counts must agree with the game's tables, as a test hands in one piece less than
// each.
constexpr Request hospital[] = {{tulip, 120, 82010001}, {honey, 40, 82010002}, {bouquet, 20, 82010003}};

class BigOrderAnswersTest : public AnswersTest {
 protected:
  // There is more of each thing than the requests ask for, so a refusal comes from the rules and
  // not from an empty depot.
  static Start Rich()
  {
    return {.level = 9,
            .items = {
                {Caller::coins, 5000}, {tulip, 500}, {honey, 200}, {bouquet, 100}, {bread, 200}, {tea, 200}}};
  }
  int Submit(Caller& caller, int request, int count)
  {
    return caller.Status("coc.bigOrderSubmit", {request, count});
  }
  // The points for one piece.
  static int Points(int thing)
  {
    // The thing must have a row in the item table, as the result is used at once.
    return ConfigManager::Find(&Module_item_defConfig::itemDefId, thing)->point;
  }
  static Json Member(Caller& caller)
  {
    return caller.Do("coc.bigOrder")["cocMemberList"][std::to_string(caller.userId)];
  }
  // Passes time until the first second of a phase.
  void Await(Phase phase)
  {
    // Each step goes to the end of the running phase, so time passes even if the wanted phase is
    // running already: the next one of its kind is meant. Three steps make a whole round.
    for (int i = 0; i < 3; i++) {
      const Json round = ann_.Do("coc.bigOrder")["cocBigOrder"];
      // bigOrderCd is the time at which the phase ends, not the time left, so the server's time is
      // subtracted.
      server_.Pass(static_cast<double>(round["bigOrderCd"].whole()) - server_.time());
      // The type was read before the time passed, so the phase that runs now is the one after it:
      // 1 gives 2, 2 gives 3, and 3 gives 1 again.
      if (round["bigOrderCdType"].whole() % 3 + 1 == phase) return;
    }
    FAIL() << "there is no such phase";
  }
  // Passes whole rounds until guilds get this order first.
  void AwaitOrder(int order)
  {
    Await(HandIn);
    if (ann_.Do("coc.bigOrder")["cocInfo"]["bigOrderId"] != order) {
      Await(Bonus);
      Await(HandIn);
    }
    // A failed ASSERT leaves only this method. The test itself goes on and reports its own
    // failures too.
    ASSERT_EQ(ann_.Do("coc.bigOrder")["cocInfo"]["bigOrderId"], order);
  }

  Caller ben_{server_, "Ben", Rich()};
  void SetUp() override
  {
    // The tests rely on ids and amounts of the real tables, so these are loaded before the guild
    // gets its orders.
    GameData::UseReal();
    server_.Begin("Ann", Rich());
    // The inner call runs first, so the guild exists by the time Ben asks to join it.
    ben_.Do("coc.request", {ann_.CreateGuild("Ferns")});
  }
};

TEST_F(BigOrderAnswersTest, TurnsExactlyAtTheEndOfEachPhase)
{
  // Index 0 is a filler, as phases begin at 1. The phases last 1, 24 and 12 hours, which makes a
  // round of 37 hours.
  const int lengths[] = {0, 3600, 86400, 43200};
  Await(Advance);
  const Json first = ann_.Do("coc.bigOrder")["cocBigOrder"];
  for (const Phase phase : {Advance, HandIn, Bonus}) {
    const Json round = ann_.Do("coc.bigOrder")["cocBigOrder"];
    EXPECT_EQ(round["bigOrderCdType"], int(phase));
    EXPECT_EQ(round["bigOrderCd"], now() + lengths[phase]);
    EXPECT_EQ(round["cycleId"], first["cycleId"]);
    // Each pass of the loop begins in the first second of a phase, so this also checks that
    // handing in opens and closes without delay.
    EXPECT_EQ(Submit(ann_, 82010002, 1), phase == HandIn ? Done : NotNow);
    server_.Pass(lengths[phase] - 1);
    // One second before the end, the whole answer must still be the same. The next second begins
    // the phase that the next pass checks.
    EXPECT_EQ(ann_.Do("coc.bigOrder")["cocBigOrder"], round);
    server_.Pass(1);
  }
  EXPECT_EQ(ann_.Do("coc.bigOrder")["cocBigOrder"]["cycleId"], first["cycleId"].whole() + 1);
}

// What the guild's best player can make counts.
TEST_F(BigOrderAnswersTest, AsksForMoreOfHigherLevels)
{
  const auto orders = [&] {
    Await(Advance);
    const Json round = ann_.Do("coc.bigOrder")["cocBigOrder"];
    // The set sorts the three ids, so its first is the lowest and its last the highest.
    return std::set{round["bigOrderId1"].whole(), round["bigOrderId2"].whole(), round["bigOrderId3"].whole()};
  };
  EXPECT_EQ(*orders().rbegin(), 82000002);
  // Ben's town begins anew at level 16 while Ann stays at 9. The next call of `orders` waits for a
  // new round, and even its lowest order must lie above the highest one from before.
  server_.Begin("Ben", {.level = 16});
  EXPECT_GE(*orders().begin(), 82000003);
}

TEST_F(BigOrderAnswersTest, CountsWhatIsHandedIn)
{
  AwaitOrder(82000001);
  const int tulips = ann_.Owned(tulip);
  EXPECT_EQ(Submit(ann_, 82010001, 100), Done);
  EXPECT_EQ(ann_.Owned(tulip), tulips - 100);
  // Of 120 tulips 100 are in, so 20 are still wanted. A count of 21 is refused as a whole and not
  // cut to 20, which the count of Ann's tulips confirms further down.
  EXPECT_EQ(Submit(ann_, 82010001, 21), TooManyGoods);
  // 82010005 belongs to another order, while 1 in the next line is no request at all, hence the
  // two different answers.
  EXPECT_EQ(Submit(ann_, 82010005, 1), NotWanted);
  EXPECT_EQ(Submit(ann_, 1, 1), WrongData);
  // Such counts are refused as impossible calls rather than answered with a status. A negative
  // count must not give goods back.
  for (const int count : {0, -5}) {
    EXPECT_EQ(ann_.Refusal("coc.bigOrderSubmit", {82010001, count}), Caller::notPossible);
  }
  EXPECT_EQ(Submit(ben_, 82010002, 10), Done);
  const Json seen = ben_.Do("coc.bigOrder");
  EXPECT_EQ(seen["cocInfo"]["points"], 100 * Points(tulip) + 10 * Points(honey));
  // The list tells what is still needed: 120 - 100 = 20 tulips, 40 - 10 = 30 of honey, and all 20
  // bouquets.
  EXPECT_EQ(seen["cocInfo"]["bigOrderList"], R"([{"82010001":20},{"82010002":30},{"82010003":20}])");
  EXPECT_EQ(Member(ann_)["points"], 100 * Points(tulip));
  EXPECT_EQ(Member(ben_)["points"], 10 * Points(honey));
  EXPECT_EQ(ann_.Owned(tulip), tulips - 100);
  // Cleo has the goods but no guild. Dan joins the guild but has no bouquets, so his refusal
  // concerns the depot.
  Caller cleo(server_, "Cleo", Rich()), dan(server_, "Dan", {.level = 9});
  EXPECT_EQ(Submit(cleo, 82010001, 1), InNone);
  dan.Do("coc.request", {seen["cocInfo"]["cocId"]});
  EXPECT_EQ(dan.Refusal("coc.bigOrderSubmit", {82010003, 1}), Caller::notEnough);
}

// Two members hand in the last piece at the same time. The second member's piece must not be taken.
TEST_F(BigOrderAnswersTest, GivesTheNextOrderWhenOneIsComplete)
{
  AwaitOrder(82000001);
  const int experience = static_cast<int>(ann_.Do("coc.bigOrder")["cocInfo"]["exp"].whole());
  int points = 0;
  for (const Request& request : hospital) {
    // This leaves one piece open in each request: 119, 39 and 19 are handed in.
    EXPECT_EQ(Submit(ann_, request.id, request.count - 1), Done);
    points += (request.count - 1) * Points(request.thing);
  }
  EXPECT_EQ(Member(ann_)["points"], points);
  const int tulips = ben_.Owned(tulip);
  EXPECT_EQ(Submit(ann_, 82010001, 1), Done);
  EXPECT_EQ(Submit(ben_, 82010001, 1), TooManyGoods);
  EXPECT_EQ(ben_.Owned(tulip), tulips);
  // The last tulip brings its own points and 60 more for completing the request.
  points += Points(tulip) + 60;
  EXPECT_EQ(ann_.Do("coc.bigOrder")["cocInfo"]["points"], points);
  EXPECT_EQ(Submit(ben_, 82010002, 1), Done);
  EXPECT_EQ(Submit(ben_, 82010003, 1), Done);
  const Json guild = ann_.Do("coc.bigOrder")["cocInfo"];
  // Completing the honey adds 100 and the bouquets 90. The order as a whole is then complete too,
  // which adds 300.
  EXPECT_EQ(guild["points"], points + Points(honey) + 100 + Points(bouquet) + 90 + 300);
  EXPECT_EQ(guild["exp"], experience + 120);
  EXPECT_EQ(guild["bigOrderId"], 82000002);
  // The next order begins at once within the same phase. It shares request 82010002 with the old
  // one, but asks for the full 40 again, while 82010001 is no longer wanted.
  EXPECT_EQ(guild["bigOrderList"], R"([{"82010004":40},{"82010005":40},{"82010002":40}])");
  EXPECT_EQ(Submit(ben_, 82010001, 1), NotWanted);
}

TEST_F(BigOrderAnswersTest, PaysForOwnPointsOnce)
{
  const auto take = [](Caller& caller, int row) {
    return caller.Status("coc.bigOrderReceiveAchievementAward", {row});
  };
  AwaitOrder(82000001);
  const int coins = ann_.Owned(Caller::coins);
  // The division rounds down, so Ann stays at 29 points or fewer, and one more piece always brings
  // her to 30. At 4 points a piece, 7 pieces would make 28 and the eighth 32.
  Submit(ann_, 82010002, 29 / Points(honey));
  EXPECT_EQ(take(ann_, 1), NotReached) << "30 points are needed";
  Submit(ann_, 82010002, 1);
  EXPECT_EQ(take(ann_, 1), Done);
  EXPECT_EQ(take(ann_, 1), TakenAlready);
  EXPECT_EQ(ann_.Owned(Caller::coins), coins + 200);
  // There is a single entry, as the refused second attempt adds none.
  EXPECT_EQ(Member(ann_)["pointsAchievementList"], Json::Object({{"0", 0}}));
  // Ben takes it, is removed from the guild, and joins it again.
  Submit(ben_, 82010001, 30);
  EXPECT_EQ(take(ben_, 1), Done);
  ann_.Do("coc.remove", {ben_.userId});
  EXPECT_EQ(take(ben_, 1), InNone);
  ben_.Do("coc.request", {ann_.Do("coc.bigOrder")["cocInfo"]["cocId"]});
  // Ben hands in enough once more, so a lack of points can't be the reason for the refusal. That
  // he has taken the reward must outlast leaving the guild.
  Submit(ben_, 82010001, 30);
  EXPECT_EQ(take(ben_, 1), TakenAlready);

  for (const int request : {82010002, 82010003}) Submit(ann_, request, 20);  // more than 200 points
  Await(Bonus);
  const int gems = ann_.Owned(Caller::gems);
  // Rewards for own points can still be taken in the bonus phase, but no longer once the next
  // round begins.
  EXPECT_EQ(take(ann_, 3), Done);
  EXPECT_EQ(ann_.Owned(Caller::gems), gems + 5);
  Await(Advance);
  EXPECT_EQ(take(ann_, 1), NotNow);
  // A new round clears both the points and the list of rewards taken.
  EXPECT_EQ(Member(ann_)["points"], 0);
  EXPECT_EQ(Member(ann_)["pointsAchievementList"].size(), 0u);
}

// Nobody plays during the end of the phase, or for several rounds.
TEST_F(BigOrderAnswersTest, RunsAlsoWhileNobodyPlays)
{
  Await(HandIn);
  Submit(ann_, 82010002, 10);
  // This is one hour longer than the phase for handing in, so the clock stands within the 12 hours
  // of the bonus phase.
  server_.Pass(day + hour);
  const Json after = ann_.Do("coc.bigOrder");
  EXPECT_EQ(after["cocBigOrder"]["bigOrderCdType"], int(Bonus));
  EXPECT_GE(after["cocInfo"]["points"].whole(), 10 * Points(honey));
  // The points must be stored, not only held in memory.
  server_.Restart();
  EXPECT_GE(ann_.Do("coc.bigOrder")["cocInfo"]["points"].whole(), 10 * Points(honey));
  // A round lasts 24 + 12 + 1 = 37 hours, so this ends in the same phase exactly three rounds
  // later, without a call in between.
  server_.Pass(3 * (36 + 1) * hour);
  const Json later = ann_.Do("coc.bigOrder");
  EXPECT_EQ(later["cocBigOrder"]["cycleId"], after["cocBigOrder"]["cycleId"].whole() + 3);
  EXPECT_EQ(Member(ann_)["points"], 0);
}

// Neighbours help their guild for the whole day. The ranking names the guild with most points first.
TEST_F(BigOrderAnswersTest, GetsHelpFromNeighbours)
{
  Await(HandIn);
  const Json start = ann_.Do("coc.bigOrder");
  Caller cleo(server_, "Cleo", Rich());
  cleo.Do("coc.request", {cleo.FindGuild("Early Birds")});
  const auto points = [&] {
    return cleo.Do("coc.bigOrder")["cocMemberList"][std::to_string(earlyBird)]["points"].whole();
  };
  // The limits for the start, the middle and the end don't overlap with a jump at one moment: the
  // neighbour's points must grow through the day.
  EXPECT_LT(points(), 30);
  server_.Pass(12 * hour);
  const auto half = points();
  EXPECT_GT(half, 40);
  EXPECT_LT(half, 100);
  // Together with the 12 hours before, this is 25 hours, one more than the phase lasts, so the
  // neighbour's points are complete.
  server_.Pass(13 * hour);
  EXPECT_GE(points(), 120);
  EXPECT_LE(points(), 170);

  const Json ranking = ann_.Do("coc.bigOrder")["cocInfoList"];
  EXPECT_GE(ranking.size(), 3u);
  std::int64_t last = ranking.members().begin()->second["points"].whole();
  // The order within the answer is what counts here: no guild may have more points than the one
  // before it.
  for (const auto& [key, guild] : ranking.members()) {
    EXPECT_LE(guild["points"].whole(), last);
    last = guild["points"].whole();
  }
}

constexpr int coupon = 18000003;
// The rewards of the table `Vd_coc_order_bonusConfig`, by their index.
constexpr std::pair<int, int> presents[] = {{0, 0},        {Caller::coins, 300}, {41030001, 1},
                                            {42070001, 3}, {Caller::gems, 3},    {41030002, 2},
                                            {coupon, 3}};

// Ann and Ben complete two requests, so their guild reaches two stages. Cleo hands in too little for a
// reward.
class OrderRewardsTest : public BigOrderAnswersTest {
 protected:
  using Lists = std::vector<std::vector<int>>;  // things from which a member chooses one each

  void SetUp() override
  {
    BigOrderAnswersTest::SetUp();
    // Cleo joins before the order is awaited, so she is a member for the whole phase.
    cleo_.Do("coc.request", {ann_.Do("coc.bigOrder")["cocInfo"]["cocId"]});
    AwaitOrder(82000001);
    EXPECT_EQ(Submit(ann_, 82010002, 40), Done);
    EXPECT_EQ(Submit(ben_, 82010003, 20), Done);
    // These are 20 of 120 tulips, so this request stays open and the guild reaches two stages, not
    // three.
    EXPECT_EQ(Submit(cleo_, 82010001, 20), Done);
    Await(Bonus);
    // Their depots are too full for rewards.
    server_.Begin("Ann", {.level = 9});
    // Beginning a town anew leaves the guild and the member's points as they are. Ben gets no
    // gems, so he can't pay for other offers.
    server_.Begin("Ben", {.level = 9, .items = {{Caller::gems, 0}}});
  }
  // Turns the nested lists into vectors, one for each stage or place. The numbers in them are
  // indices of `presents`, not ids of things.
  static Lists Offers(Caller& caller, const std::string& ranking)
  {
    Lists lists;
    const Json offered = Member(caller)[ranking];
    for (const auto& [key, offers] : offered.members()) {
      lists.emplace_back();
      for (const auto& [place, offer] : offers.members())
        lists.back().push_back(static_cast<int>(offer.whole()));
    }
    return lists;
  }
  static Lists ForStages(Caller& caller) { return Offers(caller, "cocPointsRankingList"); }
  static Lists ForPlace(Caller& caller) { return Offers(caller, "userPointsRankingList"); }
  // The first list needs one choice for each stage and the second one for the place, in the order
  // in which `Offers` returns them.
  static int Take(Caller& caller, const std::vector<Json>& forStages, const std::vector<Json>& forPlace)
  {
    return caller.Status("coc.bigOrderReceivePointsRankingAward",
                         {Json::List(forStages), Json::List(forPlace)});
  }
  static int Owned(Caller& caller, int thing)
  {
    // Coupons are not among the things that Caller::Owned counts here, but stand as text in the
    // profile. The entry can be missing, which counts as 0.
    if (thing != coupon) return caller.Owned(thing);
    const Json coupons = caller.Town()["profileInfoList"]["69"];
    return coupons.isNone() ? 0 : std::stoi(coupons["info"].text());
  }
  // What June has sent from the guild, by entity.
  static Json Letter(Caller& caller)
  {
    Json things;
    const Json letters = caller.Do("mail.getUnreadList", {-1, 30})["unreadMailList"];
    for (const auto& [number, letter] : letters.members()) {
      // Without such a letter the result stays empty and has size 0. If there are several, the
      // last one in the list counts.
      if (letter["title"] == "Your guild") things = letter["annexList"];
    }
    return things;
  }

  Caller cleo_{server_, "Cleo", Rich()};
};

TEST_F(OrderRewardsTest, PaysWhatAMemberChoosesOnce)
{
  const Lists stages = ForStages(ann_), place = ForPlace(ann_);
  ASSERT_EQ(stages.size(), 2u);
  ASSERT_EQ(place.size(), 1u);
  // The set drops repeated numbers, so a size of 3 means three different offers.
  for (const auto& offers : {stages[0], stages[1], place[0]})
    EXPECT_EQ(std::set<int>(offers.begin(), offers.end()).size(), 3u);
  EXPECT_EQ(Member(ann_)["userPointsRankingList"].members().begin()->first, "1");
  EXPECT_TRUE(ForStages(cleo_).empty());

  // Looks for a real reward that the second stage doesn't offer. Index 0 is a filler, and with
  // three offers the search ends at 4 at the latest.
  int other = 1;
  while (std::ranges::count(stages[1], other) > 0) other++;
  EXPECT_EQ(Take(ann_, {stages[0][0], other}, {place[0][0]}), WrongData) << "not offered";
  EXPECT_EQ(Take(ann_, {stages[0][0]}, {place[0][0]}), WrongData) << "one is missing";
  EXPECT_EQ(Take(ann_, {stages[0][0], stages[1][0], stages[1][1]}, {place[0][0]}), WrongData) << "too many";

  std::map<int, int> owned;
  // Two choices can be the same thing, so the counts are added up for each thing, and what Ann
  // owned is read only once. With 300 coins chosen twice, 600 are expected.
  for (const int chosen : {stages[0][2], stages[1][0], place[0][1]}) {
    const auto& [thing, count] = presents[chosen];
    if (!owned.contains(thing)) owned[thing] = Owned(ann_, thing);
    owned[thing] += count;
  }
  EXPECT_EQ(Take(ann_, {stages[0][2], stages[1][0]}, {place[0][1]}), Done);
  EXPECT_EQ(Take(ann_, {stages[0][2], stages[1][0]}, {place[0][1]}), WrongData) << "taken already";
  // This also shows that the refused attempts, before and after the valid one, gave nothing.
  for (const auto& [thing, count] : owned) EXPECT_EQ(Owned(ann_, thing), count) << thing;
  EXPECT_EQ(ann_.Status("coc.bigOrderRefresh"), WrongData) << "nothing is left to choose";
}

TEST_F(OrderRewardsTest, OffersOtherThingsForGems)
{
  const Lists before = ForStages(ben_);
  // In the bonus phase Ben may ask, but has no gems to pay with. Dora fails earlier, as she has no
  // guild.
  EXPECT_EQ(ben_.Refusal("coc.bigOrderRefresh"), Caller::notEnough);
  Caller dora(server_, "Dora");
  EXPECT_EQ(dora.Status("coc.bigOrderRefresh"), InNone);
  const int gems = ann_.Owned(Caller::gems);
  const Lists old = ForStages(ann_);
  const Json answer = ann_.Do("coc.bigOrderRefresh");
  EXPECT_EQ(answer["status"], int(Done));
  EXPECT_EQ(answer["cocMember"], Member(ann_));
  EXPECT_EQ(ann_.Owned(Caller::gems), gems - 5);
  const Lists fresh = ForStages(ann_);
  ASSERT_EQ(fresh.size(), old.size());
  for (size_t i = 0; i < fresh.size(); i++) {
    // Three of the six rewards were offered in each stage, so none of them may return among the
    // new ones.
    for (const int offer : fresh[i]) EXPECT_EQ(std::ranges::count(old[i], offer), 0);
  }
  // Ann's payment must change her own offers only, not those of other members.
  EXPECT_EQ(ForStages(ben_), before);
}

// June sends what a member hasn't taken, when the round ends or when this member leaves the guild. Nobody
// gets it twice.
TEST_F(OrderRewardsTest, SendsWhatWasNotTaken)
{
  EXPECT_EQ(ben_.Status("coc.bigOrderReceiveAchievementAward", {1}), Done);
  ben_.Status("coc.bigOrderReceiveAchievementAward", {3});  // he reaches it if a bouquet brings 10 points
  // The offers are read before Ben leaves, as they decide what the letter must contain.
  const Lists stages = ForStages(ben_), place = ForPlace(ben_);
  ben_.Do("coc.exit");
  std::map<int, int> owed{{42070001, 2}};  // for 80 own points
  // For a list without a choice, the first offer is sent. If that is index 3, it is the same thing
  // as the reward for own points, and both go together: 2 + 3 = 5.
  for (const int chosen : {stages[0][0], stages[1][0], place[0][0]})
    owed[presents[chosen].first] += presents[chosen].second;
  const Json sent = Letter(ben_);
  EXPECT_EQ(sent.size(), owed.size());
  for (const auto& [entity, count] : sent.members())
    EXPECT_EQ(count, owed[std::stoi(entity.substr(entity.size() - 8))]) << entity;

  const Lists forAnn = ForStages(ann_);
  EXPECT_EQ(Take(ann_, {forAnn[0][0], forAnn[1][0]}, {ForPlace(ann_)[0][0]}), Done);
  // With the choices made and all three rows taken, nothing is left over for Ann, so no letter may
  // come when the round ends.
  for (const int row : {1, 2, 3}) EXPECT_EQ(ann_.Status("coc.bigOrderReceiveAchievementAward", {row}), Done);
  EXPECT_EQ(Letter(cleo_).size(), 0u);
  Await(Advance);
  EXPECT_EQ(Take(ann_, {}, {}), NotNow);
  EXPECT_EQ(ann_.Status("coc.bigOrderRefresh"), NotNow);
  // Three days are longer than a whole round, so a letter that is sent again at a later turn would
  // be noticed.
  server_.Pass(3 * day);
  EXPECT_EQ(Letter(ann_).size(), 0u);
  EXPECT_EQ(Letter(cleo_).size(), 0u);
  // Ben was paid when he left, so the end of the round must not send him anything more.
  EXPECT_EQ(Letter(ben_), sent);
  EXPECT_TRUE(ForStages(ann_).empty());
}

}  // namespace
