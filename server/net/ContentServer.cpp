/*
 * Builds the version list that the game asks for and finds the files for its paths. The newest
 * version comes from comparing folder names in the releases with the version of the application.
 * Files are looked up in the releases first and then in the package. The methods don't change the
 * three strings given at construction, and the folders are read anew on each request.
 */
#include "server/net/ContentServer.h"

#include <filesystem>
#include <vector>

#include "platform/base/Json.h"
#include "platform/base/Text.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"

namespace {

constexpr const char* platform = "Android/";

// Vectors compare number by number, so 1.10.9 is newer than 1.9.12, which a comparison of texts
// would reverse. A part that isn't a number counts as 0.
std::vector<int> NumbersOf(const std::string& version)
{
  std::vector<int> numbers;
  for (const std::string& part : Text::Split(version, ".")) {
    numbers.push_back(Text::ToNumber<int>(part).value_or(0));
  }
  return numbers;
}

}  // namespace

ContentServer::ContentServer(std::string package, std::string releases, std::string address)
    : package_(std::move(package)), releases_(std::move(releases)), address_(std::move(address))
{
}

std::string ContentServer::NewestVersion() const
{
  // Starting here means that an older release is never chosen over the application's own version.
  std::string newest = Application::version;
  // With an error code, a missing folder gives an empty loop instead of an exception.
  std::error_code missing;
  for (const auto& folder : std::filesystem::directory_iterator(releases_ + "/" + platform, missing)) {
    const std::string version = folder.path().filename().string();
    if (NumbersOf(version) > NumbersOf(newest)) newest = version;
  }
  return newest;
}

std::string ContentServer::Versions() const
{
  const Json noVersions = Json::List(), noServers = Json::List();
  const Json record =
      Json::Object({{"Channel", "dev"},
                    {"ReviewVersions", noVersions},
                    {"PrereleaseVersions", noVersions},
                    {"ResourceVersion", NewestVersion()},
                    {"ReviewServers", noServers},
                    {"PrereleaseServers", noServers},
                    {"ReleaseServers", Json::List({address_ + "/api?{0}", "bloom", "practice", "1", "1"})},
                    {"PackageUpdateUrl", ""},
                    {"ResourceUrl", address_ + "/cdn"},
                    {"WaylaidLogEnable", "true"}});
  return Json::List({record}).ToText();
}

std::optional<std::string> ContentServer::File(const std::string& path) const
{
  const auto released = Files::Below(releases_, path);
  if (released && Files::Exists(*released)) return Files::Read(*released);
  // The package has no folders for platform and version, so this prefix is cut off: for version
  // 1.10.9, "Android/1.10.9/version.txt" becomes "version.txt". Paths of other versions can come
  // only from the releases.
  const std::string built = platform + Application::version + "/";
  const auto packed =
      path.starts_with(built) ? Files::Below(package_, path.substr(built.size())) : std::nullopt;
  return packed ? Files::Read(*packed) : std::nullopt;
}
