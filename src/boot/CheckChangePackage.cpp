#include "boot/CheckChangePackage.h"

#include "boot/AppConst.h"
#include "boot/NextRelease.h"
#include "boot/UpdateStateManager.h"
#include "boot/Util.h"
#include "platform/device/Files.h"

namespace Kel {

Routine CheckChangePackage::DoFlow()
{
  if (CheckPackage()) co_await gm->OpenSceneAnew();
}

bool CheckChangePackage::IsChangePackage()
{
  const LocalVersionInfo& record = UpdateStateManager::Instance();
  return record.initResourceVersion != AppConst::ApkVersion ||
         record.initSmallPackage != AppConst::IsSmallPackage;
}

bool CheckChangePackage::CheckPackage()
{
  if (!IsChangePackage()) return false;
  UpdateStateManager::Forget();
  const bool hadContent = NextRelease::TakeBack();
  if (!AppConst::UpdateMode) Files::Delete(Util::DownloadFolder());
  UpdateStateManager::InitVersionState();
  return hadContent;
}

}  // namespace Kel
