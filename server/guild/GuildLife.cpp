// What neighbours do in guilds: they answer requests and invitations, invite players, and join guilds that
// have a player in them.

#include <algorithm>

#include "config/data/player.h"
#include "server/core/Durations.h"
#include "server/guild/Guilds.h"
#include "server/social/Neighbours.h"

namespace {

constexpr int mostGuests = 3;  // neighbours without a guild who join a player's guild

// The answer comes 3 to 7 minutes after the question.
int AnswerTime(int asked, int who)
{
  return asked + (3 + (asked + who) % 5) * minute;
}

// Whether the neighbour answers now. If so, removes the time, so that there is only one answer.
bool IsDue(const Neighbour& neighbour, Vo::IntMap& times, const std::string& key, int who)
{
  const int* since = times.Get(key);
  if (!since || AnswerTime(*since, who) > neighbour.until) return false;
  times.erase(key);
  return true;
}

void AnswerRequests(Neighbour& neighbour, Guild& guild)
{
  for (const auto& [key, request] : guild.requests) {
    if (IsDue(neighbour, guild.requestTimes, key, request->userId))
      neighbour.Do(neighbour.until, "coc.confirm", {request->userId});
  }
}

// If only invited players can join the guild, its head invites each player whose level is high enough, once.
void InvitePlayers(Neighbour& neighbour, Guilds& guilds, Guild& guild)
{
  if (guild.coc.joinType != InvitedOnly) return;
  for (const int player : neighbour.world.store.Players()) {
    const std::string key = std::to_string(player);
    if (guild.invited.contains(key) || guilds.Of(player)) continue;
    if (neighbour.world.Card(player).userLevel < guild.coc.joinLevelRequire) continue;
    guild.invited[key] = neighbour.until;
    neighbour.Do(neighbour.until, "coc.invite", {player});
  }
}

void AcceptInvitation(Neighbour& neighbour, GuildPerson& person)
{
  for (const auto& [key, invitation] : person.invitations) {
    if (IsDue(neighbour, person.invitationTimes, key, neighbour.userId))
      return neighbour.Do(neighbour.until, "coc.confirmInvite", {invitation->cocId});
  }
}

// Whether this neighbour can join a player's guild. The neighbour must have no guild from the beginning and
// level 7 or higher. The robot Tick never joins.
bool IsFree(const TownSheet& sheet)
{
  constexpr int oldEnough = 7;
  return sheet.guild().empty() && sheet.level() >= oldEnough && sheet.relation() != "robot";
}

bool WantsGuest(const World& world, const Guild& guild)
{
  int guests = 0;
  bool hasPlayer = false;
  for (const auto& [key, member] : guild.members) {
    hasPlayer |= Store::IsPlayer(member->userId);
    guests += !Store::IsPlayer(member->userId) && IsFree(world.SheetOf(member->userId));
  }
  return hasPlayer && guests < mostGuests && guild.coc.joinType != InvitedOnly;
}

// Each day one neighbour joins a guild that has a player in it. The first one comes after an hour.
void VisitGuild(Neighbour& neighbour, Guilds& guilds)
{
  for (Guild* const guild : guilds.All()) {
    if (!WantsGuest(neighbour.world, *guild)) continue;
    if (guild->nextGuestTime == 0) guild->nextGuestTime = neighbour.until + hour;
    if (guild->nextGuestTime > neighbour.until) continue;
    guild->nextGuestTime = neighbour.until + day;
    return neighbour.Do(neighbour.until, "coc.request", {guild->coc.cocId});
  }
}

void Live(Neighbour& neighbour)
{
  Guilds guilds(neighbour.world);
  Guild* const guild = guilds.Of(neighbour.userId);
  if (!guild) {
    AcceptInvitation(neighbour, guilds.Person(neighbour.userId));
    if (neighbour.acts.empty() && IsFree(neighbour.sheet())) VisitGuild(neighbour, guilds);
  } else if (guild->coc.chairmanUserId == neighbour.userId) {
    AnswerRequests(neighbour, *guild);
    InvitePlayers(neighbour, guilds, *guild);
  }
}

REGISTER NeighbourLife{"guild", Live};

}  // namespace
