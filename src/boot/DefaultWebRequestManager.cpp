/*
 * Hands the files of a list to a few agents, polls these from `Update` and passes their reports
 * on. A success leads back to `Check`, which starts further files or, once none is left and no
 * agent is busy, reports the finish. A failure of one agent or a silence of all interrupts every
 * download, and they start again together until the allowed count is used up. Then
 * `webRequestDisconnect` keeps `Update` idle until `Reconnection` or a newly started file clears
 * it.
 */
#include "boot/DefaultWebRequestManager.h"

#include <algorithm>

#include "platform/base/Clock.h"

REFLECT(Kel::DefaultWebRequestManager, Component)

namespace Kel {

void DefaultWebRequestManager::SetDownloadEvent(Delegate<void()> finish,
                                                Delegate<void(std::int64_t)> progress,
                                                Delegate<void(WebReconnection*)> failure,
                                                Delegate<void(const DownLoadFileUnit&)> success)
{
  WebRequestFinishEvent = finish;
  UpdateWebRequestProgressEvent = progress;
  WebRequestFailureEvent = failure;
  DownloadSuccess = success;
}

void DefaultWebRequestManager::Requests(std::vector<DownLoadFileUnit> list)
{
  // The index isn't reset here, so an earlier list must be finished or stopped first. An empty
  // list reports the finish at once if no agent is busy.
  webRequestList = list;
  Check();
}

void DefaultWebRequestManager::Check()
{
  while (lastWebRequestIndex < webRequestList.size()) {
    Agent* agent = GetFreeWebRequest();
    if (!agent) return;
    webRequestDisconnect = false;
    lastTime = Clock::time;
    agent->Request(webRequestList[lastWebRequestIndex++]);
  }
  if (IsRun()) return;
  // Clears the list before the report, so that the handler can request a new one.
  webRequestList.clear();
  lastWebRequestIndex = 0;
  WebRequestFinishEvent();
}

DefaultWebRequestManager::Agent* DefaultWebRequestManager::GetFreeWebRequest()
{
  for (const auto& agent : agentList) {
    if (!agent->Run()) return agent.get();
  }
  if (agentList.size() >= MAX_REQUEST) return nullptr;
  using Self = DefaultWebRequestManager;
  agentList.push_back(
      std::make_unique<Agent>(Delegate<void(const DownLoadFileUnit&)>(this, &Self::WebRequestSuccessHandle),
                              Delegate<void()>(this, &Self::UpdateWebRequestProgressHandle),
                              Delegate<void()>(this, &Self::WebRequestFailureHandle)));
  return agentList.back().get();
}

void DefaultWebRequestManager::Update()
{
  if (webRequestList.empty() || webRequestDisconnect) return;
  if (Clock::time - lastTime > TIME_OUT) return WebRequestFailureHandle();
  // Uses an index, because a handler may request a new list and so add agents during the loop.
  for (size_t i = 0; i < agentList.size() && !webRequestDisconnect; i++) agentList[i]->Update();
}

bool DefaultWebRequestManager::IsRun() const
{
  return std::any_of(agentList.begin(), agentList.end(), [](const auto& agent) { return agent->Run(); });
}

void DefaultWebRequestManager::WebRequestSuccessHandle(const DownLoadFileUnit& unit)
{
  successSize += unit.Length;
  curReconnectionCount = 0;
  DownloadSuccess(unit);
  Check();
}

void DefaultWebRequestManager::UpdateWebRequestProgressHandle()
{
  lastTime = Clock::time;
  UpdateWebRequestProgressEvent(GetCurDownloadSize());
}

void DefaultWebRequestManager::WebRequestFailureHandle()
{
  // Leaves the agents busy, so that `Reconnection` finds the files to start again.
  for (const auto& agent : agentList) agent->Dispose(false);
  webRequestDisconnect = true;
  // Three failures in a row lead to a restart, and the fourth is reported. A restart by the caller
  // then counts as the first, which leaves two automatic ones.
  if (curReconnectionCount < ReconnectionCount) return Reconnection();
  curReconnectionCount = 0;
  WebRequestFailureEvent(this);
}

void DefaultWebRequestManager::Reconnection()
{
  webRequestDisconnect = false;
  // Otherwise the silence that led here would count as a timeout again in the next `Update`.
  lastTime = Clock::time;
  curReconnectionCount++;
  for (const auto& agent : agentList) agent->Reconnection();
}

void DefaultWebRequestManager::Stop()
{
  for (const auto& agent : agentList) agent->Dispose(true);
  webRequestList.clear();
  lastWebRequestIndex = 0;
  curReconnectionCount = 0;
}

std::int64_t DefaultWebRequestManager::GetCurDownloadSize() const
{
  std::int64_t size = successSize;
  // With 500 bytes finished and half of a 200-byte file arrived, the sum is 600. It can fall after
  // a failure, as an interrupted file counts from zero again.
  for (const auto& agent : agentList) size += agent->GetDownloadSize();
  return size;
}

}  // namespace Kel
