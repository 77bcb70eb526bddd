// Answers "game.guide", which saves the steps of the beginner's guide. The game reads them at the next login.

#include <algorithm>

#include "config/data/npcs.h"
#include "server/net/Answers.h"

namespace {

constexpr const char* doneSteps = "USER_INFO_TYPE_GUIDE_INFO";

Reply Guide(const Call& call)
{
  const auto& group = call.Row(&Vd_game_guideConfig::guideGroup, 1);
  const std::string step = std::to_string(group.guideGroup) + "_" + std::to_string(call.Number(2));
  auto done = call.town.ReadInfo<std::vector<std::string>>(doneSteps);
  if (std::find(done.begin(), done.end(), step) == done.end()) done.push_back(step);
  call.town.WriteInfo(doneSteps, done);
  return {};
}

REGISTER Answers{{"game.guide", Guide}};

}  // namespace
