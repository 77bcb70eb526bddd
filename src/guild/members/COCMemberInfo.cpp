/*
 * Wraps the server's record of one member and works out from it the state of the gift request and
 * the rewards of the big order. Init takes the record and builds three lists of rewards, which
 * later calls search or change. Claim, GetGift and the like write to the shared record itself, so
 * others who hold it see the change. The record has only the beginning of a time and its type;
 * EndOf adds the configured length.
 */
#include "guild/members/COCMemberInfo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/constants.h"
#include "core/time/ServerTime.h"
#include "guild/members/COCInfo.h"
#include "items/goods/ID.h"
#include "platform/base/Text.h"

namespace {

// Makes an object for each stage or place, with the rewards to choose from.
template <class Row>
std::vector<std::shared_ptr<Row>> BonusRows(const Vo::IntMapMap& offers)
{
  std::vector<std::shared_ptr<Row>> rows;
  for (const auto& [key, choices] : offers) {
    // Keys are text. One that isn't a number is left out together with its rewards.
    const auto number = Text::ToNumber<int>(key);
    if (!number) continue;
    std::vector<int> bonuses;
    for (const auto& [place, bonus] : choices) bonuses.push_back(bonus);
    rows.push_back(std::make_shared<Row>());
    rows.back()->Init(*number, bonuses);
  }
  return rows;
}

}  // namespace

void COCMemberInfo::Init(std::shared_ptr<Vo::CocMember> cocMember, const std::shared_ptr<COCInfo>& cocInfo)
{
  // The record must be in place first, as the lists below are built from it.
  m_CocMember = std::move(cocMember);
  m_COCInfo = cocInfo;
  InitBigOrderBaseBonus();
  InitBigOrderExBonus();
  m_COCMemberName = m_CocMember ? ID::ParseUnicodeZhString(m_CocMember->name) : "";
  InitPersonalBonus();
}

void COCMemberInfo::Init(int cocId, const Vo::CocRequested* cocRequestedMember,
                         const std::shared_ptr<COCInfo>& cocInfo)
{
  if (!cocRequestedMember) return;
  // Turns the request into a member's record, so that both kinds of people go through the same
  // Init.
  const auto member = std::make_shared<Vo::CocMember>();
  member->cocId = cocId;
  member->userId = cocRequestedMember->userId;
  member->name = Text::Trim(cocRequestedMember->townName, "\"");
  member->level = cocRequestedMember->level;
  Init(member, cocInfo);
}

void COCMemberInfo::InitBigOrderBaseBonus()
{
  m_ListBaseBonusInfo =
      BonusRows<COCBigOrderBaseBonusInfo>(m_CocMember ? m_CocMember->cocPointsRankingList : Vo::IntMapMap());
}

void COCMemberInfo::InitBigOrderExBonus()
{
  m_ListExBonusInfo =
      BonusRows<COCBigOrderExBonusInfo>(m_CocMember ? m_CocMember->userPointsRankingList : Vo::IntMapMap());
}

// The record tells by their index in the table which rewards were taken.
void COCMemberInfo::InitPersonalBonus()
{
  m_ListPersonalBonusInfo.clear();
  // Each row of the table gets an object that counts as not taken, even without a record.
  for (const auto& row : ConfigManager::FindTable<Vd_coc_order_bonus_personalConfig>()) {
    m_ListPersonalBonusInfo.push_back(std::make_shared<COCBigOrderPersonalBonusInfo>());
    m_ListPersonalBonusInfo.back()->Init(row.indexId, false);
  }
  if (!m_CocMember) return;
  constexpr int taken = 0;
  for (const auto& [key, state] : m_CocMember->pointsAchievementList) {
    // The key is a position in the list, unlike the `indexId` that GetPersonalBonusInfo searches
    // by. With 3 rows only 0 to 2 are used; other keys are skipped.
    const auto place = Text::ToNumber<int>(key);
    const bool isRow = place && *place >= 0 && static_cast<size_t>(*place) < m_ListPersonalBonusInfo.size();
    if (isRow && state == taken) m_ListPersonalBonusInfo[*place]->AcceptRewards();
  }
}

std::string COCMemberInfo::townName() const
{
  return std::string(Text::Trim(m_COCMemberName, "\""));
}

COCMemberRight COCMemberInfo::memberRight() const
{
  // The guild is held weakly, so it may be gone, or may never have been given.
  const auto mine = cocInfo();
  return mine ? mine->GetCOCMemeberRight(userId()) : COCMemberRight::None;
}

COCClaimPhase COCMemberInfo::claimPhase() const
{
  if (!m_CocMember) return COCClaimPhase::None;
  // A request runs only while something is still asked for and its time isn't over. `cd` belongs
  // to one type at a time, so the wait shows only after ClaimFinish or a record that says so.
  if (leftAskGiftNum() >= 1 && leftAskGiftTime() > 0) return COCClaimPhase::ClaimCD;
  return leftAskGiftCDTime() > 0 ? COCClaimPhase::WaitNextClaimCD : COCClaimPhase::Idle;
}

int COCMemberInfo::EndOf(COCClaimCDType type, int length) const
{
  // A beginning of 1000 and a length of 300 give 1300, so at 1100 there are 200 left. For the
  // other type the end is 0, which makes the time left negative.
  return m_CocMember && m_CocMember->cdType == static_cast<int>(type) ? m_CocMember->cd + length : 0;
}

int COCMemberInfo::askGiftEndTime() const
{
  const auto* row = ConfigManager::Find<Vd_gameConfig>();
  return EndOf(COCClaimCDType::ClaimCD, row ? row->donationStayTime : 0);
}

int COCMemberInfo::leftAskGiftTime() const
{
  return askGiftEndTime() - ServerTime::Now();
}

int COCMemberInfo::askGiftCDEndTime() const
{
  const auto* row = ConfigManager::Find<Vd_gameConfig>();
  return EndOf(COCClaimCDType::NextClaimCD, row ? row->donationCd : 0);
}

int COCMemberInfo::leftAskGiftCDTime() const
{
  return askGiftCDEndTime() - ServerTime::Now();
}

std::vector<std::string> COCMemberInfo::donors() const
{
  std::vector<std::string> names;
  if (!m_CocMember) return names;
  for (const auto& [key, donor] : m_CocMember->donors) names.push_back(donor);
  return names;
}

void COCMemberInfo::Claim(int itemDefId, int count)
{
  if (!m_CocMember) return;
  m_CocMember->giftItemId = itemDefId;
  m_CocMember->askNum = count;
  m_CocMember->cdType = static_cast<int>(COCClaimCDType::ClaimCD);
  m_CocMember->cd = ServerTime::Now();
}

void COCMemberInfo::ClaimFinish()
{
  if (!m_CocMember) return;
  // The same field now holds the beginning of the wait, so askGiftEndTime is 0 from here on.
  m_CocMember->cdType = static_cast<int>(COCClaimCDType::NextClaimCD);
  m_CocMember->cd = ServerTime::Now();
}

void COCMemberInfo::Change(int32_t Vo::CocMember::*field, int by)
{
  if (m_CocMember) (*m_CocMember).*field += by;
}

void COCMemberInfo::GetGift(int count)
{
  // The larger of the two negative numbers is the smaller step, so the count stops at 0: taking 5
  // when 3 are left gives max(-5, -3) = -3.
  Change(&Vo::CocMember::giftNum, std::max(-count, -leftGiftNum()));
}

void COCMemberInfo::MinusAskNum(int count)
{
  Change(&Vo::CocMember::askNum, std::max(-count, -leftAskGiftNum()));
}

void COCMemberInfo::AddGiftSumNum(int count)
{
  Change(&Vo::CocMember::giftSumNum, count);
}

void COCMemberInfo::AddBigOrderPoints(int points)
{
  Change(&Vo::CocMember::points, points);
}

int COCMemberInfo::maxBaseBonusInfoCount()
{
  // Counts the rows of the table, not the rewards that a member was offered.
  return static_cast<int>(ConfigManager::FindTable<Vd_coc_order_bonus_baseConfig>().size());
}

std::shared_ptr<COCBigOrderPersonalBonusInfo> COCMemberInfo::GetPersonalBonusInfo(int indexId) const
{
  const auto found = std::ranges::find_if(m_ListPersonalBonusInfo,
                                          [&](const auto& bonus) { return bonus->bonusIndex() == indexId; });
  return found == m_ListPersonalBonusInfo.end() ? nullptr : *found;
}

bool COCMemberInfo::IsGotScoreRewards(int indexId) const
{
  const auto bonus = GetPersonalBonusInfo(indexId);
  return bonus && bonus->hasGot();
}

void COCMemberInfo::AcceptScoreRewards(int indexId)
{
  if (const auto bonus = GetPersonalBonusInfo(indexId)) bonus->AcceptRewards();
}

void COCMemberInfo::AcceptRankingBonus()
{
  if (!m_CocMember) return;
  // The record is emptied too, so that another Init with it doesn't bring the rewards back.
  // Rebuilding from the empty maps makes CanAcceptBonus false.
  m_CocMember->cocPointsRankingList.clear();
  m_CocMember->userPointsRankingList.clear();
  InitBigOrderBaseBonus();
  InitBigOrderExBonus();
}
