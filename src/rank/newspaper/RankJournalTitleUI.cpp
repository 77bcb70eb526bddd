#include "rank/newspaper/RankJournalTitleUI.h"

#include <cstdint>

#include "config/TextOf.h"
#include "platform/base/DateTime.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"

REFLECT(RankJournalTitleUI, Component, m_SpriteRankIcon, m_LBRankName, m_LBRankJournalId, m_LBRankJournalTime,
        OPTIONAL(m_LBNextNoticeTitle))

namespace {

DateTime DateOf(std::int64_t unixSeconds)
{
  return DateTime(1970, 1, 1).AddSeconds(static_cast<double>(unixSeconds)).ToLocal();
}

}  // namespace

void RankJournalTitleUI::RefreshHeadTitle(const RankJournalInfoPtr& rankJournalInfo,
                                          const RankListInfoPtr& rankListInfo, bool isNextNotice)
{
  const bool isRanking = !isNextNotice && rankListInfo && rankListInfo->config;
  m_SpriteRankIcon->object()->SetActive(isRanking);
  if (isRanking) {
    m_SpriteRankIcon->spriteName = rankListInfo->config->rankingIcon;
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
  const DateTime begin = DateOf(rankJournalInfo->beginTime()), end = DateOf(rankJournalInfo->endTime());
  m_LBRankJournalTime->SetText(TextOf(
      "rank_issue_dates", {begin.year(), begin.month(), begin.day(), end.year(), end.month(), end.day()}));
}
