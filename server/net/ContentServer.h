#pragma once

#include <optional>
#include <string>

// Answers the requests for the content server: the versions for the game's channel, and the files. By default
// the files are the package of the build. A newer copy in the folder of releases replaces it, for example
// "Android/1.10.9".
class ContentServer {
 public:
  ContentServer(std::string package, std::string releases, std::string address);

  std::string NewestVersion() const;
  std::string Versions() const;
  std::optional<std::string> File(const std::string& path) const;  // for example "Android/1.10.9/version.txt"

 private:
  std::string package_, releases_, address_;
};
