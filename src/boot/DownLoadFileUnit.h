#pragma once

#include <cstdint>
#include <string>

namespace Kel {

// A file to download from the content server.
struct DownLoadFileUnit {
  std::string DownLoadUrl;
  std::string FileName;  // path in the download folder
  std::int64_t Length = 0;
  std::string MD5;
  std::string FilePath;  // the full path

  DownLoadFileUnit() = default;
  DownLoadFileUnit(std::string url, std::string fileName, std::int64_t length, std::string md5);
  std::string ToString() const;  // one line of the file list
};

}  // namespace Kel
