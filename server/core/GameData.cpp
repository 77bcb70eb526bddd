#include "server/core/GameData.h"

#include <stdexcept>

#include "config/data/ConfigManagerAdditional.h"
#include "config/data/TableReader.h"
#include "platform/assets/Archive.h"
#include "platform/base/Text.h"

namespace {

std::string ReadPacked(const std::string& archive, const std::string& entry)
{
  const auto opened = Archive::Open(archive);
  const auto bytes = opened ? opened->Read(entry) : std::nullopt;
  if (!bytes) throw std::runtime_error("there is no " + entry + " in " + archive);
  return *bytes;
}

}  // namespace

GameData::GameData(const std::string& package)
{
  const std::string folder = package + "/BundleResources/bundlesettinginfo/";
  const std::string data = ReadPacked(folder + "configuration/data.unity3d", "configuration.txt");
  for (const auto& [key, bytes] : TableReader::ReadFile(data)) {
    const auto table = bytes ? ConfigManagerAdditional::BytesToArray(key, *bytes) : std::nullopt;
    if (table) tables_.emplace(key, *table);
  }
  if (Rows<Vd_gameConfig>().empty()) throw std::runtime_error(package + " has no constants");
  const std::string settings = ReadPacked(folder + "gameconfig/typedefine.txt.unity3d", "typedefine.txt");
  for (const std::string& line : Text::Split(settings, "\n")) {
    const auto cells = Text::Split(Text::Trim(line, "\r"), "\t");
    if (cells.size() >= 2) settings_[cells[0]] = cells[1];
  }
}

const std::string& GameData::Setting(const std::string& name) const
{
  static const std::string missing;
  const auto found = settings_.find(name);
  return found == settings_.end() ? missing : found->second;
}
