#include "core/ServerTime.h"
#include "engine/WindowName.h"
#include "gallery/Samples.h"
#include "guild/COCBigOrderGetBonusUI.h"
#include "guild/COCBigOrderMemberLeaderboardUI.h"
#include "guild/COCInfo.h"
#include "net/AppData.h"

namespace {

std::shared_ptr<Vo::CocMember> Member(int userId, const std::string& name, int face, int level, int points)
{
  const auto member = std::make_shared<Vo::CocMember>();
  member->userId = userId;
  member->name = name;
  member->userIcon = face;
  member->level = level;
  member->points = points;
  return member;
}

// The player is second, and his guild has reached two stages.
std::shared_ptr<COCInfo> Guild()
{
  const auto me = Member(AppData::USER_ID, "Bloomfield", 2, 12, 184);
  me->userPointsRankingList["2"] = {{"0", 1}, {"1", 2}, {"2", 6}};
  me->cocPointsRankingList["1"] = {{"0", 5}, {"1", 4}, {"2", 1}};
  me->cocPointsRankingList["2"] = {{"0", 3}, {"1", 6}, {"2", 4}};
  return COCInfo::Of(std::make_shared<Vo::Coc>(),
                     {{me, Member(1004, "Sunny Hollow", 5, 17, 12300), Member(1007, "Honeyfield", 8, 8, 140),
                       Member(1003, "The long valley behind the birches", 4, 12, 140),
                       Member(1008, "Pebblebrook", 9, 7, 23), Member(1009, "Dovecote", 10, 10, 0)}});
}

Args Rewards()
{
  const auto guild = Guild();
  const auto me = guild->GetCOCMemberInfo(AppData::USER_ID);
  me->listExBonusInfo()[0]->SelectBonus(1);
  me->listBaseBonusInfo()[0]->SelectBonus(1);
  me->listBaseBonusInfo()[1]->SelectBonus(0);
  return {
      std::make_shared<COCBigOrderGetBonusUI::OpenParam>(COCBigOrderGetBonusUI::OpenParam{guild, me, {}})};
}

Args Helpers(const std::shared_ptr<COCInfo>& guild)
{
  using Window = COCBigOrderMemberLeaderboardUI;
  return {std::make_shared<Window::OpenParam>(Window::OpenParam{guild})};
}

const Samples rewards{{WindowName::COCBigOrderGetBonusUI, Rewards},
                      {WindowName::COCBigOrderMemberLeaderboardUI, [] { return Helpers(Guild()); }},
                      {WindowName::COCBigOrderMemberLeaderboardUI,
                       [] { return Helpers(std::make_shared<COCInfo>()); }, "empty"}};

}  // namespace
