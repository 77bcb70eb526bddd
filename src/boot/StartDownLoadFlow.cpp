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
    if (!gm->IsUpdate()) co_return;
  }
  const bool isNew = NextRelease::IsNeeded();
  if (isNew && !NextRelease::Install()) co_return gm->PutOffUpdate();
  UpdateStateManager::SetUpdateState(EnumUpdateState::UpdateEnd);
  UpdateStateManager::SetResourceVersion(gm->VersionInfo()->GetResourceVersion());
  gm->ClearDownLoadData();
  if (isNew) co_await gm->OpenSceneAnew();
  co_await Application::ReleaseUnused();
  WayLaidTransmitter::Post(2, "download");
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
  bool isDownloadSuccess = false;
  auto* manager = DefaultWebRequestManager::Instance();
  manager->SetDownloadEvent([&isDownloadSuccess] { isDownloadSuccess = true; },
                            {gm, &GameManager::UpdateDownloadProgress}, {gm, &GameManager::OnReleaseFailed},
                            {});
  manager->Requests(gm->DownLoadList);
  while (!isDownloadSuccess && gm->IsUpdate()) co_await Frame();
}

}  // namespace Kel
