// What the player does with the members of the guild.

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

void COCInfo::DoCOCMemberOP(int userId, const std::string& username, COCMemberOP op,
                            const Delegate<void(COCNetStatus)>& callback)
{
  const auto allowed = COCInfoHelper::Instance()->DoMemberOPConvert(GetCOCMemeberRight(userId), op);
  if (allowed != COCNetStatus::Success) return callback(allowed);
  if (!record_) return callback(COCNetStatus::OPPermissionDenied);
  if (op == COCMemberOP::Visit) {
    DataManager::Instance()->EnterVisit(userId, VisitInitReq::Trigger_GH);
    return callback(COCNetStatus::Success);
  }
  const std::string question = op == COCMemberOP::Set_Chairman ? "coc_txt_setChairman"
                               : op == COCMemberOP::Remove     ? "coc_txt_remove"
                                                               : "";
  if (question.empty()) return Ask(op, userId, callback);
  Tell::AskToLose(
      TextOf(question, {SentText::Quote(username)}), ID::ToCOCMemberOPString(static_cast<int>(op)),
      "common_button_cancel", [=, self = shared_from_this()] { self->Ask(op, userId, callback); },
      [callback] { callback(COCNetStatus::Cancel); });
}

void COCInfo::Ask(COCMemberOP op, int userId, const Delegate<void(COCNetStatus)>& callback)
{
  using Send = void (COCNetHelper::*)(int, const COCNetHelper::Callback<>&);
  static const std::map<COCMemberOP, Send> calls{
      {COCMemberOP::Confirm, &COCNetHelper::SendConfirm},
      {COCMemberOP::Refuse, &COCNetHelper::SendRefuse},
      {COCMemberOP::Set_Chairman, &COCNetHelper::SendCOCAuthorizeChairman},
      {COCMemberOP::Set_ViceChairman, &COCNetHelper::SendCOCAuthorizeViceChairman},
      {COCMemberOP::Set_Member, &COCNetHelper::SendCOCAuthorizeMember},
      {COCMemberOP::Remove, &COCNetHelper::SendCOCRemove}};
  const auto answered = [=, self = shared_from_this()](COCNetStatus status) {
    self->Apply(op, userId, status);
    callback(status);
  };
  (COCNetHelper::Instance()->*calls.at(op))(userId, answered);
}

// Makes the same change here that the server has made. If a player doesn't want to join any more, or is in a
// guild already, only the request is removed.
void COCInfo::Apply(COCMemberOP op, int userId, COCNetStatus status)
{
  const bool isGone = status == COCNetStatus::PlayerCancelRequest || status == COCNetStatus::AlreadyInCOC;
  if (op == COCMemberOP::Confirm && isGone) return __RemoveMemberFromRequestList(userId);
  if (status != COCNetStatus::Success) return;
  if (op == COCMemberOP::Confirm) {
    __JoinMember(userId);
    return;
  }
  if (op == COCMemberOP::Refuse) return __RemoveMemberFromRequestList(userId);
  std::erase(viceChairmen_, userId);
  if (op == COCMemberOP::Set_Chairman) Set(&Vo::Coc::chairmanUserId, userId);
  if (op == COCMemberOP::Set_ViceChairman) viceChairmen_.push_back(userId);
  if (op == COCMemberOP::Remove && std::erase(members_, GetCOCMemberInfo(userId)) > 0) {
    Set(&Vo::Coc::memberCount, Number(&Vo::Coc::memberCount) - 1);
  }
  SortListMember();
}

void COCInfo::__RemoveMemberFromRequestList(int userId)
{
  std::erase(requests_, GetCOCRequestedMemberInfo(userId));
}
