/*
 * Checks how GuideEventData::Parse splits a text into an event name, parameters, the isNext flag
 * and an optional validation method with its own parameters. Unusable texts must throw.
 */
#include "guide/GuideEventData.h"

#include <gtest/gtest.h>

namespace {

using Texts = std::vector<std::string>;

struct Entry {
  std::string text, name;
  Texts values;
  bool isNext;
  std::string asked;
  Texts askedWith;
};

}  // namespace

TEST(GuideEventDataTest, ReadsWhatTheTableWrites)
{
  // A leading $ sets isNext, # separates parameters and @ starts a validation. Outer spaces are
  // cut, but one behind the $ stays in the name. "$A#1#" keeps its empty second parameter, and of
  // two validations the last one counts, without the 5 of the first.
  const Entry entries[] = {
      {"$Thing.Create#21010001", "Thing.Create", {"21010001"}, true, "", {}},
      {" !UI.PlantMenu.Close ", "UI.PlantMenu.Close", {}, false, "", {}},
      {"$ Trading.Market.Load", " Trading.Market.Load", {}, true, "", {}},
      {"$EditTownName.HasInput@Goto#3#2", "EditTownName.HasInput", {}, true, "Goto", {"3", "2"}},
      {"$A#1#@NotFlower#5@HasFlower", "A", {"1", ""}, true, "HasFlower", {}},
      {"$A@", "A", {}, true, "", {}},
  };
  for (const Entry& entry : entries) {
    const auto read = GuideEventData::Parse(entry.text);
    EXPECT_EQ(read.eventName, entry.name) << entry.text;
    EXPECT_EQ(read.parameters, entry.values) << entry.text;
    EXPECT_EQ(read.isNext, entry.isNext) << entry.text;
    EXPECT_EQ(read.validateMethodName, entry.asked) << entry.text;
    EXPECT_EQ(read.validateParameters, entry.askedWith) << entry.text;
  }
  // invalid_argument is no runtime_error, so a handler for the latter doesn't catch an empty text.
  EXPECT_THROW(GuideEventData::Parse("OnClick"), std::runtime_error);
  EXPECT_THROW(GuideEventData::Parse(""), std::invalid_argument);
}
