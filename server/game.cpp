// Entering towns, and small reports: "game.…", "visit.…" and "statistics.…".

#include "platform/base/RecordJson.h"
#include "server/Call.h"

namespace {

Json TownJson(const Town& town)
{
  // The type and the address are handed over separately, so town.state must really begin with the
  // layout of GameInitData.
  return RecordJson::Write(TypeOf<GameInitData>(), &town.state);
}

Json Init(const Call& call)
{
  return TownJson(call.town);
}

// Letters are nobody else's business.
Json Visit(const Call& call)
{
  const Town* town = call.world.Look(call.Number(1));
  if (!town) throw Refused{NoSuchTown};
  Json answer = TownJson(*town);
  // Only the answer is changed. It is a separate Json value, so the owner's letters stay in the
  // town.
  answer["unreadMailList"] = Json::Object();
  return answer;
}

Json Sync(const Call& call)
{
  const Vo::ModuleProfile& profile = *call.town.state.profile;
  // "money" means gems, which are counted in the town, while the other three values are read from
  // the profile.
  return Json::Object({{"level", profile.level},
                       {"exp", profile.exp},
                       {"token", profile.token},
                       {"money", call.town.Count(Town::gems)}});
}

Json SaveLog(const Call& call)
{
  // All parameters are saved as one text, without a check of what they contain.
  call.world.store.SaveLog(call.town.userId(), call.world.now(), call.parameters.ToText());
  return Json::Object();
}

const Answers answers{
    {"game.init", Init}, {"game.sync", Sync}, {"visit.init", Visit}, {"statistics.saveLog", SaveLog}};

}  // namespace
