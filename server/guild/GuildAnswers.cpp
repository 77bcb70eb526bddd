// Guilds and their members: "coc.…", except the big order.

#include <algorithm>
#include <functional>

#include "config/data/orders.h"
#include "config/data/player.h"
#include "net/records/profile.h"
#include "platform/base/Text.h"
#include "platform/base/Uri.h"
#include "server/core/Durations.h"
#include "server/guild/GuildStatus.h"
#include "server/guild/Guilds.h"
#include "server/net/Answers.h"
#include "server/social/Letters.h"

namespace {

using namespace GuildStatus;

// `mostRequests` is for one player in all guilds together, the other two are for one guild.
constexpr int mostRequests = 5, mostWaiting = 20, mostDeputies = 3;

// The head and the deputies lead a guild: they change its settings and answer requests.
bool IsLeader(GuildRight right)
{
  return right == GuildRight::Head || right == GuildRight::Deputy;
}

// Refuses the call when the player's level is too low for guilds.
void CheckIsOpen(const Call& call)
{
  constexpr int guilds = 17000021;
  const auto* unlock = call.data().Find(&Vd_game_system_unlockConfig::sysId, guilds);
  // Without a row for guilds in the table, they are open at every level.
  if (unlock && call.town.state.profile->level < unlock->level) throw Refused{};
}

// `Exit` and `Dissolve` set the time, and 0 means that there is no time to wait for. The wait is
// over when exactly one day has passed.
bool HasLeftLately(const Call& call, int userId)
{
  const int left = Guilds(call.world).Person(userId).lastQuitTime;
  return left > 0 && call.world.now() - left < day;
}

Reply Check(const Call&)
{
  return {};
}

// Every member gets the list of requests, not just the leaders who can answer them.
Reply GetMembers(const Call& call)
{
  Guilds guilds(call.world);
  Guild* const guild = guilds.Of(call.town.userId());
  if (!guild) return {{"status", InNone}};
  guilds.Refresh(*guild, call.town.userId());
  return {{"status", Done},
          {"memberList", guild->members},
          {"requestedList", guild->requests},
          {"cocInfo", guilds.CardFor(call.town.userId(), *guild)}};
}

Reply GetRecommended(const Call& call)
{
  constexpr int longestPage = 50;
  // A negative number must become 0 before it is stored as `size_t`, where it would be huge.
  const size_t from = std::max(call.Number(1), 0);
  const size_t rows = std::clamp(call.Number(2), 0, longestPage);
  const int userId = call.town.userId();
  Guilds guilds(call.world);
  Vo::MapOf<Vo::Coc> page, asked;
  size_t place = 0;
  // Pages count places in the list of all guilds: from 10 with 5 rows gives places 10 to 14. The
  // loop goes on when the page is full, because `asked` must also have the guilds outside the
  // page.
  for (Guild* const guild : guilds.All()) {
    const std::string key = std::to_string(guild->coc.cocId);
    const auto coc = std::make_shared<Vo::Coc>(guilds.CardFor(userId, *guild));
    if (guild->requests.contains(userId)) asked[key] = coc;
    if (place >= from && place < from + rows) page[key] = coc;
    place++;
  }
  return {
      {"status", guilds.Of(userId) ? InGuild : Done}, {"recommendedList", page}, {"requestedCocList", asked}};
}

// Returns the status for the game. The order of the tests decides which reason the player is told
// when there are several. Nothing is changed before the last test that applies has passed.
int Ask(const Call& call, int cocId)
{
  const int userId = call.town.userId();
  const std::string key = std::to_string(userId);
  Guilds guilds(call.world);
  Guild* const guild = guilds.Find(cocId);
  if (guilds.Of(userId)) return InGuild;
  if (!guild) return NoSuchGuild;
  if (HasLeftLately(call, userId)) return TooSoon;
  if (call.town.state.profile->level < guild->coc.joinLevelRequire) return LevelTooLow;
  if (guilds.isFull(*guild)) return Full;
  // An open guild takes the player at once, so the limits for waiting requests below don't matter
  // here. `Joined` tells the game that this was more than a request, which gets `Done`.
  if (guild->coc.joinType == OpenToAll) {
    guilds.Join(*guild, userId);
    return Joined;
  }
  if (guild->coc.joinType != OnRequest) throw Refused{};  // the game has no text for this
  if (guild->requests.contains(key)) return AskedAlready;
  // The player's requests aren't kept in one place, so they are counted over all guilds. With 5 of
  // them standing, a sixth is turned down until one is gone.
  const auto all = guilds.All();
  const auto hasAsked = [&](const Guild* other) { return other->requests.contains(key); };
  if (std::ranges::count_if(all, hasAsked) >= mostRequests) return AskedTooMany;
  if (guild->requests.size() >= mostWaiting) return TooManyWaiting;
  // The request and its time are two maps with the same key. They are written together here and
  // erased together in `Forget`.
  guild->requests[key] = std::make_shared<Vo::CocRequested>(Vo::CocRequested{userId});
  guild->requestTimes[key] = call.world.now();
  guilds.Refresh(*guild, userId);
  return Done;
}

Reply Request(const Call& call)
{
  CheckIsOpen(call);
  const int status = Ask(call, call.Number(1));
  return {{"status", status}, {"lastQuitTime", Guilds(call.world).Person(call.town.userId()).lastQuitTime}};
}

void Forget(Guild& guild, int userId)
{
  guild.requests.erase(userId);
  guild.requestTimes.erase(userId);
}

// It is also `Done` when the guild is gone or had no request from this player, since nothing is
// left to cancel then.
Reply CancelRequest(const Call& call)
{
  if (Guild* const guild = Guilds(call.world).Find(call.Number(1))) Forget(*guild, call.town.userId());
  return {{"status", Done}};
}

// Finds a guild by its number, not by its name.
Reply Search(const Call& call)
{
  Guilds guilds(call.world);
  const Guild* const guild = guilds.Find(call.Number(1));
  if (!guild) return {{"status", NoSuchGuild}};
  return {{"status", Done}, {"cocInfo", guilds.CardFor(call.town.userId(), *guild)}};
}

// The guild's name as it will be shown. The game checks names before it sends them, so a bad one is refused.
std::string NameIn(const Call& call)
{
  // Unescaping comes before trimming, so that escaped spaces at the ends go too. All tests below
  // then see the name as it will be stored.
  const std::string name(Text::Trim(Uri::Unescape(call.Text(1))));
  const int most = call.data().constants().cocNameBit;
  const auto isControl = [](char32_t character) { return character < ' ' || character == 0x7f; };
  // `size()` counts bytes, so a character that takes 3 bytes in UTF-8 counts as 3. A limit of -1
  // means none.
  const bool isTooLong = most != -1 && static_cast<int>(name.size()) > most;
  if (name.empty() || name == "0" || isTooLong) throw Refused{};
  if (std::ranges::any_of(Text::Characters(name), isControl)) throw Refused{};
  return name;
}

// The coins are taken after every test, so a player who is told a status other than `Done` pays
// nothing. In those replies `cocId` is -1.
Reply Create(const Call& call)
{
  CheckIsOpen(call);
  const std::string name = NameIn(call);
  const int userId = call.town.userId();
  Guilds guilds(call.world);
  const int left = guilds.Person(userId).lastQuitTime;
  const auto told = [&](int status, int cocId) {
    return Reply{{"status", status}, {"cocId", cocId}, {"lastQuitTime", left}};
  };
  if (guilds.Of(userId)) return told(InGuild, -1);
  if (HasLeftLately(call, userId)) return told(TooSoon, -1);
  const auto all = guilds.All();
  const auto isSame = [&](const Guild* guild) {
    // A guild's card can show this player another name than the stored one. The new name must
    // differ from both, and for the stored one upper and lower case don't matter.
    return Text::EqualsIgnoringCase(guild->coc.name, name) || guilds.CardFor(userId, *guild).name == name;
  };
  if (std::ranges::any_of(all, isSame)) return told(NameTaken, -1);
  call.town.Take(Town::coins, call.data().constants().cocCreateGold);
  return told(Done, guilds.Create(userId, name).coc.cocId);
}

Reply Exit(const Call& call)
{
  const int userId = call.town.userId();
  Guilds guilds(call.world);
  if (!guilds.Of(userId)) return {{"status", InNone}};
  guilds.Leave(userId);
  guilds.Person(userId).lastQuitTime = call.world.now();
  return {{"status", Done}};
}

// Only the head has to wait before joining another guild.
Reply Dissolve(const Call& call)
{
  const int userId = call.town.userId();
  Guilds guilds(call.world);
  Guild* const guild = guilds.Of(userId);
  if (!guild) return {{"status", InNone}};
  if (guild->RightOf(userId) != GuildRight::Head) return {{"status", NoRight}};
  guilds.Dissolve(*guild);
  guilds.Person(userId).lastQuitTime = call.world.now();
  return {{"status", Done}};
}

Reply SaveSettings(const Call& call)
{
  const auto& sign = call.Row(&Vd_coc_logoConfig::index, 1);
  const int joinType = call.Number(2), level = call.Number(3);
  const auto& colours = call.Row(&Vd_coc_countryConfig::index, 4);
  // The last row counts as the highest level, so the table must be in ascending order.
  const int highest = call.data().Rows<Module_profile_levelConfig>().back().level;
  if (joinType < OpenToAll || joinType > InvitedOnly || level < 1 || level > highest) throw Refused{};
  Guild* const guild = Guilds(call.world).Of(call.town.userId());
  if (!guild) return {{"status", InNone}};
  if (!IsLeader(guild->RightOf(call.town.userId()))) return {{"status", NoRight}};
  // All values were checked before this point, so the guild never keeps a part of a refused
  // change.
  guild->coc.logoId = sign.index;
  guild->coc.joinType = joinType;
  guild->coc.joinLevelRequire = level;
  guild->coc.countryId = colours.index;
  return {{"status", Done}};
}

Reply Confirm(const Call& call)
{
  const int other = call.Number(1);
  Guilds guilds(call.world);
  Guild* const guild = guilds.Of(call.town.userId());
  if (!guild || !IsLeader(guild->RightOf(call.town.userId()))) return {{"status", NoRight}};
  if (guild->isMember(other)) return {{"status", InGuild}};
  // Without a request there are two cases: the player has found a guild in the meantime, or has
  // taken the request back.
  if (!guild->requests.contains(other)) return {{"status", guilds.Of(other) ? InGuild : Withdrawn}};
  // In this call the game reads this number as "the guild is full".
  if (guilds.isFull(*guild)) return {{"status", TooManyWaiting}};
  if (HasLeftLately(call, other)) return {{"status", TooSoon}};
  // `Ask` tested the level too, but the leaders may have raised it with `SaveSettings` while the
  // request waited. The level comes from the other player's card, because `call.town` is the
  // leader's.
  if (call.world.Card(other).userLevel < guild->coc.joinLevelRequire) return {{"status", LevelTooLow}};
  guilds.Join(*guild, other);
  Letters::Send(call.world, other,
                {.title = "letter_guild_title", .text = "letter_guild_joined", .guild = guild->coc.name});
  return {{"status", Done}};
}

// The player gets no letter about it, unlike in `Confirm`.
Reply Refuse(const Call& call)
{
  Guild* const guild = Guilds(call.world).Of(call.town.userId());
  if (!guild || !IsLeader(guild->RightOf(call.town.userId()))) return {{"status", NoRight}};
  Forget(*guild, call.Number(1));
  return {{"status", Done}};
}

// Only the head can appoint others, and only members of the same guild.
Reply Appoint(const Call& call, const std::function<int(Guild&, int other)>& give)
{
  const int userId = call.town.userId(), other = call.Number(1);
  Guild* const guild = Guilds(call.world).Of(userId);
  if (!guild) return {{"status", InNone}};
  const bool isHead = guild->RightOf(userId) == GuildRight::Head;
  // As `other` can't be the head, a head can't give up the place without naming another one
  // through `MakeHead`.
  if (!isHead || other == userId || !guild->isMember(other)) return {{"status", NoRight}};
  return {{"status", give(*guild, other)}};
}

// The new head leaves the list of deputies first, so that nobody holds both places and a place for
// a deputy becomes free. The former head isn't made a deputy.
Reply MakeHead(const Call& call)
{
  return Appoint(call, [](Guild& guild, int other) {
    auto deputies = guild.Deputies();
    std::erase(deputies, other);
    guild.SetDeputies(deputies);
    guild.coc.chairmanUserId = other;
    return Done;
  });
}

Reply MakeDeputy(const Call& call)
{
  return Appoint(call, [](Guild& guild, int other) {
    auto deputies = guild.Deputies();
    // Comes before the count. Otherwise, with 3 deputies, appointing one of them again would be
    // answered with `TooManyDeputies`.
    if (guild.RightOf(other) == GuildRight::Deputy) return IsDeputy;
    if (deputies.size() >= mostDeputies) return TooManyDeputies;
    deputies.push_back(other);
    guild.SetDeputies(deputies);
    return Done;
  });
}

// For a member who isn't a deputy, the list stays as it is and the answer is still `Done`.
Reply MakeMember(const Call& call)
{
  return Appoint(call, [](Guild& guild, int other) {
    auto deputies = guild.Deputies();
    std::erase(deputies, other);
    guild.SetDeputies(deputies);
    return Done;
  });
}

Reply Remove(const Call& call)
{
  const int userId = call.town.userId(), other = call.Number(1);
  Guilds guilds(call.world);
  Guild* const guild = guilds.Of(userId);
  if (!guild) return {{"status", InNone}};
  if (!IsLeader(guild->RightOf(userId))) return {{"status", NoRight}};
  if (!guild->isMember(other)) return {{"status", InOther}};
  // A smaller `GuildRight` stands for a higher rank. Equal ranks are turned down too, so a deputy
  // can't remove another deputy, and leaders can't remove themselves.
  if (guild->RightOf(other) <= guild->RightOf(userId)) return {{"status", NoRight}};
  guilds.Leave(other);
  Letters::Send(call.world, other,
                {.title = "letter_guild_title", .text = "coc_mail_expelled", .guild = guild->coc.name});
  return {{"status", Done}};
}

// The join type isn't tested, so this also works for guilds that are closed to requests. Nobody
// joins here: the invitation waits until the player answers with `ConfirmInvitation` or
// `DeclineInvitation`.
int Invite(const Call& call, int other)
{
  const int userId = call.town.userId();
  Guilds guilds(call.world);
  Guild* const guild = guilds.Of(userId);
  if (!guild || !IsLeader(guild->RightOf(userId))) return NoRight;
  if (guilds.Of(other)) return InGuild;
  if (guilds.isFull(*guild)) return Full;
  if (HasLeftLately(call, other)) return TooSoon;
  if (call.world.Card(other).userLevel < guild->coc.joinLevelRequire) return LevelTooLow;
  GuildPerson& invited = guilds.Person(other);
  // The guild's number is the key, so a second invitation from the same guild replaces the first
  // one, with its sender and time.
  const std::string key = std::to_string(guild->coc.cocId);
  invited.invitations[key] =
      std::make_shared<Vo::CocInvite>(Vo::CocInvite{.cocId = guild->coc.cocId, .userId = userId});
  invited.invitationTimes[key] = call.world.now();
  invited.hasNewInvitation = true;
  return Done;
}

Reply InviteOther(const Call& call)
{
  const int other = call.Number(1);
  const int status = Invite(call, other);
  // The time is that of the invited player, whose wait is the reason for `TooSoon`, not that of
  // the caller.
  return {{"status", status}, {"lastQuitTime", Guilds(call.world).Person(other).lastQuitTime}};
}

// Tells the invitations of guilds that still exist, with the names in the language that the player has now.
Reply GetInvitations(const Call& call)
{
  const int userId = call.town.userId();
  Guilds guilds(call.world);
  GuildPerson& person = guilds.Person(userId);
  Vo::MapOf<Vo::CocInvite> standing;
  for (const auto& [key, invitation] : person.invitations) {
    const Guild* const guild = guilds.Find(invitation->cocId);
    if (!guild) continue;
    invitation->cocName = guilds.CardFor(userId, *guild).name;
    invitation->userName = call.world.CardFor(userId, invitation->userId).townName;
    standing[key] = invitation;
  }
  // Drops the invitations of guilds that weren't found, so the next call doesn't meet them again.
  person.invitations = standing;
  // The player has seen the list now, so `News` stops showing the bubble until the next `Invite`.
  person.hasNewInvitation = false;
  return {{"inviteList", standing}};
}

void Forget(GuildPerson& person, int cocId)
{
  person.invitations.erase(cocId);
  person.invitationTimes.erase(cocId);
}

Reply ConfirmInvitation(const Call& call)
{
  const int cocId = call.Number(1), userId = call.town.userId();
  Guilds guilds(call.world);
  GuildPerson& person = guilds.Person(userId);
  if (guilds.Of(userId)) return {{"status", InGuild}};
  if (!person.invitations.contains(cocId)) return {{"status", InNone}};
  // The invitation is used up before the guild is looked at. If the guild is gone or full, the
  // player needs a new one. A player who is still in a guild was turned away above and keeps it.
  Forget(person, cocId);
  Guild* const guild = guilds.Find(cocId);
  if (!guild) return {{"status", NoSuchGuild}};
  if (guilds.isFull(*guild)) return {{"status", Full}};
  guilds.Join(*guild, userId);
  return {{"status", Done}};
}

Reply DeclineInvitation(const Call& call)
{
  Forget(Guilds(call.world).Person(call.town.userId()), call.Number(1));
  return {{"status", Done}};
}

// After a player was removed from a guild, the player's game learns it here: `cocId` is -1.
Reply News(const Call& call)
{
  Guilds guilds(call.world);
  const Guild* const guild = guilds.Of(call.town.userId());
  // Only reads the flag, so the bubble stays however often the game asks.
  const bool isInvited = guilds.Person(call.town.userId()).hasNewInvitation;
  return {{"cocId", guild ? guild->coc.cocId : -1}, {"cocInviteBubbleState", isInvited ? 1 : 0}};
}

REGISTER Answers{{"coc.check", Check},
                 {"coc.memberList", GetMembers},
                 {"coc.recommendedList", GetRecommended},
                 {"coc.request", Request},
                 {"coc.cancelRequest", CancelRequest},
                 {"coc.search", Search},
                 {"coc.create", Create},
                 {"coc.exit", Exit},
                 {"coc.dissolution", Dissolve},
                 {"coc.saveOperate", SaveSettings},
                 {"coc.confirm", Confirm},
                 {"coc.refuse", Refuse},
                 {"coc.authorizeChairman", MakeHead},
                 {"coc.authorizeViceChairman", MakeDeputy},
                 {"coc.authorizeMember", MakeMember},
                 {"coc.remove", Remove},
                 {"coc.invite", InviteOther},
                 {"coc.getInviteList", GetInvitations},
                 {"coc.confirmInvite", ConfirmInvitation},
                 {"coc.cancelInvite", DeclineInvitation}};
// The boards of messages and gifts add their own parts to the same call, so the keys in these
// replies must differ.
REGISTER AnswerPart{"game.bubble", News};
REGISTER OnArrival{[](World& world, Town& town) { Guilds(world).Show(town, town.userId()); }};

}  // namespace
