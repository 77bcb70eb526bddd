/*
 * Replaces the base's scan of folders by a look at the files that the server's list names, and
 * requests those whose present digest differs.
 */
#include "boot/CheckDownloadFlow.h"

#include "boot/NextRelease.h"
#include "core/basics/Util.h"
#include "platform/base/Hash.h"
#include "platform/device/Files.h"

namespace Kel {

Routine CheckDownloadFlow::ResourceCheck()
{
  co_await ReadLists();
  if (!gm->IsUpdate()) co_return;
  for (const auto& [name, info] : m_CheckInfos) {
    if (info.m_VersionInfo && PresentMd5(name, info) != info.m_VersionInfo->m_HashCode)
      AddDownLoadUnit(name, info);
  }
  NextRelease::KeepAll();
}

std::string CheckDownloadFlow::PresentMd5(const std::string& name, const CheckInfo& info) const
{
  // The first copy that gives a digest decides, and the folder of the next release comes before
  // the current one. The package's list counts only if neither has the file.
  for (const std::string& folder : {Util::DownloadFolder(), Util::DataPath()}) {
    const std::string md5 = Hash::Md5OfFile(folder + "/" + name);
    if (!md5.empty()) return md5;
  }
  return info.m_ReadOnlyInfo ? info.m_ReadOnlyInfo->m_HashCode : "";
}

}  // namespace Kel
