/*
 * Turns deeds of players into short lines for the boards of their guilds. A deed of a listed kind,
 * or a direct call, stores who did it and when in a record that the guild shares, so a newer deed
 * of the same kind replaces the older one. A writer later takes out the newest deed that is still
 * fresh, and the record keeps when its kind was last told.
 */
#include "server/guild/GuildNews.h"

#include <map>

#include "server/core/Durations.h"
#include "server/guild/Guilds.h"
#include "server/net/Answers.h"
#include "server/social/TextsInTurn.h"

namespace {

// Who did each thing last, and when. Also when neighbours last wrote about it.
struct LatestNews {
  // All three have the kind of deed as their key, such as "train". `members` and `times` are set
  // and erased together, but `told` stays, because the pause is counted from it.
  Vo::IntMap members, times, told;
  REFLECTED_RECORD
};
REFLECT_RECORD(LatestNews, members, times, told)

void HearOf(World& world, Town& town, const Deed& deed)
{
  using Type = MissionConditionType;
  static const std::map<Type, std::string> worthTelling{{Type::FinishTrainOrder, "train"},
                                                        {Type::FinishStoryCount, "travel"},
                                                        {Type::ExpandHome, "land"},
                                                        {Type::PlayLevel, "level"},
                                                        {Type::FinishOrder, "letter"}};
  const auto what = worthTelling.find(deed.type);
  if (what != worthTelling.end()) GuildNews::Tell(world, town.userId(), what->second);
}

REGISTER OnDeed{HearOf};

}  // namespace

void GuildNews::Tell(World& world, int userId, const std::string& what)
{
  const Guild* const guild = Store::IsPlayer(userId) ? Guilds(world).Of(userId) : nullptr;
  if (!guild) return;
  auto& news = world.Shared<LatestNews>(std::to_string(guild->coc.cocId));
  news.members[what] = userId;
  news.times[what] = world.now();
}

std::string GuildNews::Take(World& world, int cocId, int writer, int moment)
{
  auto& news = world.Shared<LatestNews>(std::to_string(cocId));
  constexpr int pause = 2 * day;  // players fill orders every day, and nobody wants to read that every day
  std::string what;
  // Begins as the lower end of the window and then rises to the time of the best deed so far. So
  // one comparison drops what is a day old or older and also finds the newest.
  int latest = moment - day;
  for (const auto& [key, time] : news.times) {
    if (time <= latest || time > moment || news.members[key] == writer) continue;
    // A kind told on Monday at noon can come again from Wednesday at noon. A deed that is skipped
    // here stays in the record.
    if (moment < news.told[key] + pause) continue;
    what = key;
    latest = time;
  }
  if (what.empty()) return "";
  const int member = news.members[what];
  news.members.erase(what);
  news.times.erase(what);
  news.told[what] = moment;
  return TextsInTurn::Next(world, cocId, "board_" + what) + " " + std::to_string(member);
}
