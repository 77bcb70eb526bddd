/*
 * Describes one file to download and works out its place on the device from its name.
 */
#include "boot/DownLoadFileUnit.h"

#include "core/basics/Util.h"
#include "platform/device/Files.h"

namespace Kel {

// FilePath is empty when Files::Below gives no path for the name.
DownLoadFileUnit::DownLoadFileUnit(std::string url, std::string fileName, std::int64_t length,
                                   std::string md5)
    : DownLoadUrl(url),
      FileName(fileName),
      Length(length),
      MD5(md5),
      FilePath(Files::Below(Util::DownloadFolder(), fileName).value_or(""))
{
}

std::string DownLoadFileUnit::ToString() const
{
  return FileName + "|" + MD5 + "|" + std::to_string(Length);
}

}  // namespace Kel
