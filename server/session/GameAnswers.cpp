// Answers "game.…", "visit.…" and "statistics.…": entering towns, and reports from the game.

#include "net/records/profile.h"
#include "platform/base/Text.h"
#include "server/guild/Guilds.h"
#include "server/net/Answers.h"
#include "server/orders/Trains.h"
#include "server/rank/JournalInfo.h"
#include "server/shop/NeighbourStands.h"
#include "server/social/Footsteps.h"
#include "server/social/Neighbourliness.h"

namespace {

// The town of a player who hasn't typed a name gets one here, because now the player's language is known.
void Name(const Call& call)
{
  if (!call.town.state.townName.empty()) return;
  const int userId = call.town.userId();
  const auto names = Text::Split(call.data().Words(call.world.LanguageOf(userId), "login_names"), ";");
  call.town.Rename(names[static_cast<size_t>(userId) % names.size()]);
}

Reply Init(const Call& call)
{
  Name(call);
  OnArrival::Run(call.world, call.town);
  return call.town.state;
}

// Visitors must not get the letters of the town.
Reply Visit(const Call& call)
{
  const int userId = call.Number(1);
  Town* const town = call.world.Change(userId);
  if (!town) throw Refused{NoSuchTown};
  if (town->isNeighbour()) {
    Trains(call.data(), *town).KeepAsking(call.world.now());
    NeighbourStands::Fill(call.data(), *town, call.world.now());
  }
  Guilds(call.world).Show(*town, call.town.userId());
  Footsteps::Leave(call.world, call.town.userId(), userId, false);
  Neighbourliness::WriteTo(call.world, userId, call.town.userId());
  call.town.Did(MissionConditionType::VisitFriend);
  Json answer = Reply(town->state).json();
  answer["unreadMailList"] = Json::Object();
  const std::string name = call.world.CardFor(call.town.userId(), userId).townName;
  answer["townName"] = name;
  answer["profileInfoList"][call.data().Setting("USER_INFO_TYPE_TOWN_NAME")]["info"] = name;
  answer["journalInfo"] = Reply(JournalOf(call.world)).json();
  return answer;
}

Reply Sync(const Call& call)
{
  const Vo::ModuleProfile& profile = *call.town.state.profile;
  return {{"level", profile.level},
          {"exp", profile.exp},
          {"token", profile.token},
          {"money", call.town.Count(Town::gems)}};
}

// The notices that the town has from the start. Nobody writes new ones here.
Reply Notice(const Call& call)
{
  return {{"noticeList", call.town.state.noticeList}};
}

Reply SaveLog(const Call& call)
{
  call.world.store.SaveLog(call.town.userId(), call.world.now(), call.parameters.ToText());
  return {};
}

REGISTER Answers{{"game.init", Init},
                 {"game.sync", Sync},
                 {"game.notice", Notice},
                 {"visit.init", Visit},
                 {"statistics.saveLog", SaveLog}};

}  // namespace
