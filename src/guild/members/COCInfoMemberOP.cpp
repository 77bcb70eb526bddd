// What the player does with the members of the guild. When the server has made a change, the same change is
// made here.

#include <algorithm>
#include <map>

#include "config/TextOf.h"
#include "engine/messages/Tell.h"
#include "guild/members/COCInfo.h"
#include "guild/members/COCInfoHelper.h"
#include "guild/members/COCNetHelper.h"
#include "items/goods/ID.h"
#include "items/town/SentText.h"
#include "platform/base/Format.h"
#include "session/DataManager.h"
#include "session/VisitInitReq.h"

namespace {

// Sends nothing itself. `confirmed` runs if the player agrees; if not, the caller still hears of
// it, through `callback` with Cancel.
void AskFirst(const char* question, const std::string& username, COCMemberOP op,
              const Delegate<void()>& confirmed, const COCInfo::OPCallback& callback)
{
  Tell::AskToLose(TextOf(question, {SentText::Quote(username)}),
                  ID::ToCOCMemberOPString(static_cast<int>(op)), "common_button_cancel", confirmed,
                  [callback] { callback(COCNetStatus::Cancel); });
}

}  // namespace

// Checks the operation against the member's right before a method is chosen, then calls that
// method through a pointer to member. The callback runs at once for a refusal or a visit, and
// later where the player or the server has to answer first. It doesn't run at all when
// COCNetHelper finds the same call still running.
void COCInfo::DoCOCMemberOP(int userId, const std::string& username, COCMemberOP op,
                            const OPCallback& callback)
{
  using Operation = void (COCInfo::*)(int, const std::string&, COCMemberRight, const OPCallback&);
  // Each operation that DoMemberOPConvert can allow needs a row here, since `at` throws for one
  // that isn't in the table.
  static const std::map<COCMemberOP, Operation> operations{
      {COCMemberOP::Confirm, &COCInfo::__Confirm},
      {COCMemberOP::Refuse, &COCInfo::__Refuse},
      {COCMemberOP::Visit, &COCInfo::__Visit},
      {COCMemberOP::Set_Chairman, &COCInfo::__SetChairman},
      {COCMemberOP::Set_ViceChairman, &COCInfo::__SetViceChairman},
      {COCMemberOP::Set_Member, &COCInfo::__SetMember},
      {COCMemberOP::Remove, &COCInfo::__KickoffMember}};
  const COCMemberRight right = GetCOCMemeberRight(userId);
  const auto allowed = COCInfoHelper::Instance()->DoMemberOPConvert(right, op);
  if (allowed != COCNetStatus::Success) return callback(allowed);
  if (!m_Coc) return callback(COCNetStatus::OPPermissionDenied);
  (this->*operations.at(op))(userId, username, right, callback);
}

// Makes the change when the server has agreed, and calls back with every answer.
COCInfo::OPCallback COCInfo::After(const std::function<void()>& change, const OPCallback& callback)
{
  // `self` keeps the guild alive until the answer comes, because the changes passed in hold only a
  // plain `this`.
  return [=, self = shared_from_this()](COCNetStatus status) {
    // The change comes before the callback, so the caller already finds the new state when it is
    // told of Success.
    if (status == COCNetStatus::Success) change();
    callback(status);
  };
}

// If the player doesn't want to join any more, or is in a guild already, only the request is removed.
void COCInfo::__Confirm(int userId, const std::string&, COCMemberRight, const OPCallback& callback)
{
  // With these two answers After makes no change, so the outdated request is dropped here.
  const auto answered = [=, this](COCNetStatus status) {
    if (status == COCNetStatus::PlayerCancelRequest || status == COCNetStatus::AlreadyInCOC)
      __RemoveMemberFromRequestList(userId);
    callback(status);
  };
  // `answered` stands in for the callback and passes each status on to it.
  COCNetHelper::Instance()->SendConfirm(userId, After([=, this] { __JoinMember(userId); }, answered));
}

void COCInfo::__Refuse(int userId, const std::string&, COCMemberRight, const OPCallback& callback)
{
  const auto remove = [=, this] { __RemoveMemberFromRequestList(userId); };
  COCNetHelper::Instance()->SendRefuse(userId, After(remove, callback));
}

void COCInfo::__RemoveMemberFromRequestList(int userId)
{
  std::erase(m_ListRequestedMember, GetCOCRequestedMemberInfo(userId));
}

void COCInfo::__Visit(int userId, const std::string&, COCMemberRight, const OPCallback& callback)
{
  // No answer is awaited; Success only says that the visit was started.
  DataManager::Instance()->EnterVisit(userId, VisitInitReq::Trigger_GH);
  callback(COCNetStatus::Success);
}

void COCInfo::__SetChairman(int userId, const std::string& username, COCMemberRight,
                            const OPCallback& callback)
{
  const auto change = [=, this] {
    Set(&Vo::Coc::chairmanUserId, userId);
    // The new chairman may have been a vice chairman and must not keep both roles.
    std::erase(m_ListViceChairmanUserId, userId);
    __SortListMember();
  };
  // After is called here already, before the question is shown, so the open dialog keeps the guild
  // alive too.
  const auto send = [userId, answered = After(change, callback)] {
    COCNetHelper::Instance()->SendCOCAuthorizeChairman(userId, answered);
  };
  AskFirst("coc_txt_setChairman", username, COCMemberOP::Set_Chairman, send, callback);
}

void COCInfo::__SetViceChairman(int userId, const std::string&, COCMemberRight, const OPCallback& callback)
{
  const auto change = [=, this] {
    // Removing the id first keeps it in the list only once: for user 5, a list of 5, 8 becomes 8,
    // 5.
    std::erase(m_ListViceChairmanUserId, userId);
    m_ListViceChairmanUserId.push_back(userId);
    __SortListMember();
  };
  COCNetHelper::Instance()->SendCOCAuthorizeViceChairman(userId, After(change, callback));
}

void COCInfo::__SetMember(int userId, const std::string&, COCMemberRight, const OPCallback& callback)
{
  const auto change = [=, this] {
    // A plain member has no list of roles here; taking the id out of the vice chairmen is the
    // whole change.
    std::erase(m_ListViceChairmanUserId, userId);
    __SortListMember();
  };
  COCNetHelper::Instance()->SendCOCAuthorizeMember(userId, After(change, callback));
}

void COCInfo::__KickoffMember(int userId, const std::string& username, COCMemberRight,
                              const OPCallback& callback)
{
  const auto change = [=, this] {
    std::erase(m_ListViceChairmanUserId, userId);
    // The count goes down only if a member was really removed, so someone who has already gone
    // from the list isn't subtracted twice.
    if (std::erase(m_ListMember, GetCOCMemberInfo(userId)) > 0)
      Set(&Vo::Coc::memberCount, Number(&Vo::Coc::memberCount) - 1);
  };
  const auto send = [userId, answered = After(change, callback)] {
    COCNetHelper::Instance()->SendCOCRemove(userId, answered);
  };
  AskFirst("coc_txt_remove", username, COCMemberOP::Remove, send, callback);
}
