#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "config/data/orders.h"
#include "guild/bigorder/COCBigOrderRequestInfo.h"
#include "guild/members/COCLevelUpInfo.h"
#include "guild/members/COCMemberInfo.h"
#include "guild/members/COCNetStatus.h"
#include "guild/members/COCRequestedMemberInfo.h"
#include "platform/base/Delegate.h"

// One guild: its record, its members, the players who ask to join, and what its big order still needs. Newer
// data from the server is copied into the same object, so windows can keep it. Functions that change the
// guild are called after the server has made the same change. Without a record numbers are 0 and texts are
// empty, unless a comment says otherwise.
class COCInfo : public std::enable_shared_from_this<COCInfo> {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;
  template <class T>
  using MaybeList = std::optional<List<T>>;  // none when the answer doesn't contain the list
  using OPCallback = Delegate<void(COCNetStatus)>;

  static std::shared_ptr<COCInfo> Of(std::shared_ptr<Vo::Coc> coc,
                                     const MaybeList<Vo::CocMember>& cocMemberList = {},
                                     const List<Vo::CocRequested>& cocRequestedList = {});
  void Init(std::shared_ptr<Vo::Coc> coc, const MaybeList<Vo::CocMember>& cocMemberList,
            const List<Vo::CocRequested>& cocRequestedList);
  void InitCoc(std::shared_ptr<Vo::Coc> coc);
  void InitMember(const MaybeList<Vo::CocMember>& cocMemberList);
  void InitMember(List<COCMemberInfo> members);
  void InitRequestedMember(const List<Vo::CocRequested>& cocRequestedList);
  void InitRequestedMember(List<COCRequestedMemberInfo> requested);
  void CopyFrom(const std::shared_ptr<COCInfo>& cocInfo);

  const std::shared_ptr<Vo::Coc>& coc() const { return m_Coc; }
  const COCLevelUpInfo& cocLevelUpInfo() const { return m_LevelUpInfo; }
  int cocId() const { return Number(&Vo::Coc::cocId); }
  int cocCreateTime() const { return Number(&Vo::Coc::createTime); }
  std::string cocName() const;
  int cocLevel() const { return Number(&Vo::Coc::level, -1); }
  int cocExp() const { return Number(&Vo::Coc::exp); }
  int cocMemberUpperLimit() const;
  int cocMemberCount() const;
  int cocCountryId() const { return Number(&Vo::Coc::countryId); }
  int cocLogo() const { return Number(&Vo::Coc::logoId); }
  COCJoinType cocJoinType() const { return static_cast<COCJoinType>(Number(&Vo::Coc::joinType, 1)); }
  int cocJoinLevelLimit() const { return Number(&Vo::Coc::joinLevelRequire); }

  void ChangeLogo(int newLogo) { Set(&Vo::Coc::logoId, newLogo); }
  void ChangeJoinType(COCJoinType type) { Set(&Vo::Coc::joinType, static_cast<int>(type)); }
  void ChangeJoinLevelLimit(int joinLevelLimit) { Set(&Vo::Coc::joinLevelRequire, joinLevelLimit); }
  void ChangeCountry(int country) { Set(&Vo::Coc::countryId, country); }
  void AddExp(int exp);  // can raise the level, but never lowers it

  // Sorted: the head, the deputies, the others.
  const List<COCMemberInfo>& listMember() const { return m_ListMember; }
  const List<COCRequestedMemberInfo>& listRequestedMember() const { return m_ListRequestedMember; }
  std::shared_ptr<COCMemberInfo> GetCOCMemberInfo(int userId) const;
  bool IsInCOC(int userId) const { return GetCOCMemberInfo(userId) != nullptr; }
  COCMemberRight GetCOCMemeberRight(int userId) const;
  std::shared_ptr<COCRequestedMemberInfo> GetCOCRequestedMemberInfo(int userId) const;
  void RefreshMember(const std::shared_ptr<Vo::CocMember>& cocMember);
  void __JoinMember(const std::shared_ptr<COCMemberInfo>& cocMemberInfo);
  COCNetStatus __JoinMember(int userId);  // a player who has asked to join

  // Does what the player has chosen to do with a member, or with somebody who asks to join. It calls back
  // with the result, but not when the server doesn't answer.
  void DoCOCMemberOP(int userId, const std::string& username, COCMemberOP op, const OPCallback& callback);

  int bigOrderId() const { return Number(&Vo::Coc::bigOrderId, -1); }
  int cocExpRewardsByBigOrder() const { return m_COCOrderConfig ? m_COCOrderConfig->cocExp : 0; }
  int bigOrderScoreRewards() const { return m_COCOrderConfig ? m_COCOrderConfig->score : 0; }
  std::string bigOrderTitle() const;
  std::string bigOrderText() const;
  // The name of a sprite
  std::string bigOrderResource() const { return m_COCOrderConfig ? m_COCOrderConfig->icon : ""; }
  const List<COCBigOrderRequestInfo>& bigOrderConditionList() const { return m_ListBigOrderCondition; }
  int leftNoCompleteConditionCount() const;
  int bigOrderScore() const { return Number(&Vo::Coc::points); }
  void AddBigOrderScore(int score) { Set(&Vo::Coc::points, bigOrderScore() + score); }
  // Members with points, and their places. Members with the same points have the same place: 1, 1, 2.
  std::vector<std::pair<int, std::shared_ptr<COCMemberInfo>>> listBigOrderLeaderboard() const;
  int GetMemberBigOrderRank(int userId) const;  // 0 without points

 private:
  int Number(int32_t Vo::Coc::*field, int otherwise = 0) const { return m_Coc ? (*m_Coc).*field : otherwise; }
  void Set(int32_t Vo::Coc::*field, int value);
  void __InitBigOrderCondition();
  void __SortListMember();
  void __CheckRequestedListByMemberList();

  // One for each `COCMemberOP`. `right` is what the player was before.
  void __Confirm(int userId, const std::string& username, COCMemberRight right, const OPCallback& callback);
  void __Refuse(int userId, const std::string& username, COCMemberRight right, const OPCallback& callback);
  void __Visit(int userId, const std::string& username, COCMemberRight right, const OPCallback& callback);
  void __SetChairman(int userId, const std::string& username, COCMemberRight right,
                     const OPCallback& callback);
  void __SetViceChairman(int userId, const std::string& username, COCMemberRight right,
                         const OPCallback& callback);
  void __SetMember(int userId, const std::string& username, COCMemberRight right, const OPCallback& callback);
  void __KickoffMember(int userId, const std::string& username, COCMemberRight right,
                       const OPCallback& callback);
  void __RemoveMemberFromRequestList(int userId);
  OPCallback After(const std::function<void()>& change, const OPCallback& callback);

  std::shared_ptr<Vo::Coc> m_Coc;
  COCLevelUpInfo m_LevelUpInfo;
  std::vector<int> m_ListViceChairmanUserId;
  List<COCMemberInfo> m_ListMember;
  List<COCRequestedMemberInfo> m_ListRequestedMember;
  List<COCBigOrderRequestInfo> m_ListBigOrderCondition;
  const Vd_coc_orderConfig* m_COCOrderConfig = nullptr;
  std::string m_COCName;
};
