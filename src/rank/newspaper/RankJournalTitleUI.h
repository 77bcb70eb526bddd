#pragma once

#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "rank/newspaper/RankJournalInfo.h"
#include "rank/rankings/RankListInfo.h"

// The head of a page: which issue it is and what the page is about.
class RankJournalTitleUI : public Component {
  REFLECTED
 public:
  Ref<Sprite> m_SpriteRankIcon;
  Ref<Label> m_LBRankName, m_LBNextNoticeTitle, m_LBRankJournalId, m_LBRankJournalTime;

  void RefreshHeadTitle(const RankJournalInfoPtr& rankJournalInfo, const RankListInfoPtr& rankListInfo,
                        bool isNextNotice);
};
