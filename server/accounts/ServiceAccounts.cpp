/*
 * Turns the secret of a device into an account and the account into a player of the world. An
 * identity, found by service number and digest of the secret, names an account; the account holds
 * its links and the digests of its newest tokens. `LogIn` creates both when needed and issues a
 * token, which `PlayerOf` later demands before it gives the player's name. `Link` lets a further
 * service lead to an existing account. The social network uses the same identities, but shows
 * others only the beginning of a digest.
 */
#include "server/accounts/ServiceAccounts.h"

#include <algorithm>

#include "platform/base/Reflection.h"
#include "platform/base/Secret.h"
#include "platform/base/Text.h"
#include "server/net/Refused.h"

namespace {

constexpr size_t shortestSecret = 32;
constexpr size_t shownDigits = 16;  // of a digest, as the id that others see
constexpr int facebook = 2;
constexpr size_t keptTokens = 5;  // several, as a game may ask again before it gets the first answer
// The index is the service number, the text is the member of the answer that carries the link.
// Number 0 has no such member, so `AddLink` leaves it out.
constexpr const char* links[] = {"", "qb_id", "fb_id", "gg_id", "gc_id"};

struct ServiceAccount {
  std::vector<std::string> tokens;  // digests of the newest tokens
  OrderedMap<std::string, std::string> links;
  REFLECTED_RECORD
};
REFLECT_RECORD(ServiceAccount, tokens, links)

// A player's account at another service.
struct ServiceIdentity {
  // Empty until `LogIn` or `Link` fills it in; both take an empty account as a sign that the
  // identity isn't in use yet.
  std::string account;
  REFLECTED_RECORD
};
REFLECT_RECORD(ServiceIdentity, account)

std::string Digest(const Json& person)
{
  if (!person.isText() || person.text().size() < shortestSecret) throw Refused{};
  return Secret::Digest(person.text());
}

int Service(const Json& number)
{
  if (!number.isWhole() || number.whole() < 0 || number.whole() >= std::ssize(links)) throw Refused{};
  return static_cast<int>(number.whole());
}

// The key joins the number and the digest, as in "2:" and then the digits. `NetworkIds` and
// `PlayerInNetwork` search for this beginning, so they must change together with it.
ServiceIdentity& IdentityOf(World& world, const Json& person, int service)
{
  return world.Shared<ServiceIdentity>(std::to_string(service) + ":" + Digest(person));
}

void AddLink(ServiceAccount& account, const Json& person, int service)
{
  if (service > 0) account.links[links[service]] = Digest(person).substr(0, shownDigits);
}

// Of all who have signed in to the social network.
std::vector<std::string> NetworkIds(World& world)
{
  const std::string service = std::to_string(facebook) + ":";
  std::vector<std::string> ids;
  for (const std::string& key : world.SharedKeys<ServiceIdentity>()) {
    if (key.starts_with(service)) ids.push_back(key.substr(service.size(), shownDigits));
  }
  return ids;
}

Json Tell(const std::string& id, const ServiceAccount& account)
{
  Json answer = Json::Object({{"code", 0}, {"sdk_id", id}});
  for (const auto& [name, link] : account.links) answer[name] = link;
  return answer;
}

}  // namespace

Json ServiceAccounts::LogIn(World& world, const Json& question)
{
  const int service = Service(question["service"]);
  ServiceIdentity& identity = IdentityOf(world, question["person"], service);
  // This must be asked before the account gets its id, since the link is added only for a new
  // identity.
  const bool isNew = identity.account.empty();
  if (isNew) identity.account = Secret::New(8);
  auto& account = world.Shared<ServiceAccount>(identity.account);
  if (isNew) AddLink(account, question["person"], service);
  const std::string token = Secret::New();
  account.tokens.push_back(Secret::Digest(token));
  // The oldest token is at the front. A sixth login therefore ends the validity of the first
  // token, while the other five still work.
  if (account.tokens.size() > keptTokens) account.tokens.erase(account.tokens.begin());
  Json answer = Tell(identity.account, account);
  answer["token"] = token;
  return answer;
}

Json ServiceAccounts::Link(World& world, const Json& question)
{
  constexpr int isTaken = 3;
  const int service = Service(question["service"]);
  // The service in `used` is the one by which the player is already known. Without an account
  // there, nothing exists to link to. Service 0 can't be the target.
  const std::string id = IdentityOf(world, question["person"], Service(question["used"])).account;
  if (id.empty() || service == 0) throw Refused{};
  ServiceIdentity& linked = IdentityOf(world, question["person"], service);
  // Linking the same account again is allowed and gives the normal answer. Only an identity that
  // already leads to a different account is reported as taken, and it stays unchanged.
  if (!linked.account.empty() && linked.account != id) return Json::Object({{"code", isTaken}});
  linked.account = id;
  auto& account = world.Shared<ServiceAccount>(id);
  AddLink(account, question["person"], service);
  Json answer = Tell(id, account);
  answer["platform"] = service;
  return answer;
}

// The name starts with a line break. Nobody can type that, so nobody can enter the town by its name.
std::string ServiceAccounts::PlayerOf(World& world, const std::string& account, const std::string& token)
{
  const auto* known = world.FindShared<ServiceAccount>(account);
  // The account keeps digests, so the token must be digested before it can be compared. An unknown
  // account and a wrong token are refused alike.
  if (!known || !std::ranges::count(known->tokens, Secret::Digest(token))) throw Refused{};
  return "\n" + account;
}

// Each neighbour who isn't a friend in the game yet, and everybody else who has signed in there.
Json ServiceAccounts::FindFriends(World& world, const Json& question)
{
  const std::string own = Digest(question["person"]).substr(0, shownDigits);
  Json friends = Json::List();
  const auto add = [&](const std::string& id, const std::string& name) {
    friends.list().push_back(Json::Object({{"id", id}, {"name", name}}));
  };
  for (const int neighbour : world.Neighbours()) {
    const TownSheet& sheet = world.SheetOf(neighbour);
    if (sheet.relation().starts_with("follow")) add(std::to_string(neighbour), sheet.name());
  }
  for (const std::string& id : NetworkIds(world)) {
    const auto player = id == own ? std::nullopt : PlayerInNetwork(world, id);
    if (player) add(id, world.Card(*player).townName);
  }
  return Json::Object({{"code", 0}, {"id", own}, {"name", "You"}, {"friends", friends}});
}

std::optional<int> ServiceAccounts::PlayerInNetwork(World& world, const std::string& id)
{
  const auto neighbours = world.Neighbours();
  const auto number = Text::ToNumber<int>(id);
  // `FindFriends` gives out two sorts of ids: the plain number of a neighbour and the beginning of
  // a digest. The number is tried first and counts only if it belongs to a neighbour.
  if (number && std::ranges::count(neighbours, *number)) return number;
  for (const std::string& key : world.SharedKeys<ServiceIdentity>()) {
    // The size check keeps a shorter id from matching the beginning of somebody's key. An empty id
    // would otherwise fit the first identity of this service.
    if (id.size() != shownDigits || !key.starts_with(std::to_string(facebook) + ":" + id)) continue;
    const auto* identity = world.FindShared<ServiceIdentity>(key);
    return identity ? world.store.FindAccount("\n" + identity->account) : std::nullopt;
  }
  return {};
}

bool ServiceAccounts::IsReserved(const std::string& playerName)
{
  return playerName.starts_with('\n');
}
