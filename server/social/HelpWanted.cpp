/*
 * Keeps one counter for each kind of help and runs them all for a town, leaving out kinds with
 * nothing to do, so the map sent to the game and the yes or no of IsWanted come from the same
 * counts.
 */
#include "server/social/HelpWanted.h"

#include <map>

#include "server/net/Answers.h"

namespace {

std::map<std::string, HelpWanted::Count>& AllWishes()
{
  // Made at the first use, so that HelpWanted objects in other files can be set up before this
  // file's own.
  static std::map<std::string, HelpWanted::Count> all;
  return all;
}

Vo::IntMap WishesOf(const Town& town, int now)
{
  Vo::IntMap wishes;
  for (const auto& [what, count] : AllWishes()) {
    RunLogged("counting the " + what + " that need help", [&, what = what, count = count] {
      if (const int number = count(town, now); number > 0) wishes[what] = number;
    });
  }
  return wishes;
}

// Tells for each of these players what help they need.
Reply GetInteraction(const Call& call)
{
  constexpr size_t longestList = 200;
  const auto userIds = call.Numbers(1);
  if (userIds.size() > longestList) throw Refused{};
  Vo::IntMapMap wishes;
  for (const int userId : userIds) {
    if (const Town* town = call.world.Look(userId)) wishes[userId] = WishesOf(*town, call.world.now());
  }
  return wishes;
}

REGISTER Answers{{"game.getInteraction", GetInteraction}};

}  // namespace

HelpWanted::HelpWanted(const std::string& what, Count count)
{
  AllWishes()[what] = std::move(count);
}

bool HelpWanted::IsWanted(const Town& town, int now)
{
  return !WishesOf(town, now).empty();
}
