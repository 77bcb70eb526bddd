// Players whom the player knows from the social network.

#include "server/accounts/ServiceAccounts.h"
#include "server/net/Answers.h"

namespace {

constexpr size_t mostAsked = 500;

Reply GetSocialFriends(const Call& call)
{
  const Json& ids = call.parameters[1];
  if (!ids.isList() || ids.size() > mostAsked) throw Refused{};
  Json people = Json::Object();
  for (const Json& id : ids.list()) {
    const auto player = id.isText() ? ServiceAccounts::PlayerInNetwork(call.world, id.text()) : std::nullopt;
    if (!player) continue;
    Json person = Reply(call.world.CardFor(call.town.userId(), *player)).json();
    person["facebookId"] = "\"" + id.text() + "\"";  // the game takes one character away at each end
    people[std::to_string(*player)] = person;
  }
  return people;
}

REGISTER Answers{{"friend.getFBFriendsInfo", GetSocialFriends}};

}  // namespace
