/*
 * Measures how long it takes to load the config tables and to find a row in them. Loading is set
 * beside a plain reading of the same data that also copies its texts, once with generated tables
 * and once with the game's own. The tables live in `ConfigManager`, which all benchmarks share, so
 * the searches fill it themselves before they start.
 */
#include <SDL.h>
#include <benchmark/benchmark.h>

#include "config/ConfigManager.h"
#include "config/data/ConfigManagerAdditional.h"
#include "config/data/TableReader.h"
#include "config/data/TableWriter.h"
#include "config/data/items.h"
#include "platform/assets/Archive.h"
#include "platform/assets/TextAsset.h"
#include "platform/device/Files.h"
#include "tests/TestFolder.h"
#include "tests/config/FilledTable.h"

// Loading all tables may take three times as long as reading the file and copying its texts. With ten times
// as many rows it may take twelve times as long.
namespace {

// As in the real tables, only a few rows have entries in their lists.
Table TypicalTable(Table::Maker make, std::int64_t rows)
{
  const Table table = FilledTable(make, static_cast<size_t>(rows));
  for (size_t i = 0; i < table.count(); i++) {
    for (const Field& field : table.row().fields) {
      // Rows 0, 5, 10 and so on keep their entries, which makes 4 of 20 rows. The lists of the
      // others are emptied.
      if (field.type->kind == Type::Kind::List && i % 5 != 0) field.type->resize(field.In(table[i]), 0);
    }
  }
  return table;
}

std::string AllTables(std::int64_t rows)
{
  std::vector<std::pair<std::string, std::string>> tables;
  for (const auto& [key, make] : ConfigManagerAdditional::Registry()) {
    tables.emplace_back(key, TableWriter::WriteTable(TypicalTable(make, rows)));
  }
  return TableWriter::WriteFile(tables);
}

// Follows the type of a value down through lists and records, so that texts at any depth are
// found. Other kinds add nothing.
void CollectTexts(const Type& type, const void* value, std::vector<std::string>& texts)
{
  if (type.kind == Type::Kind::Text) texts.push_back(*static_cast<const std::string*>(value));
  if (type.kind == Type::Kind::List) {
    for (size_t i = 0; i < type.count(value); i++) {
      // `at` wants a pointer that isn't const, but the element is only read here.
      CollectTexts(type.element(), type.at(const_cast<void*>(value), i), texts);
    }
  }
  if (type.kind == Type::Kind::Record) {
    for (const Field& field : type.record().fields) CollectTexts(*field.type, field.In(value), texts);
  }
}

std::vector<std::string> TextsIn(const std::string& file)
{
  std::vector<std::string> texts;
  for (const auto& [key, bytes] : TableReader::ReadFile(file)) {
    const auto table = bytes ? ConfigManagerAdditional::BytesToArray(key, *bytes) : std::nullopt;
    // The table is tested first in the condition, so an entry that gave none is passed over before
    // `count` is called.
    for (size_t i = 0; table && i < table->count(); i++) {
      for (const Field& field : table->row().fields) CollectTexts(*field.type, field.In((*table)[i]), texts);
    }
  }
  return texts;
}

// The yardstick for `LoadTables`. The texts are collected before the loop, so that decoding the
// tables isn't part of the time.
void ReadFileAndCopyTexts(benchmark::State& state)
{
  const TestFolder folder;
  const std::string file = AllTables(state.range());
  Files::Write(folder / "tables", file);
  const auto texts = TextsIn(file);
  for (auto _ : state) {
    // `DoNotOptimize` keeps the compiler from leaving out work whose result nobody uses.
    benchmark::DoNotOptimize(Files::Read(folder / "tables"));
    benchmark::DoNotOptimize(std::vector<std::string>(texts));
  }
}
BENCHMARK(ReadFileAndCopyTexts)->Arg(20)->Arg(200)->Unit(benchmark::kMillisecond);

void LoadTables(benchmark::State& state)
{
  const TestFolder folder;
  Files::Write(folder / "tables", AllTables(state.range()));
  for (auto _ : state) {
    ConfigManager::Fill(*Files::Read(folder / "tables"));
    state.PauseTiming();  // the game never frees its tables, so this isn't measured
    ConfigManager::Fill(TableWriter::WriteFile({}));
    state.ResumeTiming();
  }
}
BENCHMARK(LoadTables)->Arg(20)->Arg(200)->Unit(benchmark::kMillisecond);

// Reads the game's own tables from their archive.
std::string ReadGameData()
{
  char* program = SDL_GetBasePath();
  // SDL's base path ends with a separator, so the folder is appended directly. The string is a
  // copy, so the path can be freed afterwards.
  const auto archive = Archive::Open(std::string(program) +
                                     "package/BundleResources/bundlesettinginfo/configuration/data.unity3d");
  SDL_free(program);
  const auto text = std::dynamic_pointer_cast<TextAsset>(
      archive->Load("Assets/BundleSettingInfo/Configuration/data/configuration.txt"));
  // Returning the member without the move would copy the whole text, and that would count in both
  // benchmarks that call this.
  return std::move(text->text);
}

// Reading the archive is part of each round here and in `LoadGameData`, so the two differ in what
// happens to the text afterwards.
void ReadGameDataAndCopyTexts(benchmark::State& state)
{
  const auto texts = TextsIn(ReadGameData());
  for (auto _ : state) {
    benchmark::DoNotOptimize(ReadGameData());
    benchmark::DoNotOptimize(std::vector<std::string>(texts));
  }
}
BENCHMARK(ReadGameDataAndCopyTexts)->Unit(benchmark::kMillisecond);

void LoadGameData(benchmark::State& state)
{
  for (auto _ : state) {
    ConfigManager::Fill(ReadGameData());
    // As in `LoadTables`, letting go of the tables isn't measured.
    state.PauseTiming();
    ConfigManager::Fill(TableWriter::WriteFile({}));
    state.ResumeTiming();
  }
}
BENCHMARK(LoadGameData)->Unit(benchmark::kMillisecond);

// Leaves one table of 5,000 rows in `ConfigManager` and returns the id of its last row. A search
// that goes from row to row has the longest way to that one.
int FillFiveThousandRows()
{
  const auto row = ConfigManagerAdditional::Registry().Get("Verdania.Config.Module_item_defConfig");
  ConfigManager::Fill(TableWriter::WriteFile(
      {{"Verdania.Config.Module_item_defConfig", TableWriter::WriteTable(FilledTable(*row, 5000))}}));
  return ConfigManager::FindTable<Module_item_defConfig>().back().itemDefId;
}

void FindInFiveThousandRows(benchmark::State& state)
{
  const int last = FillFiveThousandRows();
  for (auto _ : state) {
    benchmark::DoNotOptimize(
        ConfigManager::Find<Module_item_defConfig>([&](const auto& item) { return item.itemDefId == last; }));
  }
}
BENCHMARK(FindInFiveThousandRows)->Unit(benchmark::kMicrosecond);

// Looks for the same row as `FindInFiveThousandRows`, but names the column and the value. A lambda
// hides from `ConfigManager` which column is compared.
void FindByColumnInFiveThousandRows(benchmark::State& state)
{
  const int last = FillFiveThousandRows();
  for (auto _ : state) {
    benchmark::DoNotOptimize(ConfigManager::Find(&Module_item_defConfig::itemDefId, last));
  }
}
BENCHMARK(FindByColumnInFiveThousandRows)->Unit(benchmark::kMicrosecond);

}  // namespace
