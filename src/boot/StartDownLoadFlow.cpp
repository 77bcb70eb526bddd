/*
 * Carries an update from the list of files to the saved version. DoFlow runs the steps in order:
 * add up the size, ask the player if needed, download, install, save. The callbacks of the web
 * requests run beside it and reach it through isDownloadSuccess and the state in gm. An empty list
 * skips the download, but not the installing and saving.
 */
#include "boot/StartDownLoadFlow.h"

#include "boot/DefaultWebRequestManager.h"
#include "boot/NextRelease.h"
#include "config/AppConst.h"
#include "config/UpdateStateManager.h"
#include "core/basics/FileManager.h"
#include "core/basics/Util.h"
#include "sdk/WayLaidTransmitter.h"

namespace Kel {

Routine StartDownLoadFlow::DoFlow()
{
  if (!gm->IsUpdate()) co_return;
  if (!gm->DownLoadList.empty()) {
    UpdateStateManager::SetUpdateState(EnumUpdateState::InUpdate);
    DownloadLength();
    co_await IsTipDownloadSize();
    co_await StartDownLoad();
    // StartDownLoad also returns when the update was given up. Without this check, an incomplete
    // set of files could be installed and its version saved.
    if (!gm->IsUpdate()) co_return;
  }
  const bool isNew = NextRelease::IsNeeded();
  if (isNew && !NextRelease::Install()) co_return gm->PutOffUpdate();
  UpdateStateManager::SetUpdateState(EnumUpdateState::UpdateEnd);
  SaveResourceVersion();
  gm->ClearDownLoadData();
  if (isNew) co_await gm->OpenSceneAnew();
  co_await Application::ReleaseUnused();
  WayLaidTransmitter::PostStep(2, "download");
}

void StartDownLoadFlow::DownloadLength()
{
  gm->DownloadSize = 0;
  for (const DownLoadFileUnit& unit : gm->DownLoadList) gm->DownloadSize += unit.Length;
  gm->UpdateDownloadProgress(0);
}

Routine StartDownLoadFlow::IsTipDownloadSize()
{
  const std::int64_t limit = std::int64_t{AppConst::SIMDownloadLimit} * FileManager::MB;
  if (Util::IsWifi() || gm->DownloadSize <= limit) co_return;
  bool isAgreed = false;
  gm->DownloadTip(FileManager::KBConversionMB(static_cast<float>(gm->DownloadSize)),
                  [&isAgreed] { isAgreed = true; });
  while (!isAgreed) co_await Frame();
}

Routine StartDownLoadFlow::StartDownLoad()
{
  // Must be false before the wait below. A success left from an earlier run would end it at once.
  isDownloadSuccess = false;
  auto* manager = DefaultWebRequestManager::Instance();
  // Bound to `gm`, which owns the routine that owns this step.
  manager->SetDownloadEvent({gm, [this] { WebRequestSuccess(); }},
                            {gm, [this](std::int64_t size) { UpdateWebRequestProgress(size); }},
                            {gm, [this](WebReconnection* failed) { WebRequestFailure(failed); }}, {});
  manager->Requests(gm->DownLoadList);
  while (!isDownloadSuccess && gm->IsUpdate()) co_await Frame();
}

void StartDownLoadFlow::WebRequestSuccess()
{
  isDownloadSuccess = true;
}

void StartDownLoadFlow::UpdateWebRequestProgress(std::int64_t size)
{
  gm->UpdateDownloadProgress(size);
}

void StartDownLoadFlow::WebRequestFailure(WebReconnection* webReconnection)
{
  // A failure alone doesn't end the wait in StartDownLoad. That goes on until the download
  // succeeds or gm leaves the update.
  gm->OnReleaseFailed(webReconnection);
}

void StartDownLoadFlow::SaveResourceVersion()
{
  UpdateStateManager::SetResourceVersion(gm->VersionInfo()->GetResourceVersion());
}

}  // namespace Kel
