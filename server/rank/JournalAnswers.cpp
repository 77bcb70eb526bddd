// Rankings and the newspaper: "journal.…".

#include <algorithm>
#include <ranges>

#include "config/data/missions.h"
#include "net/records/events.h"
#include "server/net/Answers.h"
#include "server/rank/JournalInfo.h"
#include "server/rank/Rankings.h"

namespace {

constexpr int noRanking = 20851;

// The names of neighbours are in the caller's own language.
Json Entry(const Call& call, const RankedTown& town, int rank)
{
  Json entry = Reply(town).json();
  if (!Store::IsPlayer(town.userId))
    entry["townName"] = call.world.CardFor(call.town.userId(), town.userId).townName;
  entry["rank"] = rank;
  entry["hasShare"] = true;
  return entry;
}

// Gives null for a user without a place. The pointer leads into `places`, so it is valid only as
// long as that list stays unchanged.
const RankedTown* Find(const std::vector<RankedTown>& places, int userId)
{
  const auto found = std::ranges::find(places, userId, &RankedTown::userId);
  return found == places.end() ? nullptr : &*found;
}

// Counts from the address, so `town` must be an element of `places` itself, such as Find returns,
// and not a copy. The first element has the place 1.
int PlaceOf(const std::vector<RankedTown>& places, const RankedTown& town)
{
  return static_cast<int>(&town - places.data()) + 1;
}

// A part of a ranking for the newspaper, from the last place to the first.
Json FromTheLast(const Call& call, const std::vector<RankedTown>& places, size_t from, size_t to)
{
  Json list = Json::Object();
  // `from` and `to` are places counted from 1, both included. With 10 places, 8 to 20 gives 10, 9,
  // 8. The lower limit of 1 also ends the loop: the counter is unsigned and could never fall below
  // 0.
  for (size_t place = std::min(to, places.size()); place >= std::max<size_t>(from, 1); place--)
    list[std::to_string(place)] = Entry(call, places[place - 1], static_cast<int>(place));
  return list;
}

// The ranking that the hall shows, from the first place on. A caller without a place is added at the end with
// the place 0.
Reply GetCurrentRank(const Call& call)
{
  Rankings rankings(call.world);
  const int list = call.Number(1);
  // Asked before Counted, which is used only for rankings that are counted at present.
  if (!rankings.Counts(list)) throw Refused{noRanking};
  const RankCount& count = rankings.Counted(list);
  Json places = Json::Object();
  for (size_t i = 0; i < count.places.size(); i++)
    places[std::to_string(i + 1)] = Entry(call, count.places[i], static_cast<int>(i) + 1);
  if (!Find(count.places, call.town.userId())) {
    const Vo::FriendInfo card = call.town.Card();
    places["0"] = Entry(call, {card.userId, card.headImgId, card.userLevel, 0, card.townName}, 0);
  }
  // The period is the number of the next issue, because what is counted now gets printed there.
  // The end time goes out as text, the begin as a number.
  const Json info = Json::Object({{"rankId", list},
                                  {"startStatTime", rankings.current().begin},
                                  {"endStatTime", std::to_string(rankings.current().end)},
                                  {"currRefTime", count.countedAt},
                                  {"nextRefTime", rankings.NextCountOf(list)},
                                  {"periods", rankings.next().number}});
  return {{"rankInfo", info}, {"currRankList", Json::Object({{std::to_string(list), places}})}};
}

// The rewards that the caller has reached in the hall. "1" means that it was taken.
Reply ListRewards(const Call& call)
{
  Rankings rankings(call.world);
  const int userId = call.town.userId();
  Json lists = Json::Object();
  for (const int list : call.Numbers(1)) {
    // A ranking that isn't counted is left out, so the caller still gets the others.
    if (!rankings.Counts(list)) continue;
    // Null if the caller has fetched nothing from this ranking yet; all rewards reached are then
    // "0".
    const auto* fetched = rankings.Counted(list).fetched.Get(userId);
    Json rewards = Json::Object();
    for (const int rewardId : rankings.Reached(list, userId)) {
      const std::string key = std::to_string(rewardId);
      rewards[key] = fetched && fetched->contains(key) ? "1" : "0";
    }
    lists[std::to_string(list)] = Json::Object({{"userId", userId},
                                                {"rankId", list},
                                                {"rankPeriods", rankings.next().number},
                                                {"currRankAward", rewards}});
  }
  return lists;
}

Reply FetchReward(const Call& call)
{
  Rankings rankings(call.world);
  const int list = call.Number(1), rewardId = call.Number(2), userId = call.town.userId();
  if (!rankings.Counts(list)) throw Refused{};
  // A reference into the stored count, with an empty entry made for a caller who fetches for the
  // first time. The mark set below has to land there, since ListRewards and the next call read it.
  auto& fetched = rankings.Counted(list).fetched[userId];
  const auto reached = rankings.Reached(list, userId);
  // Refuses a reward that the caller hasn't reached, and one that was already taken.
  if (std::ranges::count(reached, rewardId) == 0 || fetched.contains(rewardId)) throw Refused{};
  fetched[rewardId] = 1;
  call.town.Gain(rankings.HallReward(list, rewardId));
  return {};
}

// A ranking of the present issue. The caller's own place is sent one too low, because the game adds 1 to it.
Reply GetRank(const Call& call)
{
  Rankings rankings(call.world);
  const int list = call.Number(1);
  const auto* printed = rankings.Printed(rankings.current().number, list);
  if (!printed || printed->places.empty()) throw Refused{noRanking};
  const Json places = FromTheLast(call, printed->places, call.Count(2), call.Count(3));
  const RankedTown* own = Find(printed->places, call.town.userId());
  // Without a place of their own, callers get the list alone, with no myRankList.
  if (!own) return {{"rankList", places}};
  // The first place is sent as 0, the fifth as 4.
  return {{"rankList", places}, {"myRankList", Entry(call, *own, PlaceOf(printed->places, *own) - 1)}};
}

// The rankings of past issues in which the caller has a place.
Reply GetHistory(const Call& call)
{
  Rankings rankings(call.world);
  const int userId = call.town.userId(), last = rankings.current().number - 1;
  Json issues = Json::Object();
  // Ends before the present issue and starts at 1 at the earliest. If keptIssues were 5 and the
  // present issue 10, this would go from 6 to 9. Before issue 2 the loop doesn't run at all.
  for (int number = std::max(last - Rankings::keptIssues + 2, 1); number <= last; number++) {
    const Issue issue = Issue::Numbered(call.data(), number, 0);  // only its time is needed
    Json names = Json::Object(), rankingsOfIssue = Json::Object();
    for (const int list : rankings.PrintedLists(number)) {
      const auto* printed = rankings.Printed(number, list);
      // If an update has removed the ranking, the game has no name for it.
      const bool isKnown = call.data().Find(&Vd_rank_listConfig::listId, list) != nullptr;
      if (!isKnown || !printed || !Find(printed->places, userId)) continue;
      // The keys count up from "0" without gaps, since skipped rankings add nothing. The value
      // joins ranking and issue, as in "301_7", the same form that GetPastRank sends as
      // rankIdJournalPeriods.
      names[std::to_string(names.size())] = std::to_string(list) + "_" + std::to_string(number);
      Json& places = rankingsOfIssue[std::to_string(list)] = Json::Object();
      // Only user ids are sent for each place; GetPastRank gives the full entries. The counter is
      // unsigned, so it runs one above the index and stops at 0.
      for (size_t place = printed->places.size(); place > 0; place--)
        places[std::to_string(place)] = Json::Object({{"0", printed->places[place - 1].userId}});
    }
    // An issue in which the caller has no place is left out altogether.
    if (names.size() == 0) continue;
    issues[std::to_string(number)] = Json::Object({{"userId", userId},
                                                   {"journalPeriods", number},
                                                   {"journalStartTime", issue.begin},
                                                   {"journalEndTime", issue.end},
                                                   {"historyInfoLKey", names},
                                                   {"selfRanking", rankingsOfIssue}});
  }
  return {{"historyRankList", issues}};
}

Reply GetPastRank(const Call& call)
{
  Rankings rankings(call.world);
  const int list = call.Number(1), number = call.Number(2);
  const auto* printed = rankings.Printed(number, list);
  // Only a ranking that wasn't printed is refused. One that was printed without places gives an
  // empty historyInfo, whereas GetRank refuses it.
  if (!printed) throw Refused{noRanking};
  const Issue issue = Issue::Numbered(call.data(), number, 0);
  return {{"historyRankInfo",
           Json::Object({{"rankIdJournalPeriods", std::to_string(list) + "_" + std::to_string(number)},
                         {"journalStartTime", issue.begin},
                         {"journalEndTime", issue.end},
                         {"historyInfo", FromTheLast(call, printed->places, 1, printed->places.size())}})}};
}

REGISTER Answers{
    {"journal.getCurrentRank", GetCurrentRank},   {"journal.allDemandCurrentRankAward", ListRewards},
    {"journal.getCurrentRankAward", FetchReward}, {"journal.getRank", GetRank},
    {"journal.getHistory", GetHistory},           {"journal.historyInfo", GetPastRank}};

// Set anew at each arrival, so a town doesn't keep an issue that has ended. Before the first issue
// it becomes null.
REGISTER OnArrival([](World& world, Town& town) { town.state.journalInfo = JournalOf(world); });
REGISTER OnDeed([](World& world, Town& town, const Deed& done) { Rankings(world).Count(town, done); });

}  // namespace

// Stands outside the unnamed namespace because JournalInfo.h declares it for other code. The
// issue's number fills the first two fields of the record.
std::shared_ptr<Vo::JournalInfo> JournalOf(World& world)
{
  const Issue issue = Rankings(world).current();
  if (issue.number == 0) return nullptr;
  return std::make_shared<Vo::JournalInfo>(
      Vo::JournalInfo{issue.number, issue.number, issue.composeId, issue.begin, issue.end});
}
