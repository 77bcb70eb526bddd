// Friends, fans and visitors: "friend.…".

#include "platform/base/Text.h"
#include "server/net/Answers.h"
#include "server/social/Footsteps.h"
#include "server/social/Friends.h"

namespace {

Friends Own(const Call& call)
{
  return {call.world, call.town.userId()};
}

// The other player that a call names.
int Other(const Call& call)
{
  const int userId = call.Number(1);
  call.world.Card(userId);  // refuses the call when there is no such player
  if (userId == call.town.userId()) throw Refused{};
  return userId;
}

bool IsRobot(const World& world, int userId)
{
  return !Store::IsPlayer(userId) && world.SheetOf(userId).relation() == "robot";
}

// The neighbour who is everybody's friend, with the name that `reader` knows.
std::shared_ptr<Vo::FriendInfo> RobotFor(World& world, int reader)
{
  for (const int neighbour : world.Neighbours()) {
    if (IsRobot(world, neighbour)) return std::make_shared<Vo::FriendInfo>(world.CardFor(reader, neighbour));
  }
  return nullptr;
}

Reply GetUserFriends(const Call& call)
{
  return {{"friendsInfo", Own(call).Lists()}, {"globalRobotInfo", RobotFor(call.world, call.town.userId())}};
}

// The game asks this after it has shown which fans are new. So mark them as known.
Reply GetStrangers(const Call& call)
{
  const int userId = call.town.userId();
  Own(call).KnowFans();
  return {{"helpedUserList", Footsteps::Helpers(call.world, userId)},
          {"visitedUserList", Footsteps::Visitors(call.world, userId)}};
}

// A player's code is the player's number.
Reply Search(const Call& call)
{
  constexpr int found = 100, wrongCode = 99;
  const auto userId = Text::ToNumber<int>(call.Text(1));
  if (!userId) return {{"status", wrongCode}};
  try {
    return {{"status", found}, {"info", call.world.CardFor(call.town.userId(), *userId)}};
  } catch (const Refused&) {
    return {{"status", wrongCode}};
  }
}

Reply Follow(const Call& call)
{
  const int other = Other(call);
  return static_cast<int>(IsRobot(call.world, other) ? Friends::NobodyFound : Own(call).Follow(other));
}

Reply Unfollow(const Call& call)
{
  Own(call).Unfollow(Other(call));
  return {{"result", Friends::Done}};
}

Reply RemoveFan(const Call& call)
{
  Friends(call.world, Other(call)).Unfollow(call.town.userId());
  return {{"result", Friends::Done}};
}

// The server knows no players of social networks.
Reply TellNobody(const Call&)
{
  return {};
}

REGISTER Answers{{"friend.getUserFriends", GetUserFriends},
                 {"friend.getStrangerList", GetStrangers},
                 {"friend.searchWithCode", Search},
                 {"friend.follow", Follow},
                 {"friend.unfollow", Unfollow},
                 {"friend.removeFans", RemoveFan},
                 {"friend.getUserSocialInfo", TellNobody}};

REGISTER OnArrival{[](World& world, Town& town) {
  const int userId = town.userId();
  town.state.friends = std::make_shared<Vo::Friends>(Friends(world, userId).Lists());
  town.state.friendCode->friendCode = std::to_string(userId);
  town.state.globalRobotInfo = RobotFor(world, userId);
}};

}  // namespace
