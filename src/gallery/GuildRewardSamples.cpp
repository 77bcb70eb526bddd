/*
 * Builds guilds with invented members and points for the windows that follow a big order: the
 * ranking of guilds, the choice of rewards and the list of helpers. Guild makes the player's guild
 * with its six members, and the three sample functions start from it or are given it. Named makes
 * guilds without members, which serve as rivals and as a source of names and points.
 */
#include "core/time/ServerTime.h"
#include "engine/windows/WindowName.h"
#include "gallery/Samples.h"
#include "guild/bigorder/COCBigOrderBonusUI.h"
#include "guild/bigorder/COCBigOrderGetBonusUI.h"
#include "guild/bigorder/COCBigOrderInfo.h"
#include "guild/bigorder/COCBigOrderMemberLeaderboardUI.h"
#include "guild/members/COCInfo.h"
#include "net/AppData.h"

namespace {

// Makes one member record. The id decides who it is: the record with AppData::USER_ID is the one
// that Rewards looks up later.
std::shared_ptr<Vo::CocMember> Helper(int userId, const std::string& name, int face, int level, int points)
{
  const auto member = std::make_shared<Vo::CocMember>();
  member->userId = userId;
  member->name = name;
  member->userIcon = face;
  member->level = level;
  member->points = points;
  return member;
}

// The player is second, and the guild has reached two stages.
std::shared_ptr<COCInfo> Guild()
{
  // With 184 points the player comes after 12300 and before two members who share 140. The last
  // member has 0, so the list also covers a tie and somebody who hasn't helped.
  const auto me = Helper(AppData::USER_ID, "Bloomfield", 2, 12, 184);
  me->userPointsRankingList["2"] = {{"0", 1}, {"1", 2}, {"2", 6}};
  me->cocPointsRankingList["1"] = {{"0", 5}, {"1", 4}, {"2", 1}};
  me->cocPointsRankingList["2"] = {{"0", 3}, {"1", 6}, {"2", 4}};
  return COCInfo::Of(std::make_shared<Vo::Coc>(),
                     {{me, Helper(1004, "Sunny Hollow", 5, 17, 12300), Helper(1007, "Honeyfield", 8, 8, 140),
                       Helper(1003, "The long valley behind the birches", 4, 12, 140),
                       Helper(1008, "Pebblebrook", 9, 7, 23), Helper(1009, "Dovecote", 10, 10, 0)}});
}

std::shared_ptr<COCInfo> Named(const std::string& name, int sign, int colour, int level, int points)
{
  Vo::Coc coc;
  coc.name = name;
  coc.logoId = sign;
  coc.countryId = colour;
  coc.level = level;
  coc.points = points;
  return COCInfo::Of(std::make_shared<Vo::Coc>(coc));
}

Args Ranking()
{
  const auto guild = Guild();
  // Guild starts from a blank Vo::Coc, so the name, sign, level and points are filled in here from
  // a guild that is made only for this.
  guild->InitCoc(Named("Tulip Friends", 1, 4, 4, 4820)->coc());
  const auto round = std::make_shared<Vo::CocBigOrder>();
  round->bigOrderCdType = static_cast<int>(COCBigOrderPhase::Bonus);
  round->bigOrderCd = ServerTime::Now() + 30 * 3600;
  const auto order = std::make_shared<COCBigOrderInfo>();
  // The guilds are listed from most points to fewest, and the player's guild is second with 4820.
  // The same `guild` object goes into this list and into the window's parameters, so both refer to
  // one guild.
  order->Init(round, {Named("Bee Street", 2, 1, 5, 126420), guild, Named("The Foxes", 4, 2, 3, 4105),
                      Named("Kites over Mill", 5, 3, 2, 2980), Named("Acorn Yard", 3, 1, 3, 2210),
                      Named("Twenty-four long letters", 6, 2, 1, 1675), Named("Moss", 1, 2, 1, 35)});
  return {std::make_shared<COCBigOrderBonusUI::OpenParam>(COCBigOrderBonusUI::OpenParam{order, guild})};
}

Args Rewards()
{
  const auto guild = Guild();
  const auto me = guild->GetCOCMemberInfo(AppData::USER_ID);
  // Some rewards are chosen beforehand. The indexes need at least one entry in listExBonusInfo and
  // two in listBaseBonusInfo, so keep that in mind when changing the ranking lists in Guild.
  me->listExBonusInfo()[0]->SelectBonus(1);
  me->listBaseBonusInfo()[0]->SelectBonus(1);
  me->listBaseBonusInfo()[1]->SelectBonus(0);
  return {
      std::make_shared<COCBigOrderGetBonusUI::OpenParam>(COCBigOrderGetBonusUI::OpenParam{guild, me, {}})};
}

// Takes the guild as an argument so that the same window can be shown with six members and with a
// blank COCInfo.
Args Helpers(const std::shared_ptr<COCInfo>& guild)
{
  using Window = COCBigOrderMemberLeaderboardUI;
  return {std::make_shared<Window::OpenParam>(Window::OpenParam{guild})};
}

REGISTER Samples{{WindowName::COCBigOrderBonusUI, Ranking},
                 {WindowName::COCBigOrderGetBonusUI, Rewards},
                 {WindowName::COCBigOrderMemberLeaderboardUI, [] { return Helpers(Guild()); }},
                 {WindowName::COCBigOrderMemberLeaderboardUI,
                  [] { return Helpers(std::make_shared<COCInfo>()); }, "empty"}};

}  // namespace
