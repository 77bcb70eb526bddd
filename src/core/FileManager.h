#pragma once

#include <cstdint>
#include <string>

namespace Kel {

// Finds content by its relative path. What has been downloaded wins over what came with the package.
struct FileManager {
  static constexpr int KB = 1 << 10, MB = 1 << 20, GB = 1 << 30;

  // The file itself; "" for a path that leads out of these folders.
  static std::string FilePath(const std::string& path);
  // Its address for a web request, and those in either folder.
  static std::string WWWPath(const std::string& path);
  static std::string formatAssetFullPath(const std::string& path);
  static std::string formatSandboxDataPath(const std::string& path);

  static std::int64_t FileLength(const std::string& path);  // 0 for a missing one
  static std::string KBConversionMB(float size);            // "1.50MB"
};

}  // namespace Kel
