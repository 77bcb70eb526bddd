/*
 * Checks the plain functions of the utility class: short texts for numbers, parsing of ids,
 * sentences for task conditions and the numbering of map cells. Most need no game data; only the
 * conditions look up names, so that test enters a town with one item and one story.
 */
#include "config/data/items.h"
#include "config/data/missions.h"
#include "net/records/profile.h"
#include "ui/parts/Utility.h"

#include <gtest/gtest.h>

#include "tests/TestTown.h"

namespace {

TEST(Utility, WritesShortTexts)
{
  // Numbers below 10000 and negative ones stay as they are. Thousands are cut off, not rounded, so
  // 99999 gives 99K. From 100000 on the unit is ten thousand, written W.
  for (const auto& [number, text] :
       {std::pair{9999, "9999"}, {-20000, "-20000"}, {99999, "99K"}, {100000, "10W"}}) {
    EXPECT_EQ(Utility::GetNumberString(number), text);
  }
  // Letters count like columns of a table, without a zero: 52 is 1 * 26 + 26, hence AZ, and 53 is
  // 2 * 26 + 1, hence BA.
  for (const auto& [number, text] :
       {std::pair{0, ""}, {1, "A"}, {26, "Z"}, {27, "AA"}, {52, "AZ"}, {53, "BA"}}) {
    EXPECT_EQ(Utility::ToAlphabet(number), text);
  }
  EXPECT_EQ(Utility::ClipStringStartAndEnd("[花]"), "花");
  EXPECT_EQ(Utility::ClipStringStartAndEnd("[]"), "");
  EXPECT_EQ(Utility::ToFlowerMakeDecoId("12_3"), 12);
  EXPECT_EQ(Utility::ToFlowerMakeIndex("12_3"), 3);
  // Three parts, or a second part that is no number, give -1.
  EXPECT_EQ(Utility::ToFlowerMakeIndex("1_2_3"), -1);
  EXPECT_EQ(Utility::ToFlowerMakeIndex("12_x"), -1);
  // Texts that are no numbers are left out, so the result can be shorter than the list. A leading
  // blank does no harm.
  EXPECT_EQ(Utility::StringList2IntList({"1", "x", " 2"}), (std::vector{1, 2}));
  const auto info = [](const std::string& text) {
    auto entry = std::make_shared<Vo::ModuleProfileInfo>();
    entry->info = text;
    return Utility::GetProfileInfo({{"1", entry}}, "1");
  };
  EXPECT_EQ(std::vector({info("\"3\""), info(""), info("many"), Utility::GetProfileInfo({}, "1")}),
            std::vector({3, 0, -1, -1}));
}

TEST(Utility, SaysWhatAConditionAsksFor)
{
  TestTown town;
  Module_item_defConfig rose;
  rose.itemDefId = 40010001;
  rose.name = "Rose";
  Vd_storyConfig story;
  story.storyId = 90010001;
  story.title = "The trip";
  town.tables.Add<Module_item_defConfig>({rose}).Add<Vd_storyConfig>({story});
  town.Enter();
  const auto text = [](const std::string& form, const std::string& content, std::vector<int> values = {}) {
    Vd_task_conditionConfig condition;
    condition.count = 5;
    condition.content = content;
    condition.values = std::move(values);
    return Utility::GetFormatConditionText(form, &condition);
  };
  // The last eight digits of the content are the id whose name replaces {1}; the count replaces
  // {0}.
  EXPECT_EQ(text("Grow {0} {1}", "130040010001"), "Grow 5 Rose");
  // Nothing has the id 99999999, so the name comes from the first entry of the values.
  EXPECT_EQ(text("Grow {0} {1}", "130099999999", {40010001}), "Grow 5 Rose");
  EXPECT_EQ(text("{1}: {0}", "260090010001"), "The trip: 5");
  EXPECT_EQ(text("Travel to {1}", "260090010001"), "Travel to The trip");
  EXPECT_EQ(text("Play {0}{1}", "163640010001"), "Play 5");
  EXPECT_EQ(text("Reach {0}", ""), "Reach 5");
  // This content is too short to hold an id, so the form comes back unfilled, as it does without a
  // condition.
  EXPECT_EQ(text("Grow {0} {1}", "13"), "Grow {0} {1}");
  EXPECT_EQ(text("Go", "130040010001"), "Go");
  EXPECT_EQ(Utility::GetFormatConditionText("{0}", nullptr), "{0}");
}

TEST(Utility, CountsCells)
{
  // Cells count from 1 in rows of 100, so 101 is the first cell of the second row: (2 - 1) * 100 +
  // 1.
  for (const auto& [number, cell] : {std::pair{100, Grid(100, 1)}, {101, Grid(1, 2)}, {1, Grid(1, 1)}}) {
    EXPECT_EQ(Utility::ToDimensionalGrid(number), cell);
    EXPECT_EQ(Utility::ToUniDimension(cell), number);
  }
  Grid start, end;
  Utility::AntiDirectionOfGrids({10, 10}, {12, 15}, start, end);
  EXPECT_EQ(end, Grid(15, 12));
  std::string visited;
  // The corners may come in any order: the walk starts at the smaller x and y, with y running
  // fastest. The callback returns false only at (3, 5), which is the last cell anyway.
  Utility::ForeachStart2End({3, 5}, {2, 4}, [&](const Grid& cell) {
    visited += cell.ToString();
    return cell.X() == 2 || cell.Y() == 4;
  });
  EXPECT_EQ(visited, "[2,4][2,5][3,4][3,5]");
}

}  // namespace
