/*
 * Checks missions that count what is cut, journeys made of several missions, and the tickets that
 * journeys cost. Most tests open the coast, let days pass and then compare the ticket count that
 * the server reports. That count depends on three things: journeys take tickets, time brings them
 * back, and purchases add to them. The order of these steps therefore decides the numbers
 * expected.
 */
#include <limits>

#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int tulip = 40010001, bed = 21010001, cutting = 95010002, coast = 92000001, ticket = 13000001;
constexpr const char* cell = "72x64";
// The key of a condition is the mission's id with a 1 after it, here 950100021. The journey test
// gets the same form with mission * 10 + 1.
const std::string cut = std::to_string(cutting) + "1";

// Makes a mission list with a single record, so that a town can begin with a mission that is
// nearly done.
Json Mission(int id, const std::string& condition, int count)
{
  const std::string key = std::to_string(id);
  return Json::Object({{key, Json::Object({{"userId", 1},
                                           {"missionId", id},
                                           {"conditionsProgress", Json::Object({{condition, count}})},
                                           {"drop", Json::Object({{"721010000001", 5}})}})}});
}

class StoryAnswersTest : public AnswersTest {
 protected:
  // Asks for the mission anew each time, so it sees what the calls before it have counted.
  int Progress(int mission, const std::string& condition)
  {
    const Json record = ann_.Do("story.getMissionVo", {mission, now()})["missionVo"];
    return static_cast<int>(record["conditionsProgress"][condition].whole());
  }
};

}  // namespace

TEST_F(StoryAnswersTest, CountsWhatIsCutAndRewardsItOnce)
{
  // 298 is just short of the 300 that the mission needs. It can't be finished yet, but one harvest
  // is enough to fill it.
  server_.Begin("Ann", {.items = {{tulip, 5}, {Caller::gems, 0}},
                        .things = {{bed, {72, 64}}},
                        .records = Json::Object({{"missionList", Mission(cutting, cut, 298)}})});
  EXPECT_EQ(ann_.Refusal("story.finishAchievement", {cutting, now()}), Caller::notPossible);
  GrowTulip(ann_, cell);
  ann_.Do("plant.harvest", {cell, now()});
  EXPECT_EQ(Progress(cutting, cut), 300);  // never more than the mission needs
  EXPECT_EQ(ann_.Do("story.finishAchievement", {cutting, now()})["missionId"], cutting);
  EXPECT_EQ(ann_.Refusal("story.finishAchievement", {cutting, now()}), Caller::notPossible);
  EXPECT_EQ(ann_.Owned(Caller::gems), 5);
}

TEST_F(StoryAnswersTest, TravelsFreeOnceAndThenForTickets)
{
  server_.Begin("Ann", {.level = 9, .items = {{Caller::gems, 100}}});
  const Json story = ann_.Do("story.open", {coast, now()})["storyVo"];
  EXPECT_EQ(story["missions"].size(), 3u);
  EXPECT_EQ(ann_.Refusal("story.open", {coast, now()}), Caller::notPossible);  // only one journey at a time
  for (const char* place : {"0", "1", "2"}) {
    // The server names the missions in its answer, so the ids are read from there.
    const int mission = static_cast<int>(story["missions"][place].whole()), condition = mission * 10 + 1;
    // Refused while the condition is open, accepted once it is skipped, and refused again because
    // a mission ends only once.
    EXPECT_EQ(ann_.Refusal("story.finishMission", {coast, mission, now()}), Caller::notPossible);
    ann_.Do("story.skipMissionCondition", {mission, condition, now()});
    ann_.Do("story.finishMission", {coast, mission, now()});
    EXPECT_EQ(ann_.Refusal("story.finishMission", {coast, mission, now()}), Caller::notPossible);
  }
  const Json town = ann_.Town();
  // No call closes the journey: finishing the last of its missions has done that.
  EXPECT_EQ(town["storyList"][std::to_string(coast)]["completeTimes"], 1);
  EXPECT_EQ(town["debrisList"]["12000001"]["count"], 3);

  // The answer is a text that contains its own quotation marks. There are still five tickets, as
  // the first journey was free, and the next one leaves four.
  EXPECT_EQ(ann_.Do("StoryGetTicketInfo", {now()})["info"], "\"5\"");
  ann_.Do("story.open", {coast, now()});
  EXPECT_EQ(ann_.Do("StoryGetTicketInfo", {now()})["info"], "\"4\"");
  // 4 + 2 = 6 would be more than five, while 4 + 1 = 5 just fits.
  EXPECT_EQ(ann_.Refusal("story.buyPlaneTicket", {ticket, 2, now()}), Caller::notPossible);
  EXPECT_EQ(ann_.Do("story.buyPlaneTicket", {ticket, 1, now()})["0"], 5);
}

TEST_F(StoryAnswersTest, CountsAnyNumberOfTickets)
{
  // The town already holds the largest int. Adding as many again doesn't fit into an int, so the
  // sum must not be made in one.
  constexpr int most = std::numeric_limits<int>::max();
  server_.Begin("Ann", {.level = 10, .items = {{ticket, most}}});
  EXPECT_EQ(ann_.Do("StoryGetTicketInfo", {now()})["info"], '"' + std::to_string(most) + '"');
  EXPECT_EQ(ann_.Refusal("story.buyPlaneTicket", {ticket, most, now()}), Caller::notPossible);
}

// They come back with time until there are five. Presents may go over this limit.
TEST_F(StoryAnswersTest, AddsBoughtTicketsToThoseThatHaveComeBack)
{
  constexpr int interval = 14400, ticketInGuildShop = 16970007;
  // The ticket isn't on offer each time, so the shop is reset until the purchase is accepted.
  const auto buyInGuildShop = [this] {
    while (ann_.Refusal("shop.buyCocRandomShop", {ticketInGuildShop}) != 0)
      ann_.Do("shop.resetCocRandomShopCount");
  };
  const auto tickets = [this] { return ann_.Do("StoryGetTicketInfo", {now()})["info"]; };
  server_.Begin("Ann", {.level = 10, .items = {{Caller::gems, 1000}, {Caller::medals, 100}}});
  ann_.Do("coc.request", {ann_.FindGuild("Early Birds")});
  // Only one journey can be open, so four days pass before the next. They also bring back the
  // ticket of the second journey, and only that of the third is missing: 5 - 1 = 4.
  for (const int travels : {1, 2, 3}) {  // the first is free
    ann_.Do("story.open", {coast, now()});
    server_.Pass(travels < 3 ? 4 * 86400 : 0);
  }
  EXPECT_EQ(tickets(), "\"4\"");
  // One interval brings the fifth ticket, and the bought one makes six.
  server_.Pass(interval);
  buyInGuildShop();
  EXPECT_EQ(tickets(), "\"6\"");
  // Six tickets stay six. The journey takes one, and five are still the full number, so the next
  // four days add none. The second journey leaves four.
  server_.Pass(4 * 86400);
  ann_.Do("story.open", {coast, now()});
  server_.Pass(4 * 86400);
  ann_.Do("story.open", {coast, now()});
  // The purchase has to come before the interval. It makes 4 + 1 = 5, and from then on nothing
  // comes back. The other way round there would be six.
  buyInGuildShop();
  server_.Pass(interval);
  EXPECT_EQ(tickets(), "\"5\"") << "there were five again, so no more came back";
}
