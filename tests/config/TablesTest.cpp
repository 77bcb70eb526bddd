/*
 * Checks the binary form of the tables in both directions. Fixed bytes pin down the format, a
 * round trip covers the registered row types, and damaged input must end in BadTable instead of a
 * crash or a wrong table. TableWriter and FilledTable supply the good data that the later tests
 * spoil byte by byte.
 */
#include <gtest/gtest.h>

#include "config/data/ConfigManagerAdditional.h"
#include "config/data/TableReader.h"
#include "config/data/TableWriter.h"
#include "config/data/ground.h"
#include "config/data/player.h"
#include "config/data/texts.h"
#include "tests/config/FilledTable.h"
#include "tests/config/GameData.h"

namespace {

// Each number becomes one byte, so -1 stands for 0xff.
std::string Bytes(std::initializer_list<int> values)
{
  return std::string(values.begin(), values.end());
}

TEST(Tables, ArePackedToTheByte)
{
  const std::string key = "Verdania.Config.Vd_game_system_unlockConfig";
  EXPECT_EQ(ConfigManagerAdditional::ListToBytes(key, {}), Bytes({8, 0, 0, 0, 0, 0, 0, 0}));
  const Table table = Table::Of<Vd_game_system_unlockConfig>({{17000001, 5}});
  // The bytes are written out because a round trip can't notice a change that the writer and the
  // reader share.
  const std::string packed =
      Bytes({0x28, 0, 0, 0, 1,    0, 0, 0, 0x0c, 0, 0, 0, 0x1c, 0,    0,    0,    2, 0, 0, 0,
             0,    0, 0, 0, 0x14, 0, 0, 0, 0x18, 0, 0, 0, 0x41, 0x66, 0x03, 0x01, 5, 0, 0, 0});
  EXPECT_EQ(ConfigManagerAdditional::ListToBytes(key, table.Rows()), packed);
  const auto read = ConfigManagerAdditional::BytesToArray(key, packed);
  EXPECT_EQ(read->As<Vd_game_system_unlockConfig>().front().sysId, 17000001);

  // Rows of the wrong type give four bytes of 0xff for this key, but no bytes at all for the next
  // one, so callers must tell the two results apart.
  EXPECT_EQ(ConfigManagerAdditional::ListToBytes("Verdania.Config.Vd_bgConfig", table.Rows()),
            Bytes({-1, -1, -1, -1}));
  EXPECT_FALSE(
      ConfigManagerAdditional::ListToBytes("Verdania.Config.Vd_game_event_pushConfig", table.Rows()));
  EXPECT_FALSE(ConfigManagerAdditional::BytesToArray("", packed));
}

TEST(Tables, OfEveryTypeComeBackAsTheyWere)
{
  const auto& registry = ConfigManagerAdditional::Registry();
  // Has to be adjusted whenever a row type is registered or removed.
  EXPECT_EQ(registry.size(), 95u);
  for (const auto& [key, make] : registry) {
    const Table table = FilledTable(make, 3);
    EXPECT_EQ(key, table.row().name);
    const auto bytes = ConfigManagerAdditional::ListToBytes(key, table.Rows());
    const auto read = ConfigManagerAdditional::BytesToArray(key, *bytes);
    ASSERT_TRUE(read) << key;
    EXPECT_EQ(read->count(), 3u);
    // Writing the rows that were read and comparing bytes covers all fields, without a comparison
    // for each row type.
    EXPECT_EQ(ConfigManagerAdditional::ListToBytes(key, read->Rows()), bytes) << key;
  }
}

TEST(Tables, OfAnOlderToolLeaveNewColumnsEmpty)
{
  // A row with only the first two of three columns. The second value is missing.
  const std::string packed = Bytes({0x24, 0, 0, 0, 1, 0, 0,  0, 12, 0, 0, 0, 0x18, 0, 0, 0, 2, 0,
                                    0,    0, 0, 0, 0, 0, 20, 0, 0,  0, 0, 0, 0,    0, 7, 0, 0, 0});
  const auto languages = TableReader::ReadTable(&Table::Of<Vd_game_languageConfig>, packed);
  const auto& row = languages->As<Vd_game_languageConfig>().front();
  EXPECT_EQ(row.indexId, 7);
  EXPECT_EQ(row.form, "");
  EXPECT_EQ(row.value, "");
}

TEST(Tables, ThatAreDamagedAreRefusedWithThePlace)
{
  const Table::Maker make = &Table::Of<Vd_game_languageConfig>;
  const std::string good =
      TableWriter::WriteTable(Table::Of<Vd_game_languageConfig>({{0, "en", ""}, {0, "zhcn", ""}}));
  struct Case {
    size_t at;
    int byte;
    const char* place;
  };
  // The second row begins at byte 54. It has its length, the number of its properties, their offsets and
  // their values.
  const Case cases[] = {
      {4, 99, "792 bytes"},     {4, 1, "40 bytes too many"}, {12, 95, "row 2, an offset leads to 95"},
      {54, 100, "row 2"},       {58, 100, "row 2"},          {70, 90, "row 2, form"},
      {74, 20, "row 2, value"}, {82, 90, "row 2, form"}};
  // Each case changes one byte in a fresh copy, so the message has a single cause. It must contain
  // the given place.
  for (const auto& [at, byte, place] : cases) {
    std::string bad = good;
    bad[at] = static_cast<char>(byte);
    try {
      TableReader::ReadTable(make, bad);
      ADD_FAILURE() << "read with " << byte << " at " << at;
    } catch (const BadTable& fault) {
      EXPECT_NE(std::string(fault.what()).find(place), std::string::npos) << at << ": " << fault.what();
    }
  }
  // Every shorter piece, from nothing up to all but the last byte, must be refused.
  for (size_t length = 0; length < good.size(); length++) {
    EXPECT_THROW(TableReader::ReadTable(make, good.substr(0, length)), BadTable) << length;
  }
}

// Whatever a file contains, reading it gives a table or an error.
TEST(Tables, WithRandomBytesAreReadOrRefused)
{
  std::vector<std::pair<std::string, std::string>> tables;
  for (const auto& [key, make] : ConfigManagerAdditional::Registry()) {
    // One file holds two rows of each registered type, so the damage can hit any kind of field.
    tables.emplace_back(key, TableWriter::WriteTable(FilledTable(make, 2)));
  }
  const std::string good = TableWriter::WriteFile(tables);
  std::uint32_t state = 12345;
  const auto random = [&state](size_t below) {
    state = state * 1664525 + 1013904223;
    return (state >> 8) % below;
  };
  int refused = 0;
  for (int round = 0; round < 300; round++) {
    std::string bad = good;
    // The limit is drawn anew on each pass, so a round makes at least one change and at most 60.
    for (size_t i = 0; i < 1 + random(60); i++) {
      const char bytes[] = {'\0', '\1', '\x7f', '\xff', static_cast<char>(random(256))};
      // Zero, one, 0x7f and 0xff turn lengths and offsets into extreme values more often than
      // random bytes would.
      bad[random(bad.size())] = bytes[random(5)];
    }
    // About a quarter of the rounds also cut the file, possibly down to nothing.
    if (random(4) == 0) bad.resize(random(bad.size()));
    try {
      for (const auto& [key, bytes] : TableReader::ReadFile(bad)) {
        // ReadFile takes the file apart into named tables, and the rows are read here, so both
        // steps are needed to reach all of the reader.
        if (bytes) ConfigManagerAdditional::BytesToArray(key, *bytes);
      }
    } catch (const BadTable&) {
      refused++;
    }
  }
  // Shows that enough of the damage is noticed. Any other kind of exception would fail the test.
  EXPECT_GT(refused, 100);
}

}  // namespace
