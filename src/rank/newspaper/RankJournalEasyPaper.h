#pragma once

#include "ui/drag/EasyPaper.h"

class RankJournalTemplateUI;

// A sheet of the newspaper, with a page on each side. The layout of a page is added to its child "root".
class RankJournalEasyPaper : public EasyFlip::EasyPaper {
  REFLECTED
 public:
  using UpdatePageDelegate =
      Delegate<void(int journalPage, const Ref<Object>& root, const Ref<RankJournalTemplateUI>& templateUI,
                    int depth, const Delegate<void()>& completeCallback)>;

  const Ref<RankJournalTemplateUI>& frontUI() const { return m_FrontUI; }
  const Ref<RankJournalTemplateUI>& backUI() const { return m_BackUI; }

  int frontJournalPage = -1, backJournalPage = -1;
  UpdatePageDelegate updatePageCallback;  // fills a page

 protected:
  void _OnInit() override;
  void _OnRefreshUI() override;
  void _OnDepth(int depth) override;

 private:
  static Ref<RankJournalTemplateUI> Print(const Ref<Object>& page);
  void Refresh(int journalPage, const Ref<RankJournalTemplateUI>& templateUI);

  Ref<RankJournalTemplateUI> m_FrontUI, m_BackUI;
};
