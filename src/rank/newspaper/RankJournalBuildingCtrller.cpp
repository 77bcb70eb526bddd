/*
 * Ties the building to the issue that is out. A click moves the camera to the building and opens
 * the newspaper, once the building is ready to use. Each update compares the end of the held issue
 * with the server's time and lets the proxy move on when it is reached.
 */
#include "rank/newspaper/RankJournalBuildingCtrller.h"

#include "core/time/ServerTime.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "map/ground/Focus.h"
#include "map/things/ThingKinds.h"
#include "platform/base/Reflection.h"
#include "rank/newspaper/RankJournalProxy.h"

REFLECT(RankJournalBuildingCtrller, ConstructionCtrller2)

REGISTER ThingKinds::Kind(2898, {.controller = ThingKinds::Add<RankJournalBuildingCtrller>});

void RankJournalBuildingCtrller::_OnClicked(int state)
{
  ConstructionCtrller2::_OnClicked(state);
  if (!_OnIsReadyToUse()) return;
  Focus::I->MoveCameraContainsTransform(Focus::MoveMode::Sin, object(),
                                        static_cast<float>(m_NormalSourceSize));
  KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::RankJournal)->Open({true});
}

void RankJournalBuildingCtrller::_OnFinish(bool alreadyInMap)
{
  ConstructionCtrller2::_OnFinish(alreadyInMap);
  if (_OnIsReadyToUse()) m_CurrRankJournalInfo = RankJournalProxy::Instance()->GetCurrentJournalInfo();
}

void RankJournalBuildingCtrller::Update()
{
  // Tries again as long as the proxy had no issue to give.
  if (!m_CurrRankJournalInfo) m_CurrRankJournalInfo = RankJournalProxy::Instance()->GetCurrentJournalInfo();
  // The end itself counts as over: an issue ending at 1000 is replaced at 1000.
  if (m_CurrRankJournalInfo && ServerTime::Now() >= m_CurrRankJournalInfo->endTime()) __UpdateNextJournal();
}

void RankJournalBuildingCtrller::__UpdateNextJournal()
{
  RankJournalProxy::Instance()->UpdateNextJournalInfo();
  // Keeping the old issue would start the change again on each update.
  m_CurrRankJournalInfo = RankJournalProxy::Instance()->GetCurrentJournalInfo();
}
