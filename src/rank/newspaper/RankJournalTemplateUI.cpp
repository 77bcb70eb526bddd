/*
 * Draws one page of the newspaper, either the first places of a ranking or a notice of the
 * rankings in the next issue. RefreshUI stores what to show and draws the titles. A notice is
 * drawn at once, while a ranking goes through __SyncRankListInfo, which calls back immediately if
 * the entries are there, or else after the server's answer. Entries are kept in the RankListInfo
 * along with the issue they belong to. The page can change to another ranking during a request, so
 * an answer is stored in its own ranking and drawn just when that one is still shown.
 */
#include "rank/newspaper/RankJournalTemplateUI.h"

#include <algorithm>

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/town/GuideEvent.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "platform/widgets/EventListener.h"
#include "rank/newspaper/RankJournalHistoryProxy.h"
#include "rank/rankings/RankHelp.h"
#include "rank/rankings/RankListProxy.h"
#include "session/TownVisit.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT_RECORD(RankJournerGetRankAck, rankList, myRankList)
REFLECT(RankJournalTemplateUI, Component, m_TitleUI, m_RankRoot, m_LBEmptyTip, m_ListGORank, m_LBPageNumber,
        OPTIONAL(m_NextNoticeRoot, m_LBNextNoticeTip, m_PanelNextNotice, m_GridNextNotice,
                 m_GridNextNoticeTemplate, m_GOBtnMoreRoot, m_LBMore, m_SpritePhoto),
        __OnBtnMoreClicked, __OnBtnHelpTipClicked)

namespace {

constexpr int noRanking = 20851;

// The issue number marks which issue the entries belong to, and IsMissing compares it. With -1 the
// ranking counts as not told.
void Store(RankListInfo& list, int issue, RankListInfo::Users users, const RankUserInfoPtr& me)
{
  list.SetjournalId(issue);
  list.InitListUserInfo(std::move(users));
  list.myUserInfo = me;
}

}  // namespace

void RankJournalTemplateUI::RefreshUI(const RankJournalInfoPtr& rankJournalInfo,
                                      const RankListInfoPtr& rankListInfo, int pageNumber, bool isNextNotice,
                                      bool needSyncRankListInfo, bool isShowBtnMore, int basePanelDepth,
                                      int minPageNumber, int, const Delegate<void()>& completeCallback)
{
  // For a notice the member holds the following issue, so the title and the list of rankings below
  // are those of that issue.
  m_RankJournalInfo =
      isNextNotice && rankJournalInfo ? rankJournalInfo->GetNextRankJournalInfo(true) : rankJournalInfo;
  m_RankListInfo = rankListInfo;
  m_PageNumber = pageNumber;
  m_MinPageNumber = minPageNumber;
  m_IsNextNotice = isNextNotice;
  // Must be set before ShowWhetherThere, which depends on it through IsMissing.
  canAsk_ = needSyncRankListInfo;
  if (basePanelDepth != -1 && m_PanelNextNotice) m_PanelNextNotice->depth = basePanelDepth + 1;
  // Both parts start hidden and the matching one is shown when it is drawn. So a reused page
  // doesn't show old rows while the request runs.
  Show(m_RankRoot, false);
  Show(m_NextNoticeRoot, false);
  m_TitleUI->RefreshHeadTitle(m_RankJournalInfo, m_RankListInfo, isNextNotice);
  __RefreshTailTitle(isShowBtnMore);
  // Shows the state of waiting before the request. __RefreshRankListUI calls it again once the
  // entries are there.
  ShowWhetherThere();
  if (isNextNotice) {
    __RefreshNextNoticeUI();
    if (completeCallback) completeCallback();
    return;
  }
  __SyncRankListInfo({this,
                      [=, this] {
                        __RefreshRankListUI();
                        if (completeCallback) completeCallback();
                      }},
                     needSyncRankListInfo);
}

void RankJournalTemplateUI::__RefreshTailTitle(bool isShowBtnMore)
{
  m_LBPageNumber->object()->SetActive(m_PageNumber != -1);
  // Counts from the first page: page 5 with a minimum of 3 is printed as 3. The page number -1
  // means no number, and the label was hidden above.
  m_LBPageNumber->SetText(Format("- {0} -", {m_PageNumber - m_MinPageNumber + 1}));
  Show(m_GOBtnMoreRoot, isShowBtnMore && !m_IsNextNotice);
  if (m_LBMore) m_LBMore->SetText(TextOf("rank_more_button"));
}

// Whether the server hasn't told this ranking yet, but will.
bool RankJournalTemplateUI::IsMissing() const
{
  return canAsk_ && m_RankJournalInfo && m_RankListInfo && m_RankListInfo->config() &&
         m_RankListInfo->journalId() != m_RankJournalInfo->journalId();
}

// Asks the server for each ranking once in an issue.
void RankJournalTemplateUI::__SyncRankListInfo(const Delegate<void()>& callback, bool needSyncRankListInfo)
{
  const auto issue = m_RankJournalInfo;
  const auto list = m_RankListInfo;
  if (!needSyncRankListInfo || !IsMissing()) return callback();
  // The same request is already running. Its answer draws the page from the members, so a second
  // one isn't sent.
  if (m_CurrJournalId == issue->journalId() && m_CurrSyncRankId == list->listId()) return;
  m_CurrJournalId = issue->journalId();
  m_CurrSyncRankId = list->listId();
  const auto request =
      std::make_shared<RankJournerGetRankRequest>(AppData::USER_ID, list->listId(), m_BeginRank, m_EndRank);
  // Compares with the ranking that was asked for, as the page may have been turned or become a
  // notice since.
  const auto isStillWanted = [=, this] { return m_RankListInfo == list && !m_IsNextNotice; };
  request->Finally({this, [=, this] {
                      // If another ranking was asked for in the meantime, the marks belong to that
                      // request. Clearing them would let it be sent twice: after asking for 7 and
                      // then 9, the end of 7 must leave the 9.
                      if (m_CurrSyncRankId != list->listId()) return;
                      m_CurrJournalId = m_CurrSyncRankId = -1;
                    }});
  request->DoWithFailHandle({this,
                             [=, this](const std::shared_ptr<RankJournerGetRankAck>& ack) {
                               // Stored even if the page now shows something else, so turning back
                               // to this ranking in the same issue needs no new request.
                               __OnReceivedGetRankList(issue, list, ack);
                               if (isStillWanted()) callback();
                             }},
                            {this, [=, this](FailResponse& failure) {
                               // This code is answered here with an empty page. For other codes
                               // handle is false and the ranking stays as it was.
                               failure.handle = failure.code == noRanking;
                               if (!failure.handle) return;
                               Store(*list, -1, {}, nullptr);  // ask again the next time
                               if (!isStillWanted()) return;
                               // The ranking still counts as not told, so without this IsMissing
                               // would stay true and the page would seem to be loading. The next
                               // RefreshUI sets the flag again.
                               canAsk_ = false;
                               callback();
                             }});
}

void RankJournalTemplateUI::__OnReceivedGetRankList(const RankJournalInfoPtr& issue,
                                                    const RankListInfoPtr& list,
                                                    const std::shared_ptr<RankJournerGetRankAck>& ack)
{
  if (!ack) return;
  // Raises the player's rank by one before it is stored, so 0 becomes 1. This may happen just once
  // for an answer.
  if (ack->myRankList) ack->myRankList->rank++;
  Store(*list, issue->journalId(), RankJournalHistoryProxy::InOrder(ack->rankList), ack->myRankList);
}

// A ranking that hasn't come yet isn't called empty, and can't be opened.
void RankJournalTemplateUI::ShowWhetherThere()
{
  const bool isComing = IsMissing();
  // A notice is empty when the coming issue has no rankings. A ranking is empty when it has no
  // entries and none are awaited.
  const bool isEmpty = m_IsNextNotice
                           ? !m_RankJournalInfo || m_RankJournalInfo->listArrays(true).empty()
                           : !isComing && (!m_RankListInfo || m_RankListInfo->listUserInfo().empty());
  m_LBEmptyTip->SetText(isEmpty ? TextOf("rank_nodata") : "");
  // The hint gives the reason why the button can't be used; an empty one leaves it usable.
  GameObjectExtends::SetUsable(m_GOBtnMoreRoot, isComing ? "newspapers_hint_loading" : "");
}

void RankJournalTemplateUI::__RefreshRankListUI()
{
  const auto& users = m_RankListInfo ? m_RankListInfo->listUserInfo() : RankListInfo::Users();
  Show(m_RankRoot, true);
  ShowWhetherThere();
  if (m_SpritePhoto) {
    m_SpritePhoto->object()->SetActive(!users.empty());
    m_SpritePhoto->spriteName = "news_" + std::to_string(m_RankListInfo ? m_RankListInfo->listId() : 0);
  }
  // If the player's place is below the last line, that line shows the player instead.
  const auto isMe = [](const auto& user) { return user->userId == AppData::USER_ID; };
  const auto me = std::ranges::find_if(users, isMe);
  // The page has a fixed number of lines, and those without an entry are hidden.
  for (size_t i = 0; i < m_ListGORank.size(); i++) {
    Show(m_ListGORank[i], i < users.size());
    if (i >= users.size()) continue;
    // With 3 lines and the player at index 5, the last line has i = 2, and 5 > 2 puts the player
    // there. At index 2 the normal entry is the player already.
    const bool isMine =
        i + 1 == m_ListGORank.size() && me != users.end() && me - users.begin() > std::ptrdiff_t(i);
    __RefreshRankListItemUI(m_ListGORank[i], isMine ? *me : users[i]);
  }
  // Sent after the lines are filled, so that listeners find them in place.
  Messenger::Broadcast(GuideEvent::OrderRankListLoad);
}

void RankJournalTemplateUI::__RefreshRankListItemUI(const Ref<Object>& row, const RankUserInfoPtr& entry)
{
  if (!row || !entry) return;
  const std::string name = entry->DisplayName();
  Utility::RefreshUserHeadUI(row, entry->iconId, entry->userLv, name, name);
  if (const auto head = ObjectUtility::FindGameObject(row, "user_head_icon"))
    EventListener::Get(*head)->onClick = [userId = entry->userId](Object*) {
      TownVisit::Begin(userId, VisitInitReq::Trigger_DB);
    };
  Utility::SetText(row, "lb_rank", Format("{0}.", {entry->rank}));
  Show(ObjectUtility::FindGameObject(row, "sprite_myself_mark"), entry->userId == AppData::USER_ID);
  // A line is drawn just when the ranking has entries, so the pointer is set here.
  const RankListInfo& list = *m_RankListInfo;
  if (!list.rankScoreName().empty())
    Utility::SetText(row, "lb_score_name", TextOf("common_label", {TextOf(list.rankScoreName())}));
  Utility::SetPicture(row, "sprite_user_score", list.config() ? list.config()->scoreIcon : "");
  Utility::SetText(row, "lb_user_score", std::to_string(entry->score));
  Utility::SetText(row, "lb_rewards_tip", TextOf("common_label", {TextOf("common_rewards_txt")}));
  // A rank without a tier gets an empty list, and the reward cells are resized to none.
  const auto tier = list.rewardsInfo()->GetRewardDataByRank(entry->rank);
  const EntityList rewards = tier ? tier->rewards() : EntityList();
  const auto cells = Utility::ResizeByTemplate(ObjectUtility::FindComponent<GridLayout>(row, "grid_rewards"),
                                               ObjectUtility::FindGameObject(row, "grid_rewards_template"),
                                               static_cast<int>(rewards.size()));
  for (size_t i = 0; i < cells.size(); i++)
    GameObjectExtends::RefreshItemIconUI(cells[i], rewards[i].itemDefId, rewards[i].count);
}

void RankJournalTemplateUI::__RefreshNextNoticeUI()
{
  Show(m_NextNoticeRoot, true);
  if (m_LBNextNoticeTip) m_LBNextNoticeTip->SetText(TextOf("rank_next_notice_tip"));
  // Without an issue the notice consists of its tip alone.
  if (!m_RankJournalInfo) return;
  const auto& lists = m_RankJournalInfo->listArrays(true);
  const auto cells =
      Utility::ResizeByTemplate(m_GridNextNotice, m_GridNextNoticeTemplate, static_cast<int>(lists.size()));
  for (size_t i = 0; i < cells.size(); i++) {
    const auto list = RankListProxy::Automatic()->GetRankListInfo(lists[i]);
    Utility::SetPicture(cells[i], "sprite_rank_icon", list->config() ? list->config()->rankingIcon : "");
    Utility::SetText(cells[i], "lb_rank_name", TextOf(list->rankListName()));
    // Keeps the ranking's id by value, as lists refers to a vector inside the issue. The callback
    // is looked up at the click, so it can be set after the page was drawn.
    if (const auto button = ObjectUtility::FindGameObject(cells[i], "btn_next_rank"))
      EventListener::Get(*button)->onClick = {this, [this, rankId = lists[i]](Object*) {
                                                if (nextNoticeClickedCallback)
                                                  nextNoticeClickedCallback(rankId);
                                              }};
  }
}

void RankJournalTemplateUI::__OnBtnMoreClicked()
{
  // Collected before the parent window closes, so that closing can't change what is passed on. The
  // order is the one that RankJournalRecordUI::OnOpen reads, and the last value becomes its close
  // callback, which leads back to the parent window.
  const Args all{m_RankJournalInfo, m_RankListInfo, m_RankListInfo ? m_RankListInfo->myUserInfo : nullptr,
                 parentWindowOpenCallback};
  if (parentWindowCloseCallback) parentWindowCloseCallback();
  KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::RankJournalRecord)->Open(all);
}

void RankJournalTemplateUI::__OnBtnHelpTipClicked(Object* button)
{
  RankHelp::Show(button);
}
