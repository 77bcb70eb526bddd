/*
 * Shows the entries of one ranking as rows of a scroll list, with the player's own row marked.
 * OnOpen unpacks the arguments into the members, and ShowUser and OnRankRewards work from those.
 * The way to the rewards window packs the same four values again, so that this window can be
 * reopened as it was.
 */
#include "rank/newspaper/RankJournalRecordUI.h"

#include "config/TextOf.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Panel.h"
#include "session/TownVisit.h"
#include "ui/parts/Utility.h"

REFLECT(RankJournalRecordUI, NewspaperPanel, m_TitleUI, m_LBEmptyTip, m_GridSV, m_GridRecord,
        m_GridRecordTemplate, OnRankRewards)

void RankJournalRecordUI::OnOpen(const Args& args)
{
  NewspaperPanel::OnOpen(args);
  // A missing argument becomes an empty value, so fewer than four can be passed.
  const auto at = [&](size_t place) { return place < args.size() ? args[place] : Value(); };
  m_RankJournalInfo = at(0).As<RankJournalInfoPtr>();
  m_RankListInfo = at(1).As<RankListInfoPtr>();
  m_MyUserInfo = at(2).As<RankUserInfoPtr>();
  m_CloseCallback = at(3).As<Delegate<void()>>();
  // The scroll view has its own panel, which must lie above the one of the window: with 10 here it
  // gets 11.
  if (const auto panel = object()->Get<Panel>()) m_GridSV->object()->Get<Panel>()->depth = panel->depth + 1;
  m_TitleUI->RefreshHeadTitle(m_RankJournalInfo, m_RankListInfo, false);
  const auto users = m_RankListInfo ? m_RankListInfo->listUserInfo() : RankListInfo::Users();
  m_LBEmptyTip->SetText(users.empty() ? TextOf("rank_nodata") : "");
  const auto rows =
      Utility::ResizeByTemplate(m_GridRecord, m_GridRecordTemplate, static_cast<int>(users.size()));
  for (size_t i = 0; i < rows.size(); i++) ShowUser(rows[i], *users[i]);
  m_GridSV->ResetPosition();
}

void RankJournalRecordUI::ShowUser(const Ref<Object>& row, const RankUserInfo& user)
{
  Utility::RefreshRankingUI(row, user.rank);
  if (const auto head = ObjectUtility::FindGameObject(row, "user_head_icon_wrapper")) {
    // The heads of the first three places are larger. Ranks below 1 get the small size too.
    const float size = user.rank >= 1 && user.rank <= 3 ? 0.55f : 0.4f;
    head->localScale = {size, size, 1};
    // Keeps the id by value, because user is a reference that is valid just during this call.
    EventListener::Get(*head)->onClick = [userId = user.userId](Object*) {
      TownVisit::Begin(userId, VisitInitReq::Trigger_DB);
    };
  }
  const std::string name = user.DisplayName();
  Utility::RefreshUserHeadUI(row, user.iconId, user.userLv, name, name);
  // The ranking can't be null here: without one the list of users is empty and no row is shown.
  if (m_RankListInfo->config())
    Utility::SetPicture(row, "sprite_user_score", m_RankListInfo->config()->scoreIcon);
  Utility::SetText(row, "lb_user_score", std::to_string(user.score));
  // Set to on or off in both cases, and off when the player has no entry.
  if (const auto mark = ObjectUtility::FindGameObject(row, "sprite_myself_mark"))
    mark->SetActive(m_MyUserInfo && m_MyUserInfo->userId == user.userId);
}

void RankJournalRecordUI::OnRankRewards()
{
  GoTo([this] {
    // The order must match the places that OnOpen reads. The delegate holds these copies instead
    // of this window's members, so later changes to the members don't affect it.
    const Args again{m_RankJournalInfo, m_RankListInfo, m_MyUserInfo, m_CloseCallback};
    const Delegate<void()> back = [again] {
      KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::RankJournalRecord)->Open(again);
    };
    const auto rewards = m_RankListInfo ? m_RankListInfo->rewardsInfo() : nullptr;
    KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::RankRewards)->Open({rewards, back});
  });
}
