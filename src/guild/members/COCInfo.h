#pragma once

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

  const std::shared_ptr<Vo::Coc>& coc() const { return record_; }
  const COCLevelUpInfo& cocLevelUpInfo() const { return levelUp_; }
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
  const List<COCMemberInfo>& listMember() const { return members_; }
  const List<COCRequestedMemberInfo>& listRequestedMember() const { return requests_; }
  std::shared_ptr<COCMemberInfo> GetCOCMemberInfo(int userId) const;
  bool IsInCOC(int userId) const { return GetCOCMemberInfo(userId) != nullptr; }
  COCMemberRight GetCOCMemeberRight(int userId) const;
  std::shared_ptr<COCRequestedMemberInfo> GetCOCRequestedMemberInfo(int userId) const;
  void RefreshMember(const std::shared_ptr<Vo::CocMember>& cocMember);
  void __JoinMember(const std::shared_ptr<COCMemberInfo>& cocMemberInfo);
  COCNetStatus __JoinMember(int userId);  // a player who has asked to join

  // Does what the player has chosen to do with a member, or with somebody who asks to join. It calls back
  // with the result, but not when the server doesn't answer.
  void DoCOCMemberOP(int userId, const std::string& username, COCMemberOP op,
                     const Delegate<void(COCNetStatus)>& callback);

  int bigOrderId() const { return Number(&Vo::Coc::bigOrderId, -1); }
  int cocExpRewardsByBigOrder() const { return order_ ? order_->cocExp : 0; }
  int bigOrderScoreRewards() const { return order_ ? order_->score : 0; }
  std::string bigOrderTitle() const;
  std::string bigOrderText() const;
  std::string bigOrderResource() const { return order_ ? order_->icon : ""; }  // the name of a sprite
  const List<COCBigOrderRequestInfo>& bigOrderConditionList() const { return conditions_; }
  int leftNoCompleteConditionCount() const;
  int bigOrderScore() const { return Number(&Vo::Coc::points); }
  void AddBigOrderScore(int score) { Set(&Vo::Coc::points, bigOrderScore() + score); }
  // Members with points, and their places. Members with the same points have the same place: 1, 1, 2.
  std::vector<std::pair<int, std::shared_ptr<COCMemberInfo>>> listBigOrderLeaderboard() const;
  int GetMemberBigOrderRank(int userId) const;  // 0 without points

 private:
  int Number(int32_t Vo::Coc::*field, int otherwise = 0) const
  {
    return record_ ? (*record_).*field : otherwise;
  }
  void Set(int32_t Vo::Coc::*field, int value);
  void InitBigOrderCondition();
  void SortListMember();
  void CheckRequestedListByMemberList();

  void __RemoveMemberFromRequestList(int userId);
  void Ask(COCMemberOP op, int userId, const Delegate<void(COCNetStatus)>& callback);
  void Apply(COCMemberOP op, int userId, COCNetStatus status);

  std::shared_ptr<Vo::Coc> record_;
  COCLevelUpInfo levelUp_;
  std::vector<int> viceChairmen_;
  List<COCMemberInfo> members_;
  List<COCRequestedMemberInfo> requests_;
  List<COCBigOrderRequestInfo> conditions_;
  const Vd_coc_orderConfig* order_ = nullptr;
  std::string name_;
};
