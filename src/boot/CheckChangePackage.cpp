#include "boot/CheckChangePackage.h"

#include "boot/AppConst.h"
#include "boot/UpdateStateManager.h"
#include "boot/Util.h"
#include "platform/device/Files.h"

namespace Kel {

Routine CheckChangePackage::DoFlow()
{
  CheckPackage();
  co_return;
}

bool CheckChangePackage::IsChangePackage()
{
  const LocalVersionInfo& record = UpdateStateManager::Instance();
  return record.initResourceVersion != AppConst::ApkVersion ||
         record.initSmallPackage != AppConst::IsSmallPackage;
}

void CheckChangePackage::CheckPackage()
{
  if (!IsChangePackage()) return;
  if (!AppConst::UpdateMode) return Files::Delete(Util::DownloadFolder());
  // What was downloaded stays: the file check decides about each file.
  UpdateStateManager::Forget();
  Files::MakeFolder(Util::DownloadFolder());
  UpdateStateManager::InitVersionState();
}

}  // namespace Kel
