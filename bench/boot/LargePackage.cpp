/*
 * Copies a package folder and, if more than one times the content is wanted, replaces its tables,
 * texts and manifest with repeated ones and adds numbered copies of its archives. The content is
 * read from the source folder, changed in memory and written to the target by `Package`. At the
 * end the new file list is joined with the lines of the old one.
 */
#include "bench/boot/LargePackage.h"

#include <filesystem>

#include "config/data/ConfigManagerAdditional.h"
#include "config/data/TableReader.h"
#include "config/data/TableWriter.h"
#include "config/data/texts.h"
#include "platform/assets/Archive.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "tools/pack/Package.h"

namespace {

constexpr const char* ending = ".unity3d";
const std::string archives = "/BundleResources",
                  settings = "BundleResources/bundlesettinginfo/configuration/";

std::string Read(const std::string& file, const std::string& entry)
{
  return Archive::Open(file)->Read(entry).value();
}

// Gives each copy of a row another key, if the first column is a number or a text.
void ChangeKey(const Type& type, void* key, int copy)
{
  constexpr int unused = 5000;
  // Copy 0 of a number keeps its key. Copy 2 of key 7 gets 7 + 2 * 5000 = 10007.
  if (type.kind == Type::Kind::Int) *static_cast<std::int32_t*>(key) += copy * unused;
  if (type.kind == Type::Kind::Text) *static_cast<std::string*>(key) += "_" + std::to_string(copy);
}

// Row i of the result comes from row i / times, so the copies of a row lie side by side. With
// three times, rows 0, 1 and 2 all come from row 0, and i % 3 numbers them. The key is changed
// last, because assigning the fields would overwrite it.
Table Repeat(const Table& table, Table::Maker make, int times)
{
  const Table longer = make(table.count() * static_cast<size_t>(times));
  for (size_t i = 0; i < longer.count(); i++) {
    const void* row = table[i / static_cast<size_t>(times)];
    for (const Field& field : table.row().fields) field.type->assign(field.In(longer[i]), field.In(row));
    const Field& key = table.row().fields.front();
    ChangeKey(*key.type, key.In(longer[i]), static_cast<int>(i) % times);
  }
  return longer;
}

std::string RepeatTables(const std::string& file, int times)
{
  std::vector<std::pair<std::string, std::string>> tables;
  for (const auto& [key, bytes] : TableReader::ReadFile(file)) {
    const auto table = bytes ? ConfigManagerAdditional::BytesToArray(key, *bytes) : std::nullopt;
    // Entries that give no table are left out of the new file.
    if (!table) continue;
    const auto make = ConfigManagerAdditional::Registry().Get(key);
    tables.emplace_back(key, TableWriter::WriteTable(Repeat(*table, *make, times)));
  }
  return TableWriter::WriteFile(tables);
}

// Unlike the configuration, a language entry is a single table without a key, so it is read and
// written directly.
std::string RepeatTexts(const std::string& bytes, int times)
{
  constexpr Table::Maker make = &Table::Of<LanguageConfig>;
  return TableWriter::WriteTable(Repeat(*TableReader::ReadTable(make, bytes), make, times));
}

// Lists what each archive needs. The copies need the same as the original.
std::string RepeatManifest(const std::string& manifest, int times)
{
  // The original lines stay. With three times, a line with "a.unity3d" also gives one with
  // "a_1.unity3d" and one with "a_2.unity3d". Lines without the ending aren't repeated.
  std::string longer = manifest;
  for (const std::string& line : Text::Split(manifest, "\n")) {
    const size_t end = line.find(ending);
    for (int i = 1; i < times && end != std::string::npos; i++)
      longer += line.substr(0, end) + "_" + std::to_string(i) + line.substr(end) + "\n";
  }
  return longer;
}

}  // namespace

void CopyPackage(const std::string& from, const std::string& to, int times)
{
  namespace fs = std::filesystem;
  fs::create_directories(to);
  fs::copy(from, to, fs::copy_options::recursive);
  if (times == 1) return;
  const std::string listFile = to + "/" + Package::listName;
  // This must be read before the file is removed, since the old lines are needed again below.
  const auto lines = Text::Split(Files::Read(listFile).value(), "\n");
  fs::remove(listFile);  // otherwise `Package` would delete all files that the old list names
  const std::string configuration = from + "/" + settings;
  Package changed;
  changed.Add(settings + "data.unity3d",
              {{"configuration.txt",
                RepeatTables(Read(configuration + "data.unity3d", "configuration.txt"), times)}});
  for (const std::string language : {"en", "zhcn"}) {
    const std::string entry = language + ".txt", archive = language + ending;
    changed.Add(settings + archive, {{entry, RepeatTexts(Read(configuration + archive, entry), times)}});
  }
  const std::string manifest = "BundleResources/BundleResources", entry = "AssetBundleManifest";
  changed.Add(manifest, {{entry, RepeatManifest(Read(from + "/" + manifest, entry), times)}});
  changed.Write(to);

  std::string list = Files::Read(listFile).value();
  for (const std::string& line : lines) {
    const size_t end = line.find(ending);
    // Archives that were just written keep their new line, because their name up to the "|" is
    // already in the list. A line without "|" gives an empty name, which is always found, so it is
    // dropped.
    if (list.find(line.substr(0, line.find('|') + 1)) == std::string::npos) list += line + "\n";
    for (int i = 1; i < times && end != std::string::npos && line.starts_with("BundleResources"); i++) {
      const std::string name = line.substr(0, end), copy = name + "_" + std::to_string(i);
      // The copy comes from the source folder, where the configuration archives are unchanged, so
      // the old line's remaining part goes with the old bytes.
      fs::copy(from + "/" + name + ending, to + "/" + copy + ending);
      list += copy + line.substr(end) + "\n";
    }
  }
  Files::Write(listFile, list);
}
