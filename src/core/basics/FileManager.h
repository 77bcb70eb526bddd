#pragma once

#include <cstdint>
#include <string>

namespace Kel {

// Finds content by its relative path. A downloaded file is used before the one in the package.
struct FileManager {
  static constexpr int KB = 1 << 10, MB = 1 << 20, GB = 1 << 30;

  // The path of the file. It is "" when the path leads out of these folders.
  static std::string FilePath(const std::string& path);
  // Its address for a web request, and its addresses in each of the two folders.
  static std::string WWWPath(const std::string& path);
  static std::string formatAssetFullPath(const std::string& path);
  static std::string formatSandboxDataPath(const std::string& path);

  static std::int64_t FileLength(const std::string& path);  // 0 for a missing file
  static std::string KBConversionMB(float size);            // "1.50MB"
};

}  // namespace Kel
