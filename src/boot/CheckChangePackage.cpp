/*
 * Compares the recorded package with the installed one and, if they agree, tries to open the
 * downloaded archives. If either test fails it resets the record, and it opens the scene anew if
 * there was content to take back.
 */
#include "boot/CheckChangePackage.h"

#include <algorithm>

#include "boot/NextRelease.h"
#include "config/AppConst.h"
#include "config/UpdateStateManager.h"
#include "core/basics/Util.h"
#include "platform/assets/Archive.h"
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

// If the last update wasn't completed, the update checks the files anyway.
bool CheckChangePackage::IsContentDamaged()
{
  if (UpdateStateManager::CheckForceUpdate()) return false;
  const auto archives = Files::List(Util::DataPath(), AppConst::ExtName);
  // An empty folder counts as undamaged, because `all_of` is true for no files.
  return !std::all_of(archives.begin(), archives.end(), [](const auto& file) { return Archive::Open(file); });
}

bool CheckChangePackage::CheckPackage()
{
  // Opens the archives only for an unchanged package, as a changed one resets the record anyway.
  if (!IsChangePackage() && !IsContentDamaged()) return false;
  UpdateStateManager::Forget();
  const bool hadContent = NextRelease::TakeBack();
  if (!AppConst::UpdateMode) Files::Delete(Util::DownloadFolder());
  UpdateStateManager::InitVersionState();
  // Doesn't tell whether the record was reset: without earlier content the present scene simply
  // goes on.
  return hadContent;
}

}  // namespace Kel
