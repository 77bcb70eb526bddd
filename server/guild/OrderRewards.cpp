/*
 * Fills, hands out and settles the offers that are kept in each member's two ranking lists, one
 * keyed by stage and one by place. Offer makes the keys with empty lists, and OfferOthers fills
 * them or draws them anew. Take checks the choices and clears both lists. SendRest goes through
 * Take too, then adds the rewards for the member's own points and sends everything as a letter.
 */
#include "server/guild/OrderRewards.h"

#include <algorithm>
#include <set>

#include "config/data/orders.h"
#include "server/core/Chance.h"
#include "server/items/Amounts.h"
#include "server/social/Letters.h"

namespace {

// Draws things for a member to choose from: those of the highest level that the member has reached. What was
// offered before is only offered again when there is too little else. The keys count from 0.
Vo::IntMap Draw(const World& world, int level, const std::vector<int>& groups, const Vo::IntMap& before)
{
  constexpr size_t choices = 3;
  const auto rows = world.data.Rows<Vd_coc_order_bonusConfig>();
  // For rows of levels 1, 10 and 20, a member of level 15 gets 10. Only rows of exactly that level
  // are used, not those below it.
  int highest = 0;
  for (const auto& row : rows) {
    if (row.level <= level) highest = std::max(highest, row.level);
  }
  std::vector<const Vd_coc_order_bonusConfig*> known, fresh;
  for (const auto& row : rows) {
    if (row.level != highest || std::ranges::count(groups, row.bonusGroup) == 0) continue;
    known.push_back(&row);
    const bool isOld =
        std::ranges::any_of(before, [&](const auto& entry) { return entry.second == row.indexId; });
    if (!isOld) fresh.push_back(&row);
  }
  // With fewer than three fresh things the draw uses all known ones, not just the missing number:
  // of five known and two fresh, any of the five may come.
  auto& from = fresh.size() < choices ? known : fresh;
  Vo::IntMap offers;
  while (!from.empty() && offers.size() < choices) {
    // A weight of zero or less counts as 1, so each row can be drawn.
    const auto* drawn = Chance::Draw(from, [](const auto* row) { return std::max(row->weight, 1); });
    offers[offers.size()] = drawn->indexId;
    // Without this the same thing could be offered twice. It also ends the loop when fewer than
    // three things exist.
    std::erase(from, drawn);
  }
  return offers;
}

// Members with the same points have the same place: 1, 1, 2.
int PlaceOf(const Guild& guild, const Vo::CocMember& member)
{
  // The set keeps equal scores once. With 50, 50 and 30 points, the member with 30 finds only {50}
  // and gets place 2.
  std::set<int> better;
  for (const auto& [key, other] : guild.members) {
    if (other->points > member.points) better.insert(other->points);
  }
  return static_cast<int>(better.size()) + 1;
}

// The rewards of the guild are for members who have reached the first reward for their own points.
bool HasHelped(const World& world, const Vo::CocMember& member)
{
  const auto stages = world.data.Rows<Vd_coc_order_bonus_personalConfig>();
  // Takes the first row as the lowest stage. Zero points never count, even when the table is
  // empty.
  return member.points > 0 && (stages.empty() || member.points >= stages.front().scoreTotal);
}

// Draws new things for all lists. Their keys are values of `column`.
template <class Row>
void DrawAll(const World& world, int level, Vo::IntMapMap& lists, int32_t Row::*column)
{
  // The old offers go into Draw as those to avoid, and are replaced only after it returns. A key
  // without a row in the table keeps its offers.
  for (auto& [key, offers] : lists) {
    if (const Row* row = world.data.Find(column, std::stoi(key)))
      offers = Draw(world, level, row->bonusGroups, offers);
  }
}

// Adds the things that were chosen from these lists. Lists without any offer are left out. Returns false when
// a choice wasn't offered.
bool Choose(const World& world, const Vo::IntMapMap& lists, const std::vector<int>& choices,
            Vo::IntMap& things)
{
  // The choices are matched to the lists by position, and an empty list uses up none. On failure
  // `things` may already hold part of the rewards, so the caller must drop it.
  auto choice = choices.begin();
  for (const auto& [key, offers] : lists) {
    if (offers.empty()) continue;
    const bool isOffered = choice != choices.end() && std::ranges::any_of(offers, [&](const auto& offer) {
                             return offer.second == *choice;
                           });
    const auto* row = isOffered ? world.data.Find(&Vd_coc_order_bonusConfig::indexId, *choice++) : nullptr;
    if (!row) return false;
    Amounts::Add(things, row->bonus, row->count);
  }
  // Choices left over make the whole answer wrong.
  return choice == choices.end();
}

// Skips empty lists just as Choose does, so that the choices stay in step with the lists.
std::vector<int> FirstOf(const Vo::IntMapMap& lists)
{
  std::vector<int> first;
  for (const auto& [key, offers] : lists) {
    if (!offers.empty()) first.push_back(offers.begin()->second);
  }
  return first;
}

}  // namespace

void OrderRewards::Offer(World& world, Guild& guild)
{
  for (const auto& [key, member] : guild.members) {
    // Cleared for everyone before the check, so nobody keeps offers from an earlier round.
    member->cocPointsRankingList.clear();
    member->userPointsRankingList.clear();
    if (!Store::IsPlayer(member->userId) || !HasHelped(world, *member)) continue;
    for (const auto& stage : world.data.Rows<Vd_coc_order_bonus_baseConfig>()) {
      // Only the key matters here. OfferOthers fills the list below, and it draws only for keys
      // that exist.
      if (stage.scoreTotal <= guild.coc.points) member->cocPointsRankingList[stage.indexId] = {};
    }
    const int place = PlaceOf(guild, *member);
    if (world.data.Find(&Vd_coc_order_bonus_extraConfig::rank, place))
      member->userPointsRankingList[place] = {};
    OfferOthers(world, *member);
  }
}

// Counts the lists, not the things in them: a stage for which nothing could be drawn still counts
// until Take clears it.
bool OrderRewards::HasOffers(const Vo::CocMember& member)
{
  return !member.cocPointsRankingList.empty() || !member.userPointsRankingList.empty();
}

void OrderRewards::OfferOthers(World& world, Vo::CocMember& member)
{
  const int level = world.Card(member.userId).userLevel;
  DrawAll(world, level, member.cocPointsRankingList, &Vd_coc_order_bonus_baseConfig::indexId);
  DrawAll(world, level, member.userPointsRankingList, &Vd_coc_order_bonus_extraConfig::rank);
}

std::optional<Vo::IntMap> OrderRewards::Take(const World& world, Vo::CocMember& member,
                                             const std::vector<int>& forStages,
                                             const std::vector<int>& forPlace)
{
  // Gathered apart from the member, whose lists are cleared only after both checks have passed.
  Vo::IntMap things;
  if (!Choose(world, member.cocPointsRankingList, forStages, things)) return {};
  if (!Choose(world, member.userPointsRankingList, forPlace, things)) return {};
  member.cocPointsRankingList.clear();
  member.userPointsRankingList.clear();
  return things;
}

// June chooses the first thing from each list.
void OrderRewards::SendRest(World& world, const Guild& guild, Vo::CocMember& member)
{
  if (!Store::IsPlayer(member.userId)) return;
  // The first offers are valid choices by themselves, so Take refuses only if the table no longer
  // has one of them. Then the letter has just the rewards below.
  auto things =
      Take(world, member, FirstOf(member.cocPointsRankingList), FirstOf(member.userPointsRankingList))
          .value_or(Vo::IntMap());
  const auto stages = world.data.Rows<Vd_coc_order_bonus_personalConfig>();
  for (size_t place = 0; place < stages.size(); place++) {
    // The key is the row's position in the table, counted from 0, not an id.
    const std::string key = std::to_string(place);
    if (member.points < stages[place].scoreTotal || member.pointsAchievementList.contains(key)) continue;
    Amounts::Add(things, stages[place].bonus, stages[place].count);
    // Marks the stage as taken, so a second call doesn't add it again.
    member.pointsAchievementList[key] = 0;
  }
  if (things.empty()) return;
  GuildPerson& person = Guilds(world).Person(member.userId);
  // The marks include stages taken earlier in the round, so they can replace the old map whole.
  // The round must be stored with them, because MilestonesOf returns nothing for another one.
  person.milestones = member.pointsAchievementList;
  person.milestoneRound = guild.coc.cycleId;
  Letters::Send(world, member.userId,
                {.title = "letter_guild_title", .text = "letter_guild_order", .things = things});
}
