/*
 * Keeps the issues in a map by their number, with currentJournalId pointing to the one that is
 * out. Init enters the issue from the server's answer, and UpdateNextJournalInfo works out a later
 * one from it; both store it through UpdateJournalInfo, which tells the listeners. At login
 * NewspaperFadeIn queues a pop-up whose event opens the newspaper. The page layout is loaded at
 * the first request and then shared.
 */
#include "rank/newspaper/RankJournalProxy.h"

#include "config/AppConst.h"
#include "config/ConfigManager.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/ServerTime.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "map/things/ConstructionManager.h"
#include "net/GameInitAck.h"
#include "net/records/events.h"
#include "platform/assets/Template.h"
#include "rank/newspaper/RankJournalEvent.h"
#include "rank/newspaper/RankJournalHistoryProxy.h"
#include "ui/parts/Utility.h"

REGISTER SessionParts::Step(SessionStep::EnterJournal,
                            [](const GameInitAck* ack) { RankJournalProxy::Instance()->Init(*ack); });
// NewspaperFadeIn reads the current issue, which Init sets, so this step has to come after
// EnterJournal.
REGISTER SessionParts::Step(SessionStep::OfferNewspaper,
                            [](const GameInitAck*) { RankJournalProxy::Instance()->NewspaperFadeIn(); });

void RankJournalProxy::Init(const GameInitAck& ack)
{
  RankJournalHistoryProxy::Instance()->ClearHistory();
  const auto* paper = ConfigManager::Find<Vd_rank_newspaperConfig>();
  const int firstEnd = paper ? paper->updateTime : -1;
  const auto& told = ack.journalInfo;
  const int journalId = told ? told->journalPeriods : EmptyJournalId;
  // An end of -1 counts as not told. The updateTime of the config takes its place, or -1 if there
  // is no config either.
  const int end = told && told->journalEndTime != -1 ? told->journalEndTime : firstEnd;
  UpdateJournalInfo(journalId, told ? told->journalStartTime : -1, end,
                    told ? told->composeId : EmptyComposeId, -1);
  currentJournalId = journalId;
}

void RankJournalProxy::UpdateJournalInfo(int journalId, std::int64_t beginTime, std::int64_t endTime,
                                         int composeId, int constructionDefId)
{
  // Change the known object instead of making a new one, so that windows which use it see the change.
  RankJournalInfoPtr& info = m_DicRankJournalCompose[journalId];
  if (!info) info = std::make_shared<RankJournalInfo>();
  const auto* paper = ConfigManager::Find<Vd_rank_newspaperConfig>();
  // -1 stands for the newspaper of the config.
  if (constructionDefId == -1 && paper) constructionDefId = paper->newspaperId;
  info->Init(journalId, beginTime, endTime, composeId, constructionDefId);
  // Hands out a copy of the pointer, because info refers to the map entry itself.
  OnRankJournalUpdate(RankJournalInfoPtr(info));
}

void RankJournalProxy::UpdateNextJournalInfo()
{
  const auto current = GetCurrentJournalInfo();
  if (!current) return;
  // While the current issue is still out, this gives the same number and times. The entry is then
  // written again with them, and NextIssue is sent all the same.
  const auto next = current->GetNextRankJournalInfo(false);
  const auto* paper = next->globalConfig();
  UpdateJournalInfo(next->journalId(), next->beginTime(), next->endTime(), next->composeId(),
                    paper ? paper->newspaperId : -1);
  currentJournalId = next->journalId();
  // Sent after currentJournalId has changed, so that listeners who ask for the current issue get
  // the new one.
  Messenger::Broadcast(RankJournalEvent::NextIssue);
}

RankJournalInfoPtr RankJournalProxy::GetJournalInfo(int journalId) const
{
  const auto found = m_DicRankJournalCompose.find(journalId);
  return found == m_DicRankJournalCompose.end() ? nullptr : found->second;
}

void RankJournalProxy::NewspaperFadeIn()
{
  const auto* paper = ConfigManager::Find<Vd_rank_newspaperConfig>();
  const auto issue = GetCurrentJournalInfo();
  const bool isOut = issue && issue->journalId() != EmptyJournalId && ServerTime::Now() >= issue->beginTime();
  if (!paper || !isOut || !ConstructionManager::Instance()->IsUserLevelUnlock(paper->newspaperId)) return;
  const CallbackDelegate open(this, &RankJournalProxy::OpenNewspaper);
  // Takes away a listener left from an earlier login whose pop-up never opened. Otherwise one
  // event would open the newspaper twice.
  if (Messenger::HasListener(RankJournalEvent::Newspaper))
    Messenger::RemoveListener(RankJournalEvent::Newspaper, open);
  Messenger::AddListener(RankJournalEvent::Newspaper, open);
  PopupProxy::Instance()->AddPopUpEvent(RankJournalEvent::Newspaper, RankJournalEvent::Newspaper,
                                        PopupPriority::RankJournalPanel);
}

void RankJournalProxy::OpenNewspaper(const std::string&, const Args&)
{
  // The listener serves for one opening; the next login adds it again.
  Messenger::RemoveListener(RankJournalEvent::Newspaper, {this, &RankJournalProxy::OpenNewspaper});
  KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::RankJournal)->Open({true, true, true});
}

void RankJournalProxy::GetRankJournalTemplatePrefab(const TemplateLoaded& callback)
{
  if (m_PrefabBankJournalTemplate) return callback(true, m_PrefabBankJournalTemplate);
  // Queued before the check for a running load, so that a request made during the load is answered
  // with the others.
  m_LoadCompleteCallback.push_back(callback);
  if (m_IsPrefabRankJournalTemplateLoading) return;
  m_IsPrefabRankJournalTemplateLoading = true;
  loader_ = Utility::KStaticAssetLoaderWrapper(
      "Views/" + m_PrefabRankJournalTemplateName + ".prefab" + Kel::AppConst::ExtName, {},
      KelEngine::LoaderMode::Sync);
  m_IsPrefabRankJournalTemplateLoading = false;
  const auto layout = std::dynamic_pointer_cast<Template>(loader_ ? loader_->TheAsset() : nullptr);
  if (layout) m_PrefabBankJournalTemplate = layout->root;
  // The list is emptied before the calls, so a callback may ask for the layout again without
  // changing the list being walked. After a failure the callbacks get false and nothing is kept,
  // so the next request loads again.
  for (const auto& waiting : std::exchange(m_LoadCompleteCallback, {}))
    waiting(layout != nullptr, m_PrefabBankJournalTemplate);
}
