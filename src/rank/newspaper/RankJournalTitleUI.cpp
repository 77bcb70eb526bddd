/*
 * Fills the head of a newspaper page. A ranking with a configuration gets its icon and name, the
 * page about the next issue gets its own title if the layout has that label, and the issue's
 * number and dates go on both.
 */
#include "rank/newspaper/RankJournalTitleUI.h"

#include "config/DateText.h"
#include "config/TextOf.h"
#include "platform/base/Reflection.h"

REFLECT(RankJournalTitleUI, Component, m_SpriteRankIcon, m_LBRankName, m_LBRankJournalId, m_LBRankJournalTime,
        OPTIONAL(m_LBNextNoticeTitle))

void RankJournalTitleUI::RefreshHeadTitle(const RankJournalInfoPtr& rankJournalInfo,
                                          const RankListInfoPtr& rankListInfo, bool isNextNotice)
{
  // A ranking without a configuration has no icon to show, so it is treated as if there were none.
  const bool isRanking = !isNextNotice && rankListInfo && rankListInfo->config();
  m_SpriteRankIcon->object()->SetActive(isRanking);
  if (isRanking) {
    m_SpriteRankIcon->spriteName = rankListInfo->config()->rankingIcon;
    m_SpriteRankIcon->MakePixelPerfect();
  }
  m_LBRankName->SetText(isRanking ? TextOf(rankListInfo->rankListName()) : "");
  m_LBRankName->object()->SetActive(isRanking);
  if (m_LBNextNoticeTitle) {
    m_LBNextNoticeTitle->object()->SetActive(isNextNotice);
    m_LBNextNoticeTitle->SetText(TextOf("rank_next_notice_title"));
  }
  if (!rankJournalInfo) return;
  m_LBRankJournalId->SetText(TextOf("rank_issue", {rankJournalInfo->journalId()}));
  m_LBRankJournalTime->SetText(TextOf(
      "dates", {DateText::Day(rankJournalInfo->beginTime()), DateText::Day(rankJournalInfo->endTime())}));
}
