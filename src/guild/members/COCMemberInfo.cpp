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
  record = std::move(cocMember);
  guild = cocInfo;
  InitBigOrderBaseBonus();
  InitBigOrderExBonus();
  name = record ? ID::ParseUnicodeZhString(record->name) : "";
  InitPersonalBonus();
}

void COCMemberInfo::Init(int cocId, const Vo::CocRequested* cocRequestedMember,
                         const std::shared_ptr<COCInfo>& cocInfo)
{
  if (!cocRequestedMember) return;
  const auto member = std::make_shared<Vo::CocMember>();
  member->cocId = cocId;
  member->userId = cocRequestedMember->userId;
  member->name = Text::Trim(cocRequestedMember->townName, "\"");
  member->level = cocRequestedMember->level;
  Init(member, cocInfo);
}

void COCMemberInfo::InitBigOrderBaseBonus()
{
  baseBonuses_ = BonusRows<COCBigOrderBaseBonusInfo>(record ? record->cocPointsRankingList : Vo::IntMapMap());
}

void COCMemberInfo::InitBigOrderExBonus()
{
  exBonuses_ = BonusRows<COCBigOrderExBonusInfo>(record ? record->userPointsRankingList : Vo::IntMapMap());
}

// The record tells by their index in the table which rewards were taken.
void COCMemberInfo::InitPersonalBonus()
{
  personalBonuses_.clear();
  for (const auto& row : ConfigManager::FindTable<Vd_coc_order_bonus_personalConfig>()) {
    personalBonuses_.push_back(std::make_shared<COCBigOrderPersonalBonusInfo>());
    personalBonuses_.back()->Init(row.indexId, false);
  }
  if (!record) return;
  constexpr int taken = 0;
  for (const auto& [key, state] : record->pointsAchievementList) {
    const auto place = Text::ToNumber<int>(key);
    const bool isRow = place && *place >= 0 && static_cast<size_t>(*place) < personalBonuses_.size();
    if (isRow && state == taken) personalBonuses_[*place]->AcceptRewards();
  }
}

std::string COCMemberInfo::townName() const
{
  return std::string(Text::Trim(name, "\""));
}

COCMemberRight COCMemberInfo::memberRight() const
{
  const auto mine = cocInfo();
  return mine ? mine->GetCOCMemeberRight(userId()) : COCMemberRight::None;
}

COCClaimPhase COCMemberInfo::claimPhase() const
{
  if (!record) return COCClaimPhase::None;
  if (leftAskGiftNum() >= 1 && leftAskGiftTime() > 0) return COCClaimPhase::ClaimCD;
  return leftAskGiftCDTime() > 0 ? COCClaimPhase::WaitNextClaimCD : COCClaimPhase::Idle;
}

int COCMemberInfo::EndOf(COCClaimCDType type, int length) const
{
  return record && record->cdType == static_cast<int>(type) ? record->cd + length : 0;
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
  if (!record) return names;
  for (const auto& [key, donor] : record->donors) names.push_back(donor);
  return names;
}

void COCMemberInfo::Claim(int itemDefId, int count)
{
  if (!record) return;
  record->giftItemId = itemDefId;
  record->askNum = count;
  record->cdType = static_cast<int>(COCClaimCDType::ClaimCD);
  record->cd = ServerTime::Now();
}

void COCMemberInfo::ClaimFinish()
{
  if (!record) return;
  record->cdType = static_cast<int>(COCClaimCDType::NextClaimCD);
  record->cd = ServerTime::Now();
}

void COCMemberInfo::Change(int32_t Vo::CocMember::*field, int by)
{
  if (record) (*record).*field += by;
}

void COCMemberInfo::GetGift(int count)
{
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
  return static_cast<int>(ConfigManager::FindTable<Vd_coc_order_bonus_baseConfig>().size());
}

std::shared_ptr<COCBigOrderPersonalBonusInfo> COCMemberInfo::GetPersonalBonusInfo(int indexId) const
{
  const auto found = std::ranges::find_if(personalBonuses_,
                                          [&](const auto& bonus) { return bonus->bonusIndex() == indexId; });
  return found == personalBonuses_.end() ? nullptr : *found;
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
  if (!record) return;
  record->cocPointsRankingList.clear();
  record->userPointsRankingList.clear();
  InitBigOrderBaseBonus();
  InitBigOrderExBonus();
}
