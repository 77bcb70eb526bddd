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
  Vo::IntMap likes, thanks, letters, written, followed;
  REFLECTED_RECORD
};
REFLECT_RECORD(Intentions, likes, thanks, letters, written, followed)

Intentions& IntentionsOf(World& world, int neighbour)
{
  return world.Shared<Intentions>(std::to_string(neighbour));
}

// A time between 10 minutes and an hour from now.
int Soon(const World& world, int neighbour, int player)
{
  constexpr int minute = 60;
  return world.now() + minute * (10 + 7 * (neighbour + player) % 45);
}

void Plan(World& world, int neighbour, int player, Vo::IntMap Intentions::*list)
{
  if (Store::IsPlayer(neighbour) || !Store::IsPlayer(player)) return;
  int& moment = (IntentionsOf(world, neighbour).*list)[std::to_string(player)];
  if (moment == 0) moment = Soon(world, neighbour, player);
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
  for (const auto& [player, moment] : Due(intentions.thanks, neighbour.until)) {
    const std::string name = neighbour.sheet().name(world.LanguageOf(player));
    Letters::Send(world, player, {.title = "letter_thanks_title", .text = "letter_thanks", .words = {name}});
  }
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
  Plan(world, neighbour, player, &Intentions::thanks);
}

void Neighbourliness::WriteTo(World& world, int neighbour, int player)
{
  if (Store::IsPlayer(neighbour) || !Friends(world, player).IsFriend(neighbour)) return;
  int& last = IntentionsOf(world, neighbour).written[player];
  if (world.now() < last + 2 * day) return;
  last = world.now();
  Plan(world, neighbour, player, &Intentions::letters);
}
