#pragma once

#include <memory>
#include <string>
#include <vector>

#include "guild/bigorder/COCBigOrderBonusInfo.h"
#include "items/town/COCTypes.h"
#include "net/records/guild.h"
#include "platform/base/Enum.h"

class COCInfo;

// Which time `CocMember::cd` is the beginning of.
ENUM(COCClaimCDType, ClaimCD = 1, NextClaimCD)
// Whether a member can ask for gifts, is asking now, or has to wait.
ENUM(COCClaimPhase, None, Idle, ClaimCD, WaitNextClaimCD)

// One member of a guild: who it is, the gift that the member asks for, and the rewards from the big order.
// Without a record numbers are -1 or 0. Functions that change the member are called after the server has made
// the same change.
class COCMemberInfo {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  // Can be called again with newer data about the same member.
  void Init(std::shared_ptr<Vo::CocMember> cocMember, const std::shared_ptr<COCInfo>& cocInfo);
  void Init(int cocId, const Vo::CocRequested* cocRequestedMember, const std::shared_ptr<COCInfo>& cocInfo);
  void InitBigOrderBaseBonus();
  void InitBigOrderExBonus();

  std::shared_ptr<COCInfo> cocInfo() const { return m_COCInfo.lock(); }
  const std::shared_ptr<Vo::CocMember>& cocMember() const { return m_CocMember; }
  int userId() const { return Number(&Vo::CocMember::userId, -1); }
  int headIcon() const { return Number(&Vo::CocMember::userIcon); }
  int cocId() const { return Number(&Vo::CocMember::cocId, -1); }
  std::string townName() const;
  int userLevel() const { return Number(&Vo::CocMember::level); }
  int joinTime() const { return Number(&Vo::CocMember::joinTime, -1); }
  COCMemberRight memberRight() const;
  int totalFinishedMissionCount() const { return Number(&Vo::CocMember::totalMissionNum); }

  COCClaimPhase claimPhase() const;
  int giftItemDefId() const { return Number(&Vo::CocMember::giftItemId, -1); }
  int leftAskGiftNum() const { return Number(&Vo::CocMember::askNum); }
  int askGiftEndTime() const;
  int leftAskGiftTime() const;  // below 0 when it is over, also in `leftAskGiftCDTime`
  int askGiftCDEndTime() const;
  int leftAskGiftCDTime() const;
  std::vector<std::string> donors() const;
  // Gifts from others that the member hasn't taken yet.
  int leftGiftNum() const { return Number(&Vo::CocMember::giftNum); }
  int giftSumNum() const { return Number(&Vo::CocMember::giftSumNum); }
  void Claim(int itemDefId, int count);
  void ClaimFinish();
  void GetGift(int count);
  void MinusAskNum(int count);
  void AddGiftSumNum(int count);

  int bigOrderPoints() const { return Number(&Vo::CocMember::points); }
  void AddBigOrderPoints(int points);
  const List<COCBigOrderPersonalBonusInfo>& listPersonalBonusInfo() const { return m_ListPersonalBonusInfo; }
  const List<COCBigOrderBaseBonusInfo>& listBaseBonusInfo() const { return m_ListBaseBonusInfo; }
  const List<COCBigOrderExBonusInfo>& listExBonusInfo() const { return m_ListExBonusInfo; }
  static int maxBaseBonusInfoCount();
  std::shared_ptr<COCBigOrderPersonalBonusInfo> GetPersonalBonusInfo(int indexId) const;
  bool IsGotScoreRewards(int indexId) const;
  void AcceptScoreRewards(int indexId);
  bool CanAcceptBonus() const { return !m_ListBaseBonusInfo.empty() || !m_ListExBonusInfo.empty(); }
  void AcceptRankingBonus();  // removes all `BaseBonus` and `ExBonus`: they were taken

 private:
  int Number(int32_t Vo::CocMember::*field, int otherwise = 0) const
  {
    return m_CocMember ? (*m_CocMember).*field : otherwise;
  }
  void Change(int32_t Vo::CocMember::*field, int by);
  int EndOf(COCClaimCDType type, int length) const;
  void InitPersonalBonus();

  std::shared_ptr<Vo::CocMember> m_CocMember;
  std::weak_ptr<COCInfo> m_COCInfo;
  std::string m_COCMemberName;
  List<COCBigOrderPersonalBonusInfo> m_ListPersonalBonusInfo;
  List<COCBigOrderBaseBonusInfo> m_ListBaseBonusInfo;
  List<COCBigOrderExBonusInfo> m_ListExBonusInfo;
};
