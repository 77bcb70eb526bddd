/*
 * The tests lead Ann through a fair: she opens it, finishes tasks, fills the seats and enters the
 * next stage, and other players or neighbours take part. The fixture's helpers ask the server for
 * the running fair before they act, so they follow along when a new fair begins. Time is moved by
 * hand with `server_.Pass`, because seats, extra presents and the fair itself depend on it. Tasks
 * are completed by changing the saved missions, so no flowers have to be grown.
 */
#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int hour = 3600, day = 24 * hour;
constexpr int tulips = 90850001, biscuits = 90850002, letters = 90850003;
constexpr int welcome = 5;  // gems
// `full` is a code inside a successful answer, not an error code of the call. The other three are
// the user ids of neighbours.
constexpr int full = 1, cloverdale = 1002, birchwater = 1003, tick = 1001;

// When the server's clock starts, the first fair of the tables is running.
class FairAnswersTest : public AnswersTest {
 protected:
  // The coins start at 0, so a test can compare the total with the rewards alone.
  void SetUp() override
  {
    server_.Begin("Ann", {.level = 9, .items = {{Caller::gems, 100}, {Caller::coins, 0}}});
  }

  static Json Only(const Json& parties)
  {
    // The list uses keys, so the first entry is taken. An empty list means that there is no fair
    // and gives an empty value.
    return parties.members().empty() ? Json() : parties.members().begin()->second;
  }
  Json PartyOf(int host)
  {
    return Only(ann_.Do("activity.getPartyInfo", {host, now()})["activityPartyList"]);
  }
  Json Mine() { return PartyOf(ann_.userId); }
  int Event() { return static_cast<int>(Mine()["activityId"].whole()); }
  Json Open(Caller& host) { return Only(host.Do("activity.getPartyInitRewards", {Event(), now()})); }
  bool Finish(int task) { return ann_.Refusal("activity.finishPartyTask", {Event(), task, now()}) == 0; }
  bool Next() { return ann_.Refusal("activity.enterNextPhase", {Event(), now()}) == 0; }
  // Completes these tasks.
  void Reach(const std::vector<int>& tasks)
  {
    Json missions = Json::Object();
    for (const int task : tasks) {
      const std::string id = std::to_string(task);
      // The condition's key is the task's id with a 1 added as text: 90850001 becomes "908500011".
      // This just fills the progress; the reward still needs a call of `Finish`.
      missions[id]["conditionsProgress"] = Json::Object({{id + "1", 100}});
    }
    server_.Change("Ann", Json::Object({{"missionList", missions}}));
  }
};

}  // namespace

TEST_F(FairAnswersTest, GrowsFromStageToStage)
{
  EXPECT_EQ(Mine()["status"], 0);
  // A task can't be finished before the fair is opened, and line by line the checks below show the
  // same for a task without progress, a second time, and a later stage.
  EXPECT_FALSE(Finish(tulips));
  const Json first = Open(ann_);
  EXPECT_EQ(first["taskIds"], Json::Object({{"0", tulips}, {"1", biscuits}}));
  EXPECT_EQ(first["limitTime"], now() + day);
  EXPECT_EQ(ann_.Refusal("activity.getPartyInitRewards", {Event(), now()}), Caller::notPossible);
  EXPECT_FALSE(Finish(tulips));
  Reach({tulips, biscuits});
  EXPECT_TRUE(Finish(tulips));
  EXPECT_FALSE(Finish(tulips));
  EXPECT_FALSE(Finish(letters));  // this task belongs to the next stage
  EXPECT_TRUE(Finish(biscuits));
  EXPECT_EQ(ann_.Owned(Caller::coins), 100 + 120);
  // Both tasks are done, but a stage also needs its guests. Within the next three hours a
  // neighbour takes the free seat.
  EXPECT_FALSE(Next());  // one seat is still free
  server_.Pass(3 * hour);
  const Json done = Mine();
  EXPECT_EQ(done["friends"].size(), 1u);
  // The limit is one day after the opening, so subtracting a day gives the opening time. The stage
  // was complete three hours later, when the seat was filled.
  EXPECT_EQ(done["finishTime"], first["limitTime"].whole() - day + 3 * hour);
  EXPECT_TRUE(Next());
  const Json second = Mine();
  EXPECT_EQ(second["phase"], 1);
  // The stage was done within the day, so the extra present is listed. The guests and the finish
  // time start afresh.
  EXPECT_EQ(second["limitRewards"], Json::Object({{"0", 0}}));
  EXPECT_EQ(second["friends"].size(), 0u);
  EXPECT_EQ(second["finishTime"], 0);
}

// The level that counts is the one at which the stage begins.
TEST_F(FairAnswersTest, AsksForWhatThePlayerHasLearnt)
{
  constexpr int irises = 90850031, lemonade = 90850032;
  server_.Begin("Ann", {.level = 18, .items = {{Caller::coins, 0}}});
  EXPECT_EQ(Open(ann_)["taskIds"], Json::Object({{"0", irises}, {"1", lemonade}}));
  Reach({irises});
  EXPECT_TRUE(Finish(irises));
  EXPECT_EQ(ann_.Owned(Caller::coins), 1200);
}

TEST_F(FairAnswersTest, GivesTheExtraPresentOnlyToTheQuick)
{
  Open(ann_);
  // One second past the limit is enough to lose the extra present, but the next stage still opens.
  server_.Pass(day + 1);
  Reach({tulips, biscuits});
  Finish(tulips);
  Finish(biscuits);
  EXPECT_TRUE(Next());
  EXPECT_EQ(Mine()["limitRewards"].size(), 0u);
}

TEST_F(FairAnswersTest, HiresOthersThanThoseWhoAreThere)
{
  Open(ann_);
  const auto hire = [&] { return ann_.Refusal("activity.skipPartyFriend", {Event(), now()}); };
  EXPECT_EQ(hire(), 0);
  EXPECT_EQ(hire(), Caller::notPossible);  // the fair is full
  EXPECT_EQ(Mine()["friends"]["0"]["userId"], tick);
  // Opening the fair gives 5 gems and hiring costs 5, so the total is 100 again. The refused
  // second call costs nothing.
  EXPECT_EQ(ann_.Owned(Caller::gems), 100 + welcome - 5);
  Reach({tulips, biscuits});
  Finish(tulips);
  Finish(biscuits);
  EXPECT_TRUE(Next());
  // The new stage has no guests yet, so two are hired, and the second must be somebody other than
  // the first.
  hire();
  hire();
  EXPECT_NE(Mine()["friends"]["1"]["userId"], tick);
}

TEST_F(FairAnswersTest, NamesGuestsInTheLanguageOfTheReader)
{
  constexpr int english = 1, chinese = 2;
  Open(ann_);
  ann_.Do("activity.skipPartyFriend", {Event(), now()});
  // Checks Ann's own fair and a neighbour's. Nobody is hired between the two languages, so the
  // name must be chosen when the fair is read.
  for (const int host : {ann_.userId, 1004}) {
    const auto guest = [&] { return PartyOf(host)["friends"]["0"]["townName"]; };
    ann_.Do("user.updateLanguage", {chinese});
    EXPECT_EQ(guest(), "滴答花园");
    ann_.Do("user.updateLanguage", {english});
    EXPECT_EQ(guest(), "Tick's garden");
  }
}

TEST_F(FairAnswersTest, GivesTheLastSeatToWhoComesFirst)
{
  Caller ben(server_, "Ben", {.level = 9}), cat(server_, "Cat", {.level = 9, .items = {{Caller::coins, 0}}});
  Open(ann_);
  // Ben and Cat send the very same call, so the order alone decides who gets the seat.
  const std::vector<Json> join{Event(), ann_.userId, now()};
  EXPECT_EQ(ben.Do("activity.joinParty", join)["code"], 0);
  // `Do` fits here because the call itself succeeds; that the fair is full is told inside the
  // answer, together with the guests as they are now.
  const Json late = cat.Do("activity.joinParty", join);
  EXPECT_EQ(late["code"], full);
  EXPECT_EQ(Only(late["activityPartyList"])["friends"]["0"]["userId"], ben.userId);
  EXPECT_EQ(cat.Owned(Caller::coins), 0);
  EXPECT_EQ(ben.Refusal("activity.joinParty", join), Caller::notPossible);  // he is a guest already
  EXPECT_EQ(ann_.Refusal("activity.joinParty", join), Caller::notPossible);
  server_.Pass(day);
  EXPECT_EQ(Mine()["friends"].size(), 1u);  // there is no seat for a neighbour either
}

TEST_F(FairAnswersTest, HasAFreeSeatAtTwoNeighboursEachDay)
{
  const auto join = [&](int host) {
    const Json reply = ann_.Ask("activity.joinParty", {Event(), host, now()});
    // Both codes must be 0, since a full fair is told by the inner one. `Ask` is used because a
    // refusal is a normal result here.
    return reply["code"] == Json(0) && reply["msg"][0]["code"] == Json(0);
  };
  EXPECT_TRUE(join(cloverdale));
  EXPECT_FALSE(join(cloverdale));
  EXPECT_FALSE(join(birchwater));
  // With the first visit these four make five, each on a new day.
  for (int i = 0; i < 4; i++) {
    server_.Pass(day);
    EXPECT_TRUE(join(cloverdale));
  }
  EXPECT_EQ(Mine()["joinCount"], 5);
  server_.Pass(hour);
  EXPECT_FALSE(join(1004));  // a player can visit only five fairs
}

TEST_F(FairAnswersTest, BeginsAnewWithTheNextFair)
{
  Open(ann_);
  // Kept from the running fair, to send a late call with its old id and time when there is no fair
  // any more.
  const int first = Event(), atFair = now();
  Reach({tulips, biscuits});
  Finish(tulips);
  server_.Pass(8 * day);  // now there is no fair
  EXPECT_TRUE(Mine().isNone());
  EXPECT_EQ(ann_.Refusal("activity.getPartyInitRewards", {first, atFair}), Caller::notPossible)
      << "a call that waited while the computer slept doesn't open it again";
  EXPECT_EQ(ann_.Town()["activityPartyList"].size(), 0u);
  EXPECT_EQ(ann_.Refusal("activity.getPartyInitRewards", {first, now()}), Caller::notPossible);
  // Together 11 days have passed, and the next fair has the next number.
  server_.Pass(3 * day);
  EXPECT_EQ(Event(), first + 1);
  Open(ann_);
  // The progress from the first fair must not count for the new one.
  EXPECT_FALSE(Finish(tulips));
}
