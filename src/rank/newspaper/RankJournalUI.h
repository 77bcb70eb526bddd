#pragma once

#include <algorithm>

#include "platform/tween/Tween.h"
#include "rank/newspaper/NewspaperPanel.h"
#include "rank/newspaper/RankJournalEasyFlipPaper.h"
#include "rank/newspaper/RankJournalHistoryProxy.h"
#include "rank/newspaper/RankJournalInfo.h"
#include "ui/drag/UINormalizedSlideGesture.h"

// The animation after the login: the newspaper flies in rolled up, and a tap opens it.
struct RankJournalFadeInAnimParam {
  REFLECTED_RECORD
  Ref<Object> goMask, goScroll, btnScroll, goScrollBeginPos, goNewspaperRoot;
  Ref<Tween> animScale;  // plays while the newspaper waits for the tap
  float scrollTime = 1.5f;
  Vec3 scrollBeginRotation{0, 0, -180}, scrollEndRotation{0, 0, -360}, scrollBeginScale{0.6f, 0.6f, 1};
  Curve scrollRotCurve;
  float newspaperTime = 1;
  Vec3 newspaperBeginScale{0.8f, 0.8f, 1};
  Curve newspaperScaleCurve;

  // When hidden, it is far outside the screen, where its pages can still be filled.
  void VisibleNewspaperRoot(bool visible) const;
};

// The newspaper: a page for each ranking of the issue, and one that tells what the next issue will print.
// `Open` gets up to three flags: start at the first page; fly in; it is the pop-up after the login.
class RankJournalUI : public NewspaperPanel {
  REFLECTED
 public:
  Ref<Panel> m_Panel, m_PanelBtnClose;
  RankJournalFadeInAnimParam m_AnimFadeInParam;
  Ref<Object> m_GOBtnMyHistoryRoot, m_BtnPrevPage, m_BtnNextPage;
  Ref<Object> m_GOEar;  // a corner of the page, shown when there is a next page
  bool m_UseFlipAnim = true;
  Ref<UINormalizedSlideGesture> m_LeftSlideGesture, m_RightSlideGesture;
  float m_FlipTriggerValue = 0.3f;  // how far the finger must slide, as a part of the range
  Ref<RankJournalEasyFlipPaper> m_EasyFlipPaper;

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void onClose() override;

 private:
  // The numbers of the pages: one for each ranking, then that for the next issue. Two pages are shown
  // together. So the last number is odd, and its page may be empty.
  int __minPageNumber() const { return 0; }
  int __minValidPageNumber() const { return __minPageNumber(); }
  int __maxValidPageNumber() const;
  int __maxPageNumber() const { return m_RankJournalInfo ? __maxValidPageNumber() | 1 : 0; }
  int __ClampPageNumber(int page) const { return std::clamp(page, __minPageNumber(), __maxPageNumber()); }

  void Reopen() const;
  void __OnRankJournalUpdate(const RankJournalInfoPtr& issue);
  void __BeginOpen(const RankJournalInfoPtr& issue, int refreshPageNumber, bool hasFadeInAnim);
  Routine OpenFlat(int refreshPageNumber);
  Routine FlyIn(int refreshPageNumber);
  void ShowPageButtons(bool isShown);
  void MarkEnds(int page);
  int LastFlipPage() const;
  void ShowPages(int refreshPageNumber);
  void CheckArrival();
  void OnNewspaperClicked();

  void __RefreshPage(int journalPage, const Ref<Object>& goPageRoot,
                     const Ref<RankJournalTemplateUI>& templateUI, int depth,
                     const Delegate<void()>& completeCallback);
  void __GotoJournalPage(int journalPage, bool withAnim);
  void __GotoPage(int page, bool withAnim);
  void Turn(int by);
  void OnLeftSlide(UISlideGesture* gesture, Vec2 offset, Vec2 lastOffset, float speed);
  void OnRightSlide(UISlideGesture* gesture, Vec2 offset, Vec2 lastOffset, float speed);

  void AskForHistory();
  void RefreshHistoryButton();
  void OnMyHistory();

  RankJournalInfoPtr m_RankJournalInfo;
  float m_MaxFadeInDuration = 3, m_DataNotReadyDuration = 3;  // seconds

  bool m_IsOpening = false;              // true until the newspaper is open
  bool m_IsFromFadeIn = false;           // it is the pop-up after the login
  bool m_FadeInAnimSuccess = false;      // the newspaper has arrived on the screen
  bool m_CanContinueFadeInAnim = false;  // the player has tapped it after that
  double m_NextShowDataNotReadyTime = -1;
  Routine m_BeginOpenEnumerator;
};
