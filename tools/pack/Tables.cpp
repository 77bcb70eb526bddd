/*
 * Packs the tables made from sheets, the texts and the settings. PackTables runs three steps that
 * share only the Package and the Problems: each reads its files, reports what is wrong and adds
 * the rest. A mistake doesn't end a step, so one run can report many of them; Pack in packer.cpp
 * writes the package only if there were none.
 */
#include <filesystem>

#include "config/TableFile.h"
#include "config/data/ConfigManagerAdditional.h"
#include "config/data/TableWriter.h"
#include "config/data/ground.h"
#include "config/data/items.h"
#include "config/data/texts.h"
#include "platform/assets/AtlasFile.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "tools/pack/Content.h"
#include "tools/pack/LessonChecks.h"
#include "tools/pack/Sheet.h"

namespace {

const std::string settingsFolder = "BundleResources/bundlesettinginfo/";

std::string NameOf(const std::string& file)
{
  // Cuts off the folders and the last extension: "tables/items.tsv" becomes "items".
  return std::filesystem::path(file).stem().string();
}

// The game shows things by their icons. A thing without an icon would be an empty frame.
void CheckIcons(const std::string& sheet, const Table& things, const std::string& made, Problems& problems)
{
  // Also true of a table without a sheet, so that a missing atlas is no mistake as long as there
  // are no things.
  if (things.count() == 0) return;
  // Only the names of the pictures matter here, so each texture is an empty one. If the atlas
  // can't be read, every thing below is reported.
  const auto icons = AtlasFile::Read(Files::Read(made + "/Atlas/icons.atlas").value_or(""), "icons",
                                     [](const std::string&) { return std::make_shared<Texture>(); });
  int line = 2;  // line 1 holds the names of the columns
  for (const auto& thing : things.As<Module_item_defConfig>()) {
    const std::string icon = "i" + thing.resourceId;
    if (!icons || !icons->Find(icon)) problems.Add(sheet, line, "there is no icon " + icon);
    line++;
  }
}

// One file holds all tables. Tables without a sheet are empty.
void PackGameData(const Sources& sources, Package& package, Problems& problems)
{
  const std::string folder = sources.made + "/tables";
  const auto& registry = ConfigManagerAdditional::Registry();
  // The loop further down goes by the registry and would pass over a sheet with an unknown name
  // without a word.
  for (const std::string& file : Files::List(folder, ".tsv")) {
    if (!registry.contains("Verdania.Config." + NameOf(file)))
      problems.Add(file, 0, "there is no such table");
  }
  std::vector<std::pair<std::string, std::string>> tables;
  for (const auto& [key, make] : registry) {
    // The part after the last dot names the sheet: "Verdania.Config.Some" is read from "Some.tsv".
    const std::string file = folder + "/" + key.substr(key.rfind('.') + 1) + ".tsv";
    // Effects are found by name and number together.
    const bool isKeyed = key != EffectConfig::StaticType().name;
    const auto table = Files::Exists(file) ? Sheet::Read(file, make, isKeyed, problems) : make(0);
    if (!table) continue;
    if (key == Module_item_defConfig::StaticType().name) CheckIcons(file, *table, sources.made, problems);
    if (key == Vd_game_guideConfig::StaticType().name)
      CheckLessons(sources, table->As<Vd_game_guideConfig>(), problems);
    tables.emplace_back(key, TableWriter::WriteTable(table));
  }
  package.Add(settingsFolder + "configuration/data.unity3d",
              {{"configuration.txt", TableWriter::WriteFile(tables)}});
}

void PackTexts(const std::string& folder, Package& package, Problems& problems)
{
  for (const std::string& file : Files::List(folder, ".tsv")) {
    const auto table = Sheet::Read(file, &Table::Of<LanguageConfig>, true, problems);
    if (!table) continue;
    package.Add(settingsFolder + "configuration/" + NameOf(file) + ".unity3d",
                {{NameOf(file) + ".txt", TableWriter::WriteTable(table)}});
  }
}

void PackSettings(const std::string& folder, Package& package, Problems& problems)
{
  // The names are fixed, as a list of the folder couldn't show that one is missing.
  for (const char* name : {"Connection", "DeviceProfiles", "Parameter", "TypeDefine"}) {
    const std::string file = folder + "/" + name + ".txt";
    const std::string text = Files::Read(file).value_or("");
    try {
      // Parsed only to find mistakes. What goes into the package is the text as it was read.
      const KelEngine::Table::TableFile<> table(text);
      if (table.GetColumnCount() == 0) problems.Add(file, 0, "these settings are missing");
    } catch (const KelEngine::Table::TableError& fault) {
      problems.Add(file, 0, fault.what());
    }
    // "TypeDefine" gives the entry "typedefine.txt" in "typedefine.txt.unity3d".
    const std::string entry = Text::ToLower(std::string(name) + ".txt");
    package.Add(settingsFolder + "gameconfig/" + entry + ".unity3d", {{entry, text}});
  }
  package.AddFile("Resources/AppConfigs.txt", Files::Read(folder + "/AppConfigs.txt").value_or(""));
}

}  // namespace

// Tables and texts come from the folder of made things, but settings straight from the content.
void PackTables(const Sources& sources, Package& package, Problems& problems)
{
  PackGameData(sources, package, problems);
  PackTexts(sources.made + "/texts", package, problems);
  PackSettings(sources.content + "/settings", package, problems);
}
