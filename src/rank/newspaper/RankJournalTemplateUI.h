#pragma once

#include "net/Requests.h"
#include "net/records/Vo.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Panel.h"
#include "rank/newspaper/RankJournalTitleUI.h"

// A part of a ranking in the present issue, from the last place to the first, and the player's own entry.
struct RankJournerGetRankAck {
  REFLECTED_RECORD
  Vo::MapOf<RankUserInfo> rankList;
  RankUserInfoPtr myRankList;  // its `rank` is one too low
};
IMMEDIATE_REQUEST(RankJournerGetRankRequest, RecordRequest<RankJournerGetRankAck>, JournalGetRank,
                  (int, userId), (int, rankId), (int, listStart), (int, listEnd))

// A page of the newspaper. It shows the first places of a ranking, or what the next issue will print.
class RankJournalTemplateUI : public Component {
  REFLECTED
 public:
  Ref<RankJournalTitleUI> m_TitleUI;
  Ref<Object> m_RankRoot, m_NextNoticeRoot, m_GridNextNoticeTemplate, m_GOBtnMoreRoot;
  Ref<Label> m_LBEmptyTip, m_LBNextNoticeTip, m_LBPageNumber, m_LBMore;
  std::vector<Ref<Object>> m_ListGORank;
  Ref<Panel> m_PanelNextNotice;
  Ref<GridLayout> m_GridNextNotice;
  Ref<Sprite> m_SpritePhoto;  // a picture of what the ranking counts
  Delegate<void()> parentWindowCloseCallback, parentWindowOpenCallback;
  Delegate<void(int rankId)> nextNoticeClickedCallback;

  void RefreshUI(const RankJournalInfoPtr& rankJournalInfo, const RankListInfoPtr& rankListInfo,
                 int pageNumber, bool isNextNotice, bool needSyncRankListInfo, bool isShowBtnMore,
                 int basePanelDepth, int minPageNumber, int maxPageNumber,
                 const Delegate<void()>& completeCallback = {});

 private:
  void __RefreshTailTitle(bool isShowBtnMore);
  bool IsMissing() const;
  void __SyncRankListInfo(const Delegate<void()>& callback, bool needSyncRankListInfo);
  void __OnReceivedGetRankList(const RankJournalInfoPtr& issue, const RankListInfoPtr& list,
                               const std::shared_ptr<RankJournerGetRankAck>& ack);
  void __RefreshRankListUI();
  void ShowWhetherThere();
  void __RefreshRankListItemUI(const Ref<Object>& row, const RankUserInfoPtr& entry);
  void __RefreshNextNoticeUI();
  void __OnBtnMoreClicked();
  void __OnBtnHelpTipClicked(Object* button);

  RankJournalInfoPtr m_RankJournalInfo;
  RankListInfoPtr m_RankListInfo;
  int m_PageNumber = -1, m_MinPageNumber = -1;
  bool m_IsNextNotice = false;
  bool canAsk_ = false;                  // the server may still tell the ranking
  int m_BeginRank = 1, m_EndRank = 100;  // the places that are fetched
  // The issue and ranking that the server is being asked for.
  int m_CurrJournalId = -1, m_CurrSyncRankId = -1;
};
