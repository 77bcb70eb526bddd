/*
 * Runs the rankings as a chain of issues. While one issue is current, deeds are counted under the
 * number of the next one, and when its time comes, these counts become its printed places and
 * rewards. The constructor does what is due first: it prints the missed issues in order, then
 * recalculates the places of those lists whose counting time has passed. `Count` only adds to
 * scores, so a deed affects the places at the next calculation. `NoteBest` follows each
 * calculation, because the hall's rewards depend on the best place held so far.
 */
#include "server/rank/Rankings.h"

#include <algorithm>
#include <cmath>

#include "config/data/missions.h"
#include "config/data/npcs.h"
#include "platform/base/Hash.h"
#include "server/items/Amounts.h"
#include "server/net/Answers.h"
#include "server/net/Refused.h"

REFLECT_RECORD(RankedTown, userId, iconId, userLv, score, townName)
REFLECT_RECORD(RankCount, scores, places, best, fetched, countedAt)
REFLECT_RECORD(PrintedRank, places)

namespace {

// The last issue that was made. Its row is stored, because an update may change the number of rows.
struct RankTime {
  int printed = -1, composeId = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(RankTime, printed, composeId)

const Vd_rank_listConfig& Row(const GameData& data, int list)
{
  const auto* row = data.Find(&Vd_rank_listConfig::listId, list);
  // `LastCountOf` divides by the interval, so a row without a positive one is refused here.
  if (!row || row->intervalValue <= 0) throw Refused{};
  return *row;
}

template <class F>
void ForEachTier(const GameData& data, int list, F visit)
{
  for (const auto& tier : data.Rows<Vd_rank_rewardConfig>()) {
    // The visitors read the first or last element of the intervals unchecked, which is why tiers
    // without them are left out.
    if (tier.rewardType == Row(data, list).rewardType && !tier.rankingIntervals.empty()) visit(tier);
  }
}

}  // namespace

Rankings::Rankings(World& world) : world_(world)
{
  const int number = Issue::NumberAt(world.data, world.now());
  RankTime& last = world.Shared<RankTime>();
  if (last.printed < 0) last.printed = std::max(number - 1, 0);  // in a new world
  if (last.composeId == 0) last.composeId = RowOf(last.printed);
  issue_ = Issue::Numbered(world.data, last.printed, last.composeId);
  // Goes issue by issue, even after a long pause: from issue 4 with 7 due, it prints 5, 6 and 7,
  // each from the time of the one before.
  while (issue_.number < number) {
    const Issue before = std::exchange(issue_, issue_.Next(world.data));
    Print(issue_, before);
  }
  last = {issue_.number, issue_.composeId};
  next_ = issue_.Next(world.data);
  for (const int list : next_.lists) {
    RankCount& count = Counted(list);
    if (count.countedAt >= LastCountOf(list)) continue;
    count.countedAt = LastCountOf(list);
    // The current issue is passed, not the next: its time span drives the neighbours' scores and
    // its number fixes their order. `Print` later passes the same issue as `before`, so the final
    // places continue these.
    count.places = PlacesAt(count.countedAt, issue_, list, count);
    NoteBest(count);
  }
}

// Finds the row of an issue that was made before rows were stored: the first one whose rankings were all
// printed.
int Rankings::RowOf(int issue) const
{
  const auto rows = world_.data.Rows<Vd_rank_composeConfig>();
  if (rows.empty()) return 0;
  const std::vector<int> printed = PrintedLists(issue);
  for (const auto& row : rows) {
    const auto lists = Issue::Numbered(world_.data, issue, row.composeId).lists;
    const bool isOwn =
        std::ranges::all_of(lists, [&](int list) { return std::ranges::count(printed, list); });
    if (isOwn && !lists.empty()) return row.composeId;
  }
  return rows[static_cast<size_t>(issue) % rows.size()].composeId;
}

std::vector<int> Rankings::PrintedLists(int issue) const
{
  std::vector<int> lists;
  // The underscore in the prefix keeps issue 1 apart from issue 10: "1_" fits "1_4", which gives
  // list 4, but not "10_4".
  const std::string begin = Key(issue, "");
  for (const std::string& key : world_.SharedKeys<PrintedRank>(begin))
    lists.push_back(std::stoi(key.substr(begin.size())));
  return lists;
}

bool Rankings::Counts(int list) const
{
  return std::ranges::count(next_.lists, list) > 0;
}

void Rankings::Count(const Town& town, const Deed& deed)
{
  for (const int list : next_.lists) {
    const auto& row = Row(world_.data, list);
    // The scores of neighbours are calculated from the time, see `NeighbourScores`. Only likes that players
    // give them are counted here.
    const bool isCounted = !town.isNeighbour() || deed.type == MissionConditionType::GainCertainLikeCount;
    if (row.statisticValue != static_cast<int>(deed.type) || !isCounted) continue;
    if (town.state.profile->level >= row.unlockLevel) Counted(list).scores[town.userId()] += deed.count;
  }
}

int Rankings::LastCountOf(int list) const
{
  const auto& row = Row(world_.data, list);
  // Rounds down to a grid that starts at `updateTime`: with `updateTime` 100, interval 300 and now
  // 1050, 950 % 300 is 50, so the last count was due at 1000. If the issue began at 1020, the
  // result is 1020 instead.
  const int last = world_.now() - (world_.now() - row.updateTime) % row.intervalValue;
  return std::max(last, issue_.begin);
}

int Rankings::NextCountOf(int list) const
{
  return std::min(LastCountOf(list) + Row(world_.data, list).intervalValue, issue_.end);
}

// Makes the rankings of this issue from what was counted during the issue before it, and sends the rewards.
void Rankings::Print(const Issue& issue, const Issue& before)
{
  std::map<int, RankLetter> letters;  // by player
  for (const int list : issue.lists) {
    RankCount count = world_.Shared<RankCount>(Key(issue.number, list));
    count.places = PlacesAt(issue.begin, before, list, count);
    // Must come before the payments: the final places can still improve a player's best, and
    // `PayWhatIsLeft` goes by it.
    NoteBest(count);
    PayForPlaces(list, count, letters);
    PayWhatIsLeft(list, count, letters);
    world_.Shared<PrintedRank>(Key(issue.number, list)).places = count.places;
    world_.RemoveShared<RankCount>(Key(issue.number, list));
  }
  for (const auto& [userId, letter] : letters) letter.Send(world_, userId);
  const int old = issue.number - keptIssues;
  for (const int list : PrintedLists(old)) world_.RemoveShared<PrintedRank>(Key(old, list));
}

void Rankings::NoteBest(RankCount& count)
{
  for (size_t i = 0; i < count.places.size(); i++) {
    const int userId = count.places[i].userId, place = static_cast<int>(i) + 1;
    if (!Store::IsPlayer(userId)) continue;
    int& best = count.best[userId];
    // 0 is a fresh entry, not a place, and `min` alone would keep it for good. A best of 5
    // followed by places 3 and 8 ends as 3.
    best = best == 0 ? place : std::min(best, place);
  }
}

void Rankings::PayForPlaces(int list, const RankCount& count, std::map<int, RankLetter>& letters) const
{
  for (size_t i = 0; i < count.places.size(); i++) {
    const int userId = count.places[i].userId, place = static_cast<int>(i) + 1;
    if (!Store::IsPlayer(userId)) continue;
    const Vd_rank_rewardConfig* earned = nullptr;
    ForEachTier(world_.data, list, [&](const Vd_rank_rewardConfig& tier) {
      const auto& places = tier.rankingIntervals;
      if (!earned && place >= places.front() && place <= places.back()) earned = &tier;
    });
    // This creates the letter even when no tier was earned, so the player still learns the place.
    // Over several lists, the letter names the best place and its ranking; on a tie the earlier
    // list stays.
    RankLetter& letter = letters[userId];
    if (letter.place == 0 || place < letter.place) {
      letter.place = place;
      letter.ranking = Row(world_.data, list).listNameId;
    }
    if (earned) letter.Add(Amounts::Of(*earned, "rewardItemId_", "rewardItemCount_"));
  }
}

// Sends the rewards that players reached in the hall but didn't take.
void Rankings::PayWhatIsLeft(int list, const RankCount& count, std::map<int, RankLetter>& letters) const
{
  // Goes by best places, not final ones, so a player who has dropped out of the ranking still gets
  // what was reached.
  for (const auto& [userId, best] : count.best) {
    const auto* fetched = count.fetched.Get(userId);
    const int player = std::stoi(userId);
    for (const int rewardId : Reached(list, player, count)) {
      if (!fetched || !fetched->contains(rewardId)) letters[player].Add(HallReward(list, rewardId));
    }
  }
}

std::vector<int> Rankings::Reached(int list, int userId)
{
  return Reached(list, userId, Counted(list));
}

std::vector<int> Rankings::Reached(int list, int userId, const RankCount& count) const
{
  std::vector<int> reached;
  const int* best = count.best.Get(userId);
  ForEachTier(world_.data, list, [&](const Vd_rank_rewardConfig& tier) {
    // A better place reaches the lower tiers too: a best of 2 reaches a tier for places 4 to 10,
    // though `PayForPlaces` wouldn't pay that tier for place 2.
    const bool isReached = best && *best <= tier.rankingIntervals.back();
    if (isReached && !HallReward(list, tier.rankRewardId).empty()) reached.push_back(tier.rankRewardId);
  });
  return reached;
}

Vo::IntMap Rankings::HallReward(int list, int rewardId) const
{
  Vo::IntMap reward;
  ForEachTier(world_.data, list, [&](const Vd_rank_rewardConfig& tier) {
    const auto* row = world_.data.Find(&Vd_rank_currentConfig::currentRanking, tier.rankingIntervals.back());
    if (tier.rankRewardId == rewardId && row) Amounts::Add(reward, row->rewardItemId, row->rewardItemCount);
  });
  return reward;
}

// Players with the score 0 have no place.
std::vector<RankedTown> Rankings::PlacesAt(int moment, const Issue& issue, int list, const RankCount& count)
{
  Vo::IntMap scores = NeighbourScores(moment, issue, list);
  for (const auto& [userId, score] : count.scores) scores[userId] += score;
  std::vector<std::pair<int, int>> order;  // negative score and player, so that the highest score comes first
  for (const auto& [userId, score] : scores) {
    if (score > 0) order.emplace_back(-score, std::stoi(userId));
  }
  // Equal scores are ordered by the lower number: with 80 for player 9 and 50 for players 7 and 3,
  // the order is 9, 3, 7.
  std::ranges::sort(order);
  const size_t places = static_cast<size_t>(std::max(Row(world_.data, list).ranking, 0));
  if (order.size() > places) order.resize(places);
  std::vector<RankedTown> towns;
  for (const auto& [score, userId] : order) towns.push_back(Card(userId, -score));
  return towns;
}

// The table has the scores that neighbours reach by the end of an issue, the best first. Which neighbour
// reaches which score is different in each issue and ranking. Their scores grow fast at the beginning.
// Otherwise a player could be first only because of an early start.
Vo::IntMap Rankings::NeighbourScores(int moment, const Issue& issue, int list) const
{
  Vo::IntMap scores;
  const auto* row = world_.data.Find(&Vd_game_npc_rankConfig::typeId, list);
  if (!row) return scores;
  std::vector<std::pair<std::string, int>> order;
  for (const int userId : world_.Neighbours()) {
    if (world_.SheetOf(userId).level() < Row(world_.data, list).unlockLevel) continue;
    // The hash shuffles the neighbours in the same way on each call for this issue and list, so a
    // neighbour keeps its row of the table while the time passes.
    order.emplace_back(Hash::Md5(Key(issue.number, list) + "_" + std::to_string(userId)), userId);
  }
  std::ranges::sort(order);
  const double share = static_cast<double>(moment - issue.begin) / (issue.end - issue.begin);
  for (size_t i = 0; i < std::min(order.size(), row->scores.size()); i++) {
    // After a quarter of the issue, the root of 0.25 gives half of the final score: 900 in the
    // table counts as 450.
    const double score = row->scores[i] * std::sqrt(std::clamp(share, 0.0, 1.0));
    scores[order[i].second] = static_cast<int>(score);
  }
  return scores;
}

RankedTown Rankings::Card(int userId, int score) const
{
  const Vo::FriendInfo card = world_.Card(userId);
  return {userId, card.headImgId, card.userLevel, score, card.townName};
}
