#include "server/social/Neighbourliness.h"

#include "platform/base/Text.h"
#include "server/core/Durations.h"
#include "server/social/Friends.h"
#include "server/social/Letters.h"
#include "server/social/Neighbours.h"
#include "server/social/TextsInTurn.h"

namespace {

// What a neighbour is going to do for which player, with the times. Also which players it has followed or
// written to.
struct Intentions {
  Vo::IntMap likes, thanks, water, letters, written, followed;
  REFLECTED_RECORD
};
REFLECT_RECORD(Intentions, likes, thanks, water, letters, written, followed)

Intentions& IntentionsOf(World& world, int neighbour)
{
  return world.Shared<Intentions>(std::to_string(neighbour));
}

// A time between 10 minutes and an hour from now.
int Soon(const World& world, int neighbour, int player)
{
  return world.now() + minute * (10 + 7 * (neighbour + player) % 45);
}

// It happens after `within` seconds at the latest.
void Plan(World& world, int neighbour, int player, Vo::IntMap Intentions::*list, int within = hour)
{
  if (Store::IsPlayer(neighbour) || !Store::IsPlayer(player)) return;
  int& moment = (IntentionsOf(world, neighbour).*list)[std::to_string(player)];
  const int soon = std::min(Soon(world, neighbour, player), world.now() + within);
  if (moment == 0 || soon < moment) moment = soon;
}

// Returns the players whose time has come, and removes them from the list.
std::vector<std::pair<int, int>> Due(Vo::IntMap& list, int until)
{
  std::vector<std::pair<int, int>> due;
  for (const auto& [player, moment] : list) {
    if (moment <= until) due.emplace_back(Text::ToNumber<int>(player).value_or(0), moment);
  }
  for (const auto& [player, moment] : due) list.erase(player);
  return due;
}

void WriteTo(Neighbour& neighbour, int player)
{
  const std::string text = TextsInTurn::Next(neighbour.world, player, "letter_neighbour");
  Letters::Send(neighbour.world, player,
                {.title = text + "_title", .text = text, .sender = neighbour.userId});
}

// Waters all trees for which the player has asked for water. Comes again the next day, as a neighbour can't
// water more than a few trees a day.
void WaterTrees(Neighbour& neighbour, Intentions& intentions, int player, int moment)
{
  constexpr int layer = 3;
  const Town* town = neighbour.world.Look(player);
  if (!town) return;
  for (const auto& [cell, ground] : town->state.groundList) {
    const auto* tree = town->state.treeList.Get(ground->layer3);
    if (!tree || !(*tree)->canRevive) continue;
    neighbour.Do(moment, "tree.helpRevive", {player, cell, layer});
    intentions.water[player] = moment + day;
  }
}

// A neighbour follows each player who has reached its level, but only once.
void FollowPlayers(Neighbour& neighbour, Intentions& intentions)
{
  const TownSheet& sheet = neighbour.sheet();
  if (!sheet.relation().empty()) return;
  for (const int player : neighbour.world.store.Players()) {
    const std::string key = std::to_string(player);
    if (intentions.followed.Get(key) || neighbour.world.Card(player).userLevel < sheet.level()) continue;
    intentions.followed[key] = neighbour.until;
    Friends(neighbour.world, neighbour.userId).Follow(player);
  }
}

void Live(Neighbour& neighbour)
{
  World& world = neighbour.world;
  Intentions& intentions = IntentionsOf(world, neighbour.userId);
  for (const auto& [player, moment] : Due(intentions.likes, neighbour.until)) {
    neighbour.Do(moment, "visit.init", {player, 0});
    neighbour.Do(moment, "upvote.click", {player});
  }
  for (const auto& [player, moment] : Due(intentions.thanks, neighbour.until))
    Letters::SendThanks(world, player, neighbour.userId);
  for (const auto& [player, moment] : Due(intentions.water, neighbour.until))
    WaterTrees(neighbour, intentions, player, moment);
  for (const auto& [player, moment] : Due(intentions.letters, neighbour.until)) WriteTo(neighbour, player);
  FollowPlayers(neighbour, intentions);
}

REGISTER NeighbourLife{"friendship", Live};

}  // namespace

void Neighbourliness::LikeBack(World& world, int neighbour, int player)
{
  Plan(world, neighbour, player, &Intentions::likes);
}

void Neighbourliness::ThankFor(World& world, int neighbour, int player)
{
  Plan(world, neighbour, player, &Intentions::thanks, 3 * minute);  // the game has just promised a letter
}

// The robot Tick is everybody's friend.
void Neighbourliness::BringWater(World& world, int player)
{
  const Friends friends(world, player);
  std::vector<int> helpers = world.Neighbours();
  std::erase_if(helpers, [&](int neighbour) {
    return !friends.IsFriend(neighbour) && world.SheetOf(neighbour).relation() != "robot";
  });
  if (helpers.empty()) return;
  Plan(world, helpers[static_cast<size_t>(world.now() / hour) % helpers.size()], player, &Intentions::water);
}

void Neighbourliness::WriteTo(World& world, int neighbour, int player)
{
  if (Store::IsPlayer(neighbour) || !Friends(world, player).IsFriend(neighbour)) return;
  int& last = IntentionsOf(world, neighbour).written[player];
  if (world.now() < last + 2 * day) return;
  last = world.now();
  Plan(world, neighbour, player, &Intentions::letters);
}
