/*
 * Chooses between the download folder and the package for a relative path, and words file sizes.
 * FilePath gives a plain path to open, WWWPath a file address; both look for a download first.
 */
#include "core/basics/FileManager.h"

#include <cmath>

#include "core/basics/Util.h"
#include "platform/base/Format.h"
#include "platform/device/Files.h"

namespace Kel {

std::string FileManager::FilePath(const std::string& path)
{
  const auto downloaded = Files::Below(Util::DataPath(), path);
  if (downloaded && Files::Exists(*downloaded)) return *downloaded;
  // Not checked for existence: a file missing from both folders still gets its package path.
  return Files::Below(Util::StreamingAssetsPath(), path).value_or("");
}

std::string FileManager::WWWPath(const std::string& path)
{
  return Files::Exists(Util::DataPath() + "/" + path) ? formatSandboxDataPath(path)
                                                      : formatAssetFullPath(path);
}

std::string FileManager::formatAssetFullPath(const std::string& path)
{
  return "file://" + Util::StreamingAssetsPath() + "/" + path;
}

std::string FileManager::formatSandboxDataPath(const std::string& path)
{
  return "file://" + Util::DataPath() + "/" + path;
}

std::int64_t FileManager::FileLength(const std::string& path)
{
  return Files::Length(path);
}

std::string FileManager::KBConversionMB(float size)
{
  // Largest unit first, so the first count of at least 1 wins.
  constexpr std::pair<int, const char*> units[] = {{GB, "GB"}, {MB, "MB"}, {KB, "KB"}};
  for (const auto& [unit, name] : units) {
    const float count = size / static_cast<float>(unit);
    // 1179648 bytes are 1.125 MB: 112.5 rounds to the even 112, giving "1.12MB".
    if (count >= 1) return FormatNumber(std::nearbyint(static_cast<double>(count) * 100) / 100, "F2") + name;
  }
  return FormatNumber(size, "F2") + "Byte";
}

}  // namespace Kel
