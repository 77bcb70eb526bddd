/*
 * Loads the game data once, in the constructor, and afterwards answers lookups from memory. The
 * tables come first, because one of them names the languages whose texts are loaded next; the
 * settings come last. A missing archive or entry throws, while lookups of unknown names return a
 * fallback.
 */
#include "server/core/GameData.h"

#include <stdexcept>

#include "config/data/ConfigManagerAdditional.h"
#include "config/data/TableReader.h"
#include "config/data/texts.h"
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
    // A table that can't be converted is left out, and `Rows` then returns an empty span for it.
    const auto table = bytes ? ConfigManagerAdditional::BytesToArray(key, *bytes) : std::nullopt;
    if (table) tables_.emplace(key, *table);
  }
  // `constants` takes the first of these rows without checking, so there must be one.
  if (Rows<Vd_gameConfig>().empty()) throw std::runtime_error(package + " has no constants");
  for (const auto& language : Rows<Vd_game_languageConfig>()) {
    const std::string& name = language.form;
    const std::string packed = ReadPacked(folder + "configuration/" + name + ".unity3d", name + ".txt");
    const auto table = TableReader::ReadTable(&Table::Of<LanguageConfig>, packed);
    if (!table) throw std::runtime_error("there are no texts in " + name);
    for (const LanguageConfig& text : table->As<LanguageConfig>()) texts_[name][text.txtId] = text.value;
  }
  const std::string settings = ReadPacked(folder + "gameconfig/typedefine.txt.unity3d", "typedefine.txt");
  for (const std::string& line : Text::Split(settings, "\n")) {
    const auto cells = Text::Split(Text::Trim(line, "\r"), "\t");
    // Lines with fewer than two cells are skipped, and a repeated name keeps its last value.
    if (cells.size() >= 2) settings_[cells[0]] = cells[1];
  }
}

const std::string& GameData::Setting(const std::string& name) const
{
  static const std::string missing;
  const auto found = settings_.find(name);
  return found == settings_.end() ? missing : found->second;
}

const std::string& GameData::Words(const std::string& language, const std::string& textId) const
{
  const auto texts = texts_.find(language);
  // The fallback is a reference to the caller's own string, so it is valid only as long as that
  // string lives.
  if (texts == texts_.end()) return textId;
  const auto text = texts->second.find(textId);
  return text == texts->second.end() ? textId : text->second;
}
