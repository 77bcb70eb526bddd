/*
 * Checks the tab-separated settings from raw text up to typed answers. TableFile cuts a text into
 * rows below a line of names and a line of types, TableRowParser turns cells into values, and
 * VadiriZuz answers single values from the settings that are loaded. Errors are thrown as
 * TableError at the lower levels, while reloading reports false and VadiriZuz answers fixed
 * values. The settings objects are shared instances, so rows loaded by one test are still there in
 * the next.
 */
#include <gtest/gtest.h>

#include "config/AppSettings.h"
#include "config/VadiriZuz.h"

using namespace AppSettings;
using namespace KelEngine::Table;

namespace {

TEST(SettingsFile, IsCutIntoCells)
{
  struct Case {
    const char* text;
    int columns, rows;
    std::vector<std::string> firstRow;
  };
  // Line ends may be of any of the three kinds, and a byte order mark is skipped. Cells keep their
  // spaces, and those beyond the last column are kept too. An empty line after the types is a row
  // with one empty cell.
  const Case cases[] = {
      {"", 0, 0, {}},
      {"Id\tValue\nstring\tstring", 2, 0, {}},
      {"Id\tValue\nstring\na\t1\n", 2, 1, {"a", "1"}},
      {"Id\tValue\r\nstring\r\na\t1\r\nb\t2", 2, 2, {"a", "1"}},
      {"Id\tValue\rstring\ra\t\r", 2, 1, {"a", ""}},
      {"\uFEFFId\tValue\nstring\na\t\t x", 2, 1, {"a", "", " x"}},
      {"Id\tValue\nstring\n\n", 2, 1, {""}},
  };
  for (const auto& [text, columns, rows, firstRow] : cases) {
    const TableFile<> table{std::string(text)};
    EXPECT_EQ(table.GetColumnCount(), columns) << text;
    ASSERT_EQ(table.GetRowCount(), rows) << text;
    // Rows count from 1. Without rows the expected list is compared with itself, since GetRow
    // would throw.
    EXPECT_EQ(rows > 0 ? table.GetRow(1)->Values : firstRow, firstRow) << text;
  }
}

TEST(SettingsFile, TellsWhatIsWrong)
{
  const std::pair<const char*, const char*> cases[] = {
      {"Id\tValue", "MetaLineNull - "},
      {"Id\nint\tint", "more declarations than columns"},
      {"Id\nint\na\nb\na", "DuplicatedKey - a"},
  };
  for (const auto& [text, message] : cases) {
    try {
      const TableFile<> table{std::string(text)};
      ADD_FAILURE() << text;
    } catch (const TableError& fault) {
      EXPECT_STREQ(fault.what(), message);
    }
  }
  // The second line may be empty, but it must be there, as it is taken for the types.
  const TableFile<> table("Id\tValue\n\na\t1");
  EXPECT_THROW(table.GetRow(2), TableError);
  EXPECT_THROW(table.GetRow(1)->Get("Other"), TableError);
  EXPECT_EQ(table.GetByPrimaryKey("a")->Get("Value"), "1");

  // With a handler for problems, reading goes on, and the later line replaces the earlier row.
  std::string told;
  const TableFile<> lenient(
      {"Id\tValue\n\na\t1\na\t2", '\t', [&](auto, const auto& arguments) { told = arguments.at(0); }});
  EXPECT_EQ(told, "a");
  // Both row numbers lead to the same row, which now has the later values.
  EXPECT_EQ(lenient.GetRow(2), lenient.GetRow(1));
}

// A damaged text may contain anything. It is either read or refused, and the old rows stay valid.
TEST(SettingsFile, WithRandomBytesIsReadOrRefused)
{
  const std::string good = "Id\tValue\r\nstring\tstring\r\na\t1\r\nb\t\r\nc\t[1,2]\r\n";
  // A fixed start makes each run damage the text in the same way, so a failure can be repeated.
  std::uint32_t state = 12345;
  const auto random = [&state](size_t below) {
    // The lowest bits of such a generator repeat after a few steps, so they are thrown away.
    state = state * 1664525 + 1013904223;
    return (state >> 8) % below;
  };
  int refused = 0;
  for (int round = 0; round < 500; round++) {
    std::string bad = good;
    // The limit is drawn again on each pass, so there are between one and six changes, mostly few.
    // The replacements are the characters that matter to the reader, along with a letter, a zero
    // byte and an invalid one.
    for (size_t i = 0; i < 1 + random(6); i++) bad[random(bad.size())] = "\t\n\ra\0\xff"[random(6)];
    // The first factor is 0 or 1, so about half of the rounds also lose a piece at the end.
    bad.resize(bad.size() - random(2) * random(bad.size()));
    try {
      const TableFile<> table(bad);
      for (const auto& row : table.GetAll()) row->Get("Id");
    } catch (const TableError&) {
      refused++;
    }
  }
  // Makes sure that the damage really reaches the error paths. Were nearly all texts accepted, the
  // test would prove little.
  EXPECT_GT(refused, 50);
}

TEST(SettingsFile, ReadsCellsAsValues)
{
  using Parser = TableRowParser;
  // Numbers other than 0 are true, words are read in any case, and an empty cell is false.
  const std::pair<const char*, bool> flags[] = {
      {"TRUE", true}, {"-2", true}, {"False", false}, {"0", false}, {"", false}};
  for (const auto& [cell, value] : flags) EXPECT_EQ(Parser::Get_bool(cell, ""), value) << cell;
  EXPECT_THROW(Parser::Get_bool("maybe", ""), TableError);
  EXPECT_EQ(Parser::Get_int(" -7 ", ""), -7);
  // The second argument is the default, used when the cell is empty.
  EXPECT_EQ(Parser::Get_int("", "5"), 5);
  EXPECT_THROW(Parser::Get_byte("256", ""), TableError);
  EXPECT_EQ(Parser::Get_int_array("1,2,3", ""), (std::vector<int>{1, 2, 3}));
  EXPECT_TRUE(Parser::Get_int_array("", "").empty());
  // An empty cell gives no numbers, but it gives one empty text.
  EXPECT_EQ(Parser::Get_string_array("", ""), std::vector<std::string>{""});
  // The empty entry between the two commas is skipped, and the later a:3 replaces a:1.
  const auto pairs = Parser::Get_Dictionary_string_int("a:1,,b:2,a:3", "");
  EXPECT_EQ(pairs, (OrderedMap<std::string, int>{{"a", 3}, {"b", 2}}));
}

TEST(Settings, AnswerAFixedValueForWhatIsMissing)
{
  ASSERT_TRUE(GameConfigParameters::GetInstance()->ReloadAllWithString(
      "Id\tValue\n\nnumber\t 12 \nword\t12abc\nempty\t\nhalf\t0.5\non\t1\nyes\ttrue\nlist\t[a,b,]"));
  const auto int32 = [](const char* key) { return VadiriZuz::ParameterizeInt(key); };
  EXPECT_EQ(int32("number"), 12);
  for (const char* key : {"word", "empty", "missing", ""}) {
    // This is the smallest int. It is written as a difference because 2147483648 doesn't fit into
    // an int.
    EXPECT_EQ(int32(key), -2147483647 - 1) << key;
    EXPECT_EQ(VadiriZuz::ParameterizeFloat(key), -2147483648.0f) << key;
    EXPECT_FALSE(VadiriZuz::ParameterizeBool(key)) << key;
  }
  EXPECT_EQ(VadiriZuz::ParameterizeFloat("half"), 0.5f);
  EXPECT_TRUE(VadiriZuz::ParameterizeBool("on"));
  // Here 1 is on but the word true isn't, unlike in Get_bool, which takes both.
  EXPECT_FALSE(VadiriZuz::ParameterizeBool("yes"));
  // The brackets are dropped, and the comma at the end opens a third, empty entry.
  EXPECT_EQ(VadiriZuz::ParameterizeStringArray("list"), (std::vector<std::string>{"a", "b", ""}));
  EXPECT_TRUE(VadiriZuz::ParameterizeStringArray("empty").empty());
}

TEST(Settings, KeepTheirRowsWhenReadAgain)
{
  auto* settings = GameConfigTypeDefines::GetInstance();
  ASSERT_TRUE(settings->ReloadAllWithString("TypeName\tValue\n\nspeed\t1\ngone\t7"));
  // Other tests may have loaded this shared instance before, so just the difference is checked.
  const int count = settings->ReloadCount;
  const auto* row = settings->Get("speed");
  int told = 0;
  settings->OnReload = [&] { told++; };
  EXPECT_TRUE(settings->ReloadAllWithString("TypeName\tValue\n\nspeed\t2"));
  // The row is updated in place, so a pointer from before the reload stays valid and sees the new
  // value. A key that is missing from the new text keeps its old row.
  EXPECT_EQ(row->Value, "2");
  EXPECT_EQ(VadiriZuz::ConstValue("gone"), 7);

  // The repeated key refuses the whole text: speed stays 2 rather than becoming 3, and neither the
  // count nor the callback moves.
  EXPECT_FALSE(settings->ReloadAllWithString("TypeName\tValue\n\nspeed\t3\nspeed\t4"));
  EXPECT_EQ(row->Value, "2");
  EXPECT_EQ(settings->ReloadCount, count + 1);
  EXPECT_EQ(told, 1);
  // The callback refers to a local variable, so it must be gone before this function returns.
  settings->OnReload.clear();
}

TEST(Settings, ReadPlaces)
{
  EXPECT_EQ(VadiriZuz::ToGrid({3, 4}), Grid(3, 4));
  EXPECT_FALSE(VadiriZuz::ToGrid({3}));
  // The last entry counts, and "7_12" means group 7 and step 12. Text that isn't exactly two
  // numbers gives group 0.
  EXPECT_EQ(VadiriZuz::GetLast({"1_1", "7_12"}).stepId, 12);
  for (const char* text : {"7", "7_1_2", "7_x"}) EXPECT_EQ(VadiriZuz::GetLast({text}).guideGroup, 0) << text;
}

}  // namespace
