/*
 * Follows the daily missions of a guild from the offer to the reward. Ann joins the neighbours'
 * guild Early Birds; each mission then has a state of offered, taken or done, which the helpers
 * read afresh from the server with `Today`. A mission has to be taken before it can make progress,
 * and `Reach` writes that progress straight into the stored town instead of playing for it. The
 * tests check that each reward comes once, and that the limits for a day, a redraw and a change of
 * guild hold.
 */
#include "tests/server/Caller.h"

namespace {

constexpr int offered = 0, done = 1, taken = 2;
constexpr int notOffered = 21112, noneLeft = 21113, noRedraw = 21115, hasOther = 21116, notDone = 21118;

class GuildMissionAnswersTest : public AnswersTest {
 protected:
  // No time passes after the request, so the guild must let Ann in at once. The 20 gems pay for
  // redrawing the missions.
  void SetUp() override
  {
    server_.Begin("Ann", {.level = 9, .items = {{Caller::gems, 20}}});
    ann_.Do("coc.request", {ann_.FindGuild("Early Birds")});
  }
  Json Today() { return ann_.Do("story.dailyRefCocMission", {now()}); }
  // The missions with this state.
  std::vector<int> With(int state)
  {
    std::vector<int> missions;
    const Json today = Today();
    for (const auto& [mission, its] : today["cocMemberVo"]["missions"].members()) {
      if (its == state) missions.push_back(std::stoi(mission));
    }
    return missions;
  }
  int Left() { return static_cast<int>(Today()["cocMissionVo"]["canFinishCount"].whole()); }
  int Refusal(const std::string& call, int mission) { return ann_.Refusal(call, {mission, now()}); }
  void Take(int mission) { ann_.Do("story.takeCocMission", {mission, now()}); }
  // Sets the progress of the mission that Ann has taken.
  void Reach(int mission, int count)
  {
    const std::string id = std::to_string(mission);
    Json record = ann_.Do("story.getMissionVo", {mission, now()})["missionVo"];
    record["conditionsProgress"][id + "1"] = count;
    server_.Change("Ann", Json::Object({{"missionList", Json::Object({{id, record}})}}));
    ann_.Do("game.init");
  }
  void Finish(int mission)
  {
    Take(mission);
    // Progress may go beyond the goal, so one large number does for whichever mission is drawn.
    Reach(mission, 999);
    ann_.Do("story.finishCocMission", {mission, now()});
  }
};

TEST_F(GuildMissionAnswersTest, PaysATakenMissionOnce)
{
  const int mission = With(offered).front();
  const auto guild = [&] { return ann_.Do("coc.memberList")["cocInfo"]["exp"].whole(); };
  const auto before = guild();
  // A mission that is only offered counts as not done, just like one without enough progress.
  EXPECT_EQ(Refusal("story.finishCocMission", mission), notDone);
  Take(mission);
  EXPECT_EQ(Refusal("story.takeCocMission", mission), notOffered);
  // The state of the first mission is now taken, so `With(offered)` gives another one. It is
  // refused because only one can be under way.
  EXPECT_EQ(Refusal("story.takeCocMission", With(offered).front()), hasOther);
  EXPECT_EQ(Refusal("story.finishCocMission", mission), notDone);
  Reach(mission, 999);
  const int owned = ann_.Owned(Caller::medals), left = Left();
  ann_.Do("story.finishCocMission", {mission, now()});
  // After the payout the mission is done, so it can be neither finished nor taken again.
  EXPECT_EQ(Refusal("story.finishCocMission", mission), notDone);
  EXPECT_EQ(Refusal("story.takeCocMission", mission), notOffered);
  EXPECT_EQ(With(done), std::vector{mission});
  EXPECT_EQ(Left(), left - 1);
  // The amounts differ from mission to mission, and which one comes first isn't fixed, so only the
  // least is checked: 5 medals for Ann and 15 points for the guild.
  EXPECT_GE(ann_.Owned(Caller::medals), owned + 5);
  EXPECT_GE(guild(), before + 15);
  EXPECT_TRUE(ann_.Town()["itemList"]["16000001"].isNone());
  const std::string key = std::to_string(ann_.userId);
  EXPECT_EQ(ann_.Do("coc.memberList")["memberList"][key]["totalMissionNum"], 1);
}

// The mission began before an update that has changed its reward.
TEST_F(GuildMissionAnswersTest, PayWhatTheGameShows)
{
  const int mission = With(offered).front();
  Take(mission);
  const auto reward = [&] { return ann_.Town()["missionList"][std::to_string(mission)]["drop"]; };
  const Json shown = reward();
  Json old;
  old["missionList"][std::to_string(mission)]["drop"]["741111000001"] = 1;
  server_.Change("Ann", old);
  // The stored reward has been altered, but the town must go on telling the one shown before, so
  // the answer can't rest on the stored one.
  EXPECT_EQ(reward(), shown);
}

TEST_F(GuildMissionAnswersTest, BeginsAgainAtZero)
{
  const int mission = With(offered).front();
  Take(mission);
  Reach(mission, 999);
  ann_.Do("story.giveUpCocMission", {mission, now()});
  EXPECT_TRUE(With(taken).empty());
  EXPECT_TRUE(ann_.Do("story.getMissionVo", {mission, now()})["missionVo"].isNone());
  // The progress was at 999 when Ann gave up. If it were kept, taking the mission again would pay
  // at once.
  Take(mission);
  EXPECT_EQ(Refusal("story.finishCocMission", mission), notDone);
  const Json progress = ann_.Do("story.getMissionVo", {mission, now()})["missionVo"]["conditionsProgress"];
  EXPECT_EQ(progress[std::to_string(mission) + "1"], 0);
}

// Early Birds have level 3: 5 missions are offered, and 4 can be finished.
TEST_F(GuildMissionAnswersTest, SellsNewOnesWhenNoneAreLeft)
{
  EXPECT_EQ(ann_.Refusal("story.manualRefCocMission", {now()}), noRedraw);
  const auto first = With(offered);
  // The loop below takes the first offer each time and needs at least 4 of them.
  ASSERT_EQ(first.size(), 5u);
  while (Left() > 0) Finish(With(offered).front());
  EXPECT_EQ(With(done).size(), 4u);
  // The fifth mission is still offered, but the count for the day is used up.
  EXPECT_EQ(Refusal("story.takeCocMission", With(offered).front()), noneLeft);
  const Json fresh = ann_.Do("story.manualRefCocMission", {now()});
  EXPECT_EQ(fresh["cocMissionVo"]["canFinishCount"], 4);
  EXPECT_EQ(fresh["cocMissionVo"]["canRefCount"], 0);
  // The redraw has cost 5 of the 20 gems. The second one is refused and must not cost anything.
  EXPECT_EQ(ann_.Owned(Caller::gems), 15);
  EXPECT_NE(With(offered), first);
  while (Left() > 0) Finish(With(offered).front());
  EXPECT_EQ(ann_.Refusal("story.manualRefCocMission", {now()}), noRedraw);
  EXPECT_EQ(ann_.Owned(Caller::gems), 15);
}

// A new day brings new missions, but the one that Ann works on stays.
TEST_F(GuildMissionAnswersTest, RenewsThemEachDay)
{
  // Five missions are offered, so the first and the last are different ones.
  const int first = With(offered).front(), second = With(offered).back();
  Finish(first);
  Take(second);
  server_.Pass(86400);
  // The count is full again although one mission was finished the day before and another is still
  // taken.
  EXPECT_EQ(Left(), 4);
  EXPECT_EQ(With(taken), std::vector{second});
  EXPECT_TRUE(With(done).empty());
}

TEST_F(GuildMissionAnswersTest, AreDoneByNeighboursToo)
{
  // Adds up the finished missions of all members. Inside this test the name hides the state
  // `done`.
  const auto done = [&] {
    int all = 0;
    const Json members = ann_.Do("coc.memberList")["memberList"];
    for (const auto& [key, member] : members.members())
      all += static_cast<int>(member["totalMissionNum"].whole());
    return all;
  };
  const int before = done();
  EXPECT_GT(before, 0);
  server_.Pass(2 * 86400);
  // Ann is left out because she finishes nothing. With two neighbours, for example, the two days
  // must add 3 * 2 = 6 missions.
  const int neighbours = static_cast<int>(ann_.Do("coc.memberList")["memberList"].size()) - 1;
  EXPECT_EQ(done(), before + 3 * neighbours);
}

// Who changes the guild doesn't get more missions on that day.
TEST_F(GuildMissionAnswersTest, AreForMembersOnly)
{
  const int mission = With(offered).front();
  Finish(mission);
  ann_.Do("coc.exit");
  EXPECT_EQ(Today(), Json::Object());
  EXPECT_EQ(Refusal("story.takeCocMission", mission), notOffered);
  // Giving up gets no refusal here, unlike taking or redrawing a mission.
  EXPECT_EQ(Refusal("story.giveUpCocMission", mission), 0);
  EXPECT_EQ(ann_.Refusal("story.manualRefCocMission", {now()}), noRedraw);
}

}  // namespace
