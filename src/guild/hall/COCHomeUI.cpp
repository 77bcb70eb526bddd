/*
 * Fills the guild page with rows for join requests and members, and turns taps on them into guild
 * operations. Show draws what COCHelper already knows and draws again when the server's answer
 * replaces m_COCInfo. __RefreshUI writes the info panel, then the rows, and the help marks come
 * last. An operation from a row or from m_OPUI acts on the shared m_COCInfo and is followed by
 * another __RefreshUI, which scrolls back to the start if the member count has changed.
 */
#include "guild/hall/COCHomeUI.h"

#include <algorithm>

#include "core/time/ServerTime.h"
#include "guild/hall/COCHomeInfoUI.h"
#include "guild/hall/COCMemberOPUI.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCInfoHelper.h"
#include "guild/members/COCNetHelper.h"
#include "items/goods/ID.h"
#include "items/town/FriendProxy.h"
#include "net/AppData.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/input/Collider.h"
#include "platform/input/Input.h"
#include "platform/scene/Show.h"
#include "platform/widgets/EventListener.h"
#include "ui/parts/Utility.h"

REFLECT(COCHomeUI, COCSubUI, m_InfoUI, m_GridCOCMember, m_GridCOCMemberTemplate, m_SVCOCMember, m_OPUI)

namespace {

// Members who joined in the last two days come first. Otherwise the order is head, deputies, members.
std::vector<std::shared_ptr<COCMemberInfo>> Ordered(const COCInfo& guild)
{
  constexpr int newcomer = 172800;
  auto members = guild.listMember();
  std::ranges::stable_sort(members, {}, [](const auto& member) {
    const bool isNew = ServerTime::Now() - member->joinTime() < newcomer;
    // The first part of the pair decides, and false sorts before true. Someone who joined an hour
    // ago gets (false, Member), as 3600 < 172800, and stands above a long-standing head with
    // (true, Chairman). Members with equal keys keep the guild's own order because the sort is
    // stable.
    return std::pair(!isNew, member->memberRight());
  });
  return members;
}

// The row's name is the user id of its player.
void FillRow(const Ref<Object>& row, int userId, int face, int level, const std::string& town)
{
  // UpdateMemberRedStateUI reads this name back as a number to learn whose help mark the row
  // carries.
  row->name = std::to_string(userId);
  Utility::RefreshUserHeadUI(row, face, level, "", town);
}

// Setting onClick replaces the handler of an earlier filling, so a row that is used again acts for
// its new player.
void OnTap(const Ref<Object>& row, const char* button, const Delegate<void(Object*)>& tap)
{
  if (const auto found = Utility::FindGameObject(row, button)) EventListener::Get(*found)->onClick = tap;
}

}  // namespace

// Shows the known data until the server has answered.
void COCHomeUI::Show()
{
  object()->SetActive(true);
  const auto known = COCHelper::Instance()->myCOCInfo();
  // A guild without a member list isn't drawn yet. The page then waits for the answer.
  if (known && !known->listMember().empty()) {
    m_COCInfo = known;
    __RefreshUI(true);
  }
  const auto received = [this](const std::shared_ptr<COCInfo>& guild) {
    // The answer can come after the page was hidden. Then it must neither redraw nor show a
    // message.
    if (!IsShowing()) return;
    if (!guild) return COCNetHelper::Instance()->ShowNetStatusInfo(COCNetStatus::NotInCOC);
    // The exchange returns the former guild. If the answer is the same object that was drawn
    // above, the rows are rewritten but the list stays where the player has scrolled it.
    const bool isNew = std::exchange(m_COCInfo, guild) != guild;
    __RefreshUI(isNew);
  };
  COCHelper::Instance()->GetMyCOCInfo({this, received}, true, true, true);
}

// The menu has its own active flag. If it weren't cleared here, an open menu could outlast the
// page or come back with it.
void COCHomeUI::Hide()
{
  m_OPUI->Hide();
  COCSubUI::Hide();
}

// The menu has to lie above the rows. For a baseDepth of 10 it is given 12, and its own
// RecalcDepth sets its panel to 13.
void COCHomeUI::RecalcDepth(int baseDepth)
{
  COCSubUI::RecalcDepth(baseDepth);
  m_OPUI->RecalcDepth(baseDepth + 2);
}

void COCHomeUI::__RefreshUI(bool resetPosition)
{
  m_InfoUI->Show(m_COCInfo);
  __RefreshMemberList(resetPosition);
}

void COCHomeUI::__RefreshMemberList(bool resetPosition)
{
  if (!m_COCInfo) return;
  const COCMemberRight mine = COCHelper::Instance()->myCOCMemberRight();
  const bool isLeader = mine == COCMemberRight::Chairman || mine == COCMemberRight::ViceChairman;
  const auto requests = isLeader ? m_COCInfo->listRequestedMember() : COCInfo::List<COCRequestedMemberInfo>();
  const auto members = Ordered(*m_COCInfo);
  // Requests and members share one grid. With 2 requests and 30 members there are 32 rows: 0 and 1
  // are the requests, 2 to 31 the members.
  const auto rows = Utility::ResizeByTemplate(m_GridCOCMember, m_GridCOCMemberTemplate,
                                              static_cast<int>(requests.size() + members.size()));
  size_t place = 0;
  for (const auto& request : requests) FillRequest(rows[place++], *request);
  for (const auto& member : members) FillMember(rows[place++], *member);
  if (resetPosition) m_SVCOCMember->ResetPosition();
  UpdateHelpInfoUI();
}

// FillRequest and FillMember set the same texts, pictures and visible parts to opposite states. A
// part changed in one must be set in the other too, or a reused row keeps traces of its former
// kind.
void COCHomeUI::FillRequest(const Ref<Object>& row, const COCRequestedMemberInfo& request)
{
  const int userId = request.userId();
  const std::string town(Text::Trim(request.townName(), "\""));
  FillRow(row, userId, 1, request.level(), town);
  Utility::SetText(row, "lb_coc_right", "");
  Utility::SetText(row, "lb_coc_no_right", ID::ToCOCMemberRightString(int(COCMemberRight::None)));
  Utility::SetPicture(row, "btn_background", "rank_list_bg_first");
  // A member shown earlier in this row may have left a tap handler on the background. Without the
  // collider it can't fire.
  Utility::FindComponent<Collider>(row, "btn_background")->SetEnabled(false);
  for (const char* part : {"task_root", "sprite_right", "sprite_more"})
    ::Show(Utility::FindGameObject(row, part), false);
  ::Show(Utility::FindGameObject(row, "request_op_root"), true);
  // The handlers run long after this call, so they hold copies of the id and the name instead of a
  // reference to the request.
  OnTap(row, "btn_confirm_request", {this, [=, this](Object*) { __OnBtnAgreeRequestClicked(userId, town); }});
  OnTap(row, "btn_cancel_request", {this, [=, this](Object*) { __OnBtnCancelRequestClicked(userId, town); }});
}

void COCHomeUI::FillMember(const Ref<Object>& row, const COCMemberInfo& member)
{
  const int userId = member.userId();
  const COCMemberRight right = member.memberRight();
  const std::string town = member.townName();
  const bool isMine = userId == AppData::USER_ID;
  const bool hasMenu = !isMine && !COCInfoHelper::Instance()->GetMemberOPList(right).empty();
  FillRow(row, userId, member.headIcon(), member.userLevel(), town);
  Utility::SetText(row, "lb_coc_right", ID::ToCOCMemberRightString(int(right)));
  Utility::SetText(row, "lb_coc_no_right", "");
  Utility::SetText(row, "lb_task_count", std::to_string(member.totalFinishedMissionCount()));
  Utility::SetPicture(row, "btn_background", "card");
  Utility::FindComponent<Collider>(row, "btn_background")->SetEnabled(true);
  // Ordinary members get the deputy picture too, but the next line hides it for them.
  Utility::SetPicture(row, "sprite_right", right == COCMemberRight::Chairman ? "guild_head" : "guild_deputy");
  ::Show(Utility::FindGameObject(row, "sprite_right"), right != COCMemberRight::Member);
  ::Show(Utility::FindGameObject(row, "sprite_more"), hasMenu);
  ::Show(Utility::FindGameObject(row, "task_root"), true);
  ::Show(Utility::FindGameObject(row, "request_op_root"), false);
  // This is set even for rows without a menu. __OnMemberClicked ignores the player's own row, and
  // the menu doesn't open when it has nothing to offer.
  OnTap(row, "btn_background", {this, [=, this](Object*) { __OnMemberClicked(userId, town); }});
}

void COCHomeUI::UpdateHelpInfoUI()
{
  std::vector<int> ids;
  for (const auto& member : m_COCInfo->listMember()) ids.push_back(member->userId());
  for (const auto& request : m_COCInfo->listRequestedMember()) ids.push_back(request->userId());
  std::erase_if(ids, [](int id) { return id <= 0; });
  // The marks are first drawn from what FriendProxy already knows, then once more when its answer
  // arrives.
  UpdateMemberRedStateUI();
  if (!ids.empty()) FriendProxy::Instance()->AskWhoNeedsHelp(ids, {this, &COCHomeUI::UpdateMemberRedStateUI});
}

void COCHomeUI::UpdateMemberRedStateUI()
{
  for (const auto& row : m_GridCOCMember->GetChildList()) {
    const auto userId = Text::ToNumber<int>(row->name);
    ::Show(row->Find("RedImg"), userId && FriendProxy::Instance()->IsNeedHelp(*userId));
  }
}

void COCHomeUI::__OnMemberClicked(int userId, const std::string& townName)
{
  if (userId == AppData::USER_ID) return;
  // The count is taken at the tap and compared after the operation. If it goes from 30 to 29, the
  // list returns to its start. If it stays at 30, the list keeps its position.
  const auto done = [this, before = m_COCInfo->cocMemberCount()] {
    __RefreshUI(m_COCInfo->cocMemberCount() != before);
  };
  m_OPUI->Show(Input::AveragePosition(), m_COCInfo, userId, townName, {this, done});
}

void COCHomeUI::__OnBtnAgreeRequestClicked(int userId, const std::string& townName)
{
  AnswerRequest(userId, townName, COCMemberOP::Confirm);
}

void COCHomeUI::__OnBtnCancelRequestClicked(int userId, const std::string& townName)
{
  AnswerRequest(userId, townName, COCMemberOP::Refuse);
}

void COCHomeUI::AnswerRequest(int userId, const std::string& townName, COCMemberOP op)
{
  const auto answered = [this, before = m_COCInfo->cocMemberCount()](COCNetStatus status) {
    const int now = m_COCInfo->cocMemberCount();
    // The rows are drawn again after a failure as well, since the guild data may have changed
    // anyway. The message below doesn't depend on the page being visible.
    if (IsShowing()) __RefreshUI(now != before);
    if (status != COCNetStatus::Success) COCNetHelper::Instance()->ShowStatusOfOther(status);
  };
  m_COCInfo->DoCOCMemberOP(userId, townName, op, {this, answered});
}
