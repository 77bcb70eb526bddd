/*
 * Keeps the guilds of a world and who belongs to them. Membership is stored twice, in the member
 * list of the guild and as a guild number in the person's own record, so joining, leaving and
 * dissolving must change both. Lookups go from the person to the guild and then ask its member
 * list. When there are no guilds and no number record yet, the constructor founds the neighbours'
 * guilds from their town sheets. Member names and levels are filled in separately, for one reader
 * at a time.
 */
#include "server/guild/Guilds.h"

#include <algorithm>
#include <map>

#include "config/data/orders.h"
#include "net/records/people.h"
#include "platform/base/Reflection.h"
#include "server/guild/BigOrders.h"
#include "server/guild/Gifts.h"
#include "server/guild/GuildBoard.h"
#include "server/net/Refused.h"

REFLECT_RECORD(Guild, coc, members, requests, requestTimes, invited, nextGuestTime, isOrderClosed)
REFLECT_RECORD(GuildPerson, cocId, lastQuitTime, invitations, invitationTimes, hasNewInvitation, milestones,
               milestoneRound, restSince)

namespace {

// The number of the newest guild. Players tell each other these numbers, so all are short and have the same
// length.
struct GuildNumbers {
  // `Create` raises the number before it uses it, so the first guild gets 10001.
  int last = 10000;
  REFLECTED_RECORD
};
REFLECT_RECORD(GuildNumbers, last)

}  // namespace

GuildRight Guild::RightOf(int userId) const
{
  // Comes first, so that an id which is still noted as head or deputy gives no rights without
  // membership.
  if (!isMember(userId)) return GuildRight::None;
  if (userId == coc.chairmanUserId) return GuildRight::Head;
  const auto deputies = Deputies();
  const bool isDeputy = std::ranges::count(deputies, userId) > 0;
  return isDeputy ? GuildRight::Deputy : GuildRight::Member;
}

std::vector<int> Guild::Neighbours() const
{
  std::vector<int> neighbours;
  for (const auto& [key, member] : members) {
    if (!Store::IsPlayer(member->userId)) neighbours.push_back(member->userId);
  }
  return neighbours;
}

std::vector<int> Guild::Deputies() const
{
  std::vector<int> deputies;
  // The deputies are stored as JSON text, such as [1000012]. Text that can't be parsed counts as
  // no deputies.
  const Json list = Json::Parse(coc.viceChairmanUserIdList).value_or(Json::List());
  for (const Json& deputy : list.list()) deputies.push_back(static_cast<int>(deputy.whole()));
  return deputies;
}

void Guild::SetDeputies(const std::vector<int>& deputies)
{
  coc.viceChairmanUserIdList = Json::List({deputies.begin(), deputies.end()}).ToText();
}

Guilds::Guilds(World& world) : world_(world)
{
  if (world.FindShared<GuildNumbers>("")) return;
  const auto guilds = All();
  if (guilds.empty()) Begin();
  // If only this record was damaged, a new guild must not get the number of another one.
  int& last = world.Shared<GuildNumbers>().last;
  // With guilds 10001 and 10007 and a lost record, this raises 10000 to 10007, and the next guild
  // gets 10008. After `Begin` the list is still the empty one from before, but `Create` has
  // already raised the number.
  for (const Guild* guild : guilds) last = std::max(last, guild->coc.cocId);
}

// Makes the guilds that the neighbours' town sheets name. Then the other neighbours join them.
void Guilds::Begin()
{
  std::map<std::string, int> ids;
  for (const int userId : world_.Neighbours()) {
    const TownSheet& sheet = world_.SheetOf(userId);
    if (!sheet.isGuildHead()) continue;
    Guild& guild = Create(userId, sheet.guild());
    guild.coc.logoId = sheet.Number("guild_sign", guild.coc.logoId);
    guild.coc.countryId = sheet.Number("guild_colours", guild.coc.countryId);
    guild.coc.joinType = sheet.Number("guild_join", guild.coc.joinType);
    guild.coc.joinLevelRequire = sheet.Number("guild_join_level", guild.coc.joinLevelRequire);
    AddExperience(guild, sheet.Number("guild_experience"));
    ids[sheet.guild()] = guild.coc.cocId;
  }
  // A second pass, because a neighbour can come before the head of their guild in the list. The
  // heads are members already, and `Join` passes over them.
  for (const int userId : world_.Neighbours()) {
    const auto guild = ids.find(world_.SheetOf(userId).guild());
    if (guild != ids.end()) Join(*Find(guild->second), userId);
  }
  // These guilds have existed for a long time, so their founding is no news.
  for (const auto& [name, cocId] : ids) GuildBoard(world_, cocId).Clear();
}

Guild* Guilds::Find(int cocId)
{
  return world_.FindShared<Guild>(std::to_string(cocId));
}

Guild* Guilds::Of(int userId)
{
  Guild* const guild = Find(Person(userId).cocId);
  // The number in the person's record only tells where to look. The member list decides, so a
  // number that no longer fits gives no guild.
  return guild && guild->isMember(userId) ? guild : nullptr;
}

std::vector<Guild*> Guilds::All()
{
  std::vector<Guild*> guilds;
  for (const std::string& key : world_.SharedKeys<Guild>()) {
    if (Guild* guild = world_.FindShared<Guild>(key)) guilds.push_back(guild);
  }
  return guilds;
}

GuildPerson& Guilds::Person(int userId)
{
  auto& person = world_.Shared<GuildPerson>(std::to_string(userId));
  // 0 means that nobody has looked yet, and -1 that there is no guild. Since -1 is stored too, the
  // search through all guilds isn't repeated at each call.
  if (person.cocId != 0) return person;
  // The record is new, or was damaged while the player was a member.
  person.cocId = -1;
  for (const Guild* guild : All()) {
    if (guild->isMember(userId)) person.cocId = guild->coc.cocId;
  }
  return person;
}

Vo::CocMember* Guilds::Member(int userId)
{
  Guild* const guild = Of(userId);
  return guild ? guild->members.at(userId).get() : nullptr;
}

Guild& Guilds::Create(int head, const std::string& name)
{
  const Vd_gameConfig& rules = world_.data.constants();
  const int cocId = ++world_.Shared<GuildNumbers>().last;
  auto& guild = world_.Shared<Guild>(std::to_string(cocId));
  guild.coc.cocId = cocId;
  guild.coc.name = name;
  guild.coc.logoId = rules.initcocLogo;
  guild.coc.countryId = rules.initcocCountry;
  guild.coc.joinType = rules.cocJoinType;
  guild.coc.joinLevelRequire = rules.cocJoinLv;
  guild.coc.level = 1;
  guild.coc.createTime = world_.now();
  guild.coc.chairmanUserId = head;
  guild.SetDeputies({});
  // Comes after the fields above, because `Join` uses the guild's number for the board, the member
  // and the person.
  Join(guild, head);
  return guild;
}

void Guilds::Join(Guild& guild, int userId)
{
  // This is the only check here. Callers must make sure that the person is in no other guild, and
  // that room, level and rights allow the step.
  if (guild.isMember(userId)) return;
  const std::string key = std::to_string(userId);
  // Must be chosen before the member is added below. An empty guild means that `Create` is adding
  // the founder.
  const char* const news = guild.members.empty() ? "board_founded " : "board_joined ";
  GuildBoard(world_, guild.coc.cocId).Write(0, news + key, true);
  auto& member = guild.members[key] = std::make_shared<Vo::CocMember>();
  member->cocId = guild.coc.cocId;
  member->userId = userId;
  member->joinTime = world_.now();
  GuildPerson& person = Person(userId);
  member->pointsAchievementList = person.MilestonesOf(guild.coc.cycleId);
  Gifts::Join(world_, *member);
  person.cocId = guild.coc.cocId;
  person.invitations.clear();
  person.invitationTimes.clear();
  person.hasNewInvitation = false;
  // A person can be in one guild only, so open requests are dropped everywhere, also in this
  // guild. Otherwise a head could still confirm one later.
  for (Guild* asked : All()) {
    asked->requests.erase(key);
    asked->requestTimes.erase(key);
  }
  Refresh(guild, userId);
}

void Guilds::Leave(int userId)
{
  Guild* const guild = Of(userId);
  if (!guild) return;
  // The payoff and the gifts come while the person is still a member. Once the number is -1, `Of`
  // finds no guild, and the gifts need the member record that is erased below.
  BigOrders(world_).PayOff(userId);
  Gifts::Leave(world_, *guild->members.at(userId));
  Person(userId).cocId = -1;
  guild->members.erase(userId);
  guild->coc.memberCount = static_cast<int>(guild->members.size());
  // `Dissolve` removes the guild's record, so nothing after it may use `guild`. It also means that
  // there is at least one member left when a new head is chosen.
  if (guild->members.empty()) return Dissolve(*guild);
  GuildBoard(world_, guild->coc.cocId).Write(0, "board_left " + std::to_string(userId), true);
  auto deputies = guild->Deputies();
  // Done before a head is chosen, so that the person who leaves can't be the next one.
  std::erase(deputies, userId);
  if (guild->coc.chairmanUserId == userId) {
    // If the head leaves and the deputies are 8 and 3, then 8 becomes head and 3 stays deputy.
    // Without deputies the first entry of the member map takes over.
    const int next = deputies.empty() ? guild->members.begin()->second->userId : deputies.front();
    std::erase(deputies, next);
    guild->coc.chairmanUserId = next;
  }
  guild->SetDeputies(deputies);
}

void Guilds::Dissolve(Guild& guild)
{
  // The members stay in the map during the loop, which runs over it. They go together with the
  // whole record at the end.
  for (const auto& [key, member] : guild.members) {
    BigOrders(world_).PayOff(member->userId);
    Gifts::Leave(world_, *member);
    Person(member->userId).cocId = -1;
  }
  GuildBoard(world_, guild.coc.cocId).Clear();
  world_.RemoveShared<Guild>(std::to_string(guild.coc.cocId));
}

int Guilds::Room(const Guild& guild) const
{
  const auto* row = world_.data.Find(&Vd_coc_memberConfig::level, guild.coc.level);
  return row ? row->memberLimit : 0;
}

// The last row of the table isn't a level. It only tells where the last level ends.
void Guilds::AddExperience(Guild& guild, int experience)
{
  guild.coc.exp += experience;
  const auto levels = world_.data.Rows<Vd_coc_levelConfig>();
  // `i + 1 < size()` leaves out the last row and also works for an empty table, where `size() - 1`
  // would wrap around.
  for (size_t i = 0; i + 1 < levels.size(); i++) {
    // If levels 1, 2 and 3 begin at 0, 100 and 300, then 350 points give level 3. The level never
    // falls, even if the table asks for more points later.
    if (levels[i].exp <= guild.coc.exp) guild.coc.level = std::max(guild.coc.level, levels[i].level);
  }
}

void Guilds::Refresh(Guild& guild, int reader)
{
  // Writes into the shared records what this reader should see, and the next call overwrites it.
  // So call it for the right reader just before the guild is shown.
  guild.coc.memberCount = static_cast<int>(guild.members.size());
  for (const auto& [key, member] : guild.members) {
    const Vo::FriendInfo card = world_.CardFor(reader, member->userId);
    member->name = card.townName;
    member->level = card.userLevel;
    member->userIcon = card.headImgId;
  }
  for (const auto& [key, request] : guild.requests) {
    const Vo::FriendInfo card = world_.CardFor(reader, request->userId);
    request->townName = card.townName;
    request->level = card.userLevel;
  }
}

Vo::Coc Guilds::CardFor(int reader, const Guild& guild)
{
  // A copy, so that the translated name doesn't get into the record. `NameFor` needs the stored
  // name to find the town sheet.
  Vo::Coc card = guild.coc;
  card.name = NameFor(reader, card.name);
  return card;
}

std::string Guilds::NameFor(int reader, const std::string& name)
{
  for (const int neighbour : world_.Neighbours()) {
    const TownSheet& sheet = world_.SheetOf(neighbour);
    // Only names from the sheets of neighbours who are heads have translations. Other names come
    // back as they are.
    if (sheet.isGuildHead() && sheet.guild() == name) return sheet.guildName(world_.LanguageOf(reader));
  }
  return name;
}

void Guilds::Show(Town& town, int reader)
{
  const Guild* const guild = Of(town.userId());
  // -1 stands for no guild, as in `GuildPerson`. `reader` only affects the language of the name,
  // while `town` decides which guild it is.
  town.Info(ProfileEntry::guild) = std::to_string(guild ? guild->coc.cocId : -1);
  town.state.cocInfo = guild ? std::make_shared<Vo::Coc>(CardFor(reader, *guild)) : nullptr;
}
