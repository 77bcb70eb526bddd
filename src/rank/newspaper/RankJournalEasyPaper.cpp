/*
 * Clones the shared layout into both sides of a sheet and has the owner's callback fill them. This
 * happens on each refresh and on each change of depth.
 */
#include "rank/newspaper/RankJournalEasyPaper.h"

#include "platform/base/Reflection.h"
#include "rank/newspaper/RankJournalProxy.h"
#include "rank/newspaper/RankJournalTemplateUI.h"

REFLECT(RankJournalEasyPaper, EasyFlip::EasyPaper)

void RankJournalEasyPaper::_OnInit()
{
  EasyPaper::_OnInit();
  m_FrontUI = Print(frontPage);
  m_BackUI = Print(backPage);
}

Ref<RankJournalTemplateUI> RankJournalEasyPaper::Print(const Ref<Object>& page)
{
  // Without a page or its "root" the result is none, and `Refresh` passes over that side.
  const auto root = page ? page->Find("root") : Ref<Object>();
  Ref<RankJournalTemplateUI> printed;
  if (!root) return printed;
  RankJournalProxy::Instance()->GetRankJournalTemplatePrefab([&](bool isOk, const Ref<Object>& layout) {
    if (isOk) printed = layout->Clone(root)->Get<RankJournalTemplateUI>();
  });
  return printed;
}

void RankJournalEasyPaper::_OnRefreshUI()
{
  EasyPaper::_OnRefreshUI();
  Refresh(frontJournalPage, m_FrontUI);
  Refresh(backJournalPage, m_BackUI);
}

void RankJournalEasyPaper::Refresh(int journalPage, const Ref<RankJournalTemplateUI>& templateUI)
{
  // A side that has no number yet is passed on as -1, so the callback must cope with that.
  if (updatePageCallback && templateUI)
    updatePageCallback(journalPage, templateUI->object(), templateUI, depth() + 1, {});
}

void RankJournalEasyPaper::_OnDepth(int depth)
{
  EasyPaper::_OnDepth(depth);
  // The pages' depth is the sheet's plus one, so it has to be passed on again.
  _OnRefreshUI();
}
