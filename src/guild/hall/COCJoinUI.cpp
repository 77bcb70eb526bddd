/*
 * Gives each guild in the list a button to ask, to cancel or to join, and sends the player's
 * choice to the server. COCSearchUI fetches the pages, keeps the lists and calls
 * _UpdateRecommendCOCUI when a row has to be filled. The button follows from the guild's join
 * type, the player's level and m_ListRequestedCOCId. After a successful answer ShowAsked updates
 * that id list and has the rows written again.
 */
#include "guild/hall/COCJoinUI.h"

#include <algorithm>

#include "guild/hall/COCUI.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCNetHelper.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/Utility.h"

REFLECT(COCJoinUI, COCSearchUI)

void COCJoinUI::Show(bool requestNewList)
{
  Begin();
  const auto received = [=, this](const COCInfoPtr&) {
    // Sorting comes first because ShowRecommended may draw the kept list straight away.
    __SortRecommendList();
    ShowRecommended(requestNewList);
  };
  COCHelper::Instance()->GetMyCOCInfo({this, received}, false, true, true);
}

// Guilds that the player has asked come first. They only move when the list is shown again. Otherwise the
// button of another guild would come under the player's finger.
void COCJoinUI::__SortRecommendList()
{
  const auto isAsked = [this](const COCInfoPtr& guild) { return IsRequested(*guild); };
  std::stable_partition(m_ListCOCRecommend.begin(), m_ListCOCRecommend.end(), isAsked);
}

COCOPButtonType COCJoinUI::__GetButtonType(const COCInfoPtr& cocInfo) const
{
  using enum COCOPButtonType;
  if (!cocInfo) return None;
  if (cocInfo->cocJoinType() == COCJoinType::Everyone) return Join;
  // This comes before the level check, so a request can still be withdrawn when the guild has
  // raised its limit since.
  if (IsRequested(*cocInfo)) return Cancel;
  const bool isReady = UserDataManager::Instance()->UserLevel() >= cocInfo->cocJoinLevelLimit();
  // With a limit of 10, a player of level 9 gets no button and one of level 10 gets Request. A
  // guild that takes players by invitation gets none at any level.
  return isReady && cocInfo->cocJoinType() == COCJoinType::Request ? Request : None;
}

void COCJoinUI::_UpdateRecommendCOCUI(const Ref<Object>& go, const COCInfoPtr& cocInfo)
{
  COCSearchUI::_UpdateRecommendCOCUI(go, cocInfo);
  __ShowButton(go, cocInfo);
}

void COCJoinUI::__ShowButton(const Ref<Object>& go, const COCInfoPtr& cocInfo)
{
  const COCOPButtonType type = __GetButtonType(cocInfo);
  const auto place = [&](const char* name, COCOPButtonType action,
                         void (COCJoinUI::*tap)(const COCInfoPtr&)) {
    const Ref<Object> button = Utility::FindGameObject(go, name);
    ::Show(button, type == action);
    // After the first half of a double tap the player may already be in the guild.
    const auto onTap = [=, this](Object*) {
      if (!Ui::IsDoubleTap()) (this->*tap)(cocInfo);
    };
    // The handler holds its own pointer to the guild and is replaced whenever the cell is filled
    // again, so a tap concerns the guild in sight.
    EventListener::Get(*button)->onClick = {this, onTap};
  };
  place("btn_request", COCOPButtonType::Request, &COCJoinUI::Ask);
  place("btn_cancel", COCOPButtonType::Cancel, &COCJoinUI::Cancel);
  place("btn_join", COCOPButtonType::Join, &COCJoinUI::Ask);
}

// A guild that everybody could join may have changed this meanwhile. Then the server stores a request
// instead.
void COCJoinUI::Ask(const COCInfoPtr& cocInfo)
{
  // Read before sending, because the join type may have changed by the time the answer comes.
  const bool isOpen = __GetButtonType(cocInfo) == COCOPButtonType::Join;
  const auto answered = [=, this](COCNetStatus status, int lastQuitTime) {
    if (status == COCNetStatus::Success) {
      // __GetButtonType tests for an open guild before it looks at the requests. Without this
      // change the row would go on offering Join instead of Cancel.
      if (isOpen) cocInfo->ChangeJoinType(COCJoinType::Request);
      return ShowAsked(*cocInfo, true);
    }
    const bool isIn =
        status == COCNetStatus::AlreadyJoinCOCImme || (status == COCNetStatus::AlreadyInCOC && !isOpen);
    if (isIn) return COCUI::Enter();
    COCNetHelper::Instance()->ShowNetStatusInfo(status, {}, {lastQuitTime});
  };
  COCNetHelper::Instance()->SendRequest(cocInfo->cocId(), {this, answered});
}

void COCJoinUI::Cancel(const COCInfoPtr& cocInfo)
{
  const auto answered = [=, this](COCNetStatus status) {
    if (status == COCNetStatus::Success) return ShowAsked(*cocInfo, false);
    COCNetHelper::Instance()->ShowNetStatusInfo(status);
  };
  COCNetHelper::Instance()->SendCancelRequest(cocInfo->cocId(), {this, answered});
}

void COCJoinUI::ShowAsked(const COCInfo& cocInfo, bool isAsked)
{
  // Erasing first keeps the id from being listed twice. From {5, 9}, asking guild 5 again gives
  // {9, 5}, and cancelling it gives {9}.
  std::erase(m_ListRequestedCOCId, cocInfo.cocId());
  if (isAsked) m_ListRequestedCOCId.push_back(cocInfo.cocId());
  RefreshRows();
}
