#pragma once

#include <optional>
#include <string>

// The content server's face: which version there is for the game's channel, and its files. That is the
// package as it was built, until the folder of releases holds a newer copy of it, as "Android/1.10.9".
class ContentServer {
 public:
  ContentServer(std::string package, std::string releases, std::string address);

  std::string Versions() const;
  std::optional<std::string> File(const std::string& path) const;  // "Android/1.10.9/version.txt"

 private:
  std::string NewestVersion() const;

  std::string package_, releases_, address_;
};
