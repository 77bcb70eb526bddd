/*
 * Bans words by putting rows into the game's table and checks what SensitiveExpression then hides
 * or reports. The tests go through Ban, which makes the rows and puts them in use, and then ask a
 * filter. ConvertWordWithFilter and WordsFilter replace banned words by a star, while IsSensitive
 * only answers yes or no.
 */
#include <gtest/gtest.h>

#include "config/AppSettings.h"
#include "config/data/texts.h"
#include "tests/config/GameData.h"
#include "ui/parts/SensitiveExpression.h"

namespace {

class WordFilterTest : public testing::Test {
 protected:
  static void Ban(const std::vector<std::string>& words)
  {
    std::vector<Vd_game_banedtextConfig> rows;
    // The size is read before the row is added, so the ids count from 0.
    for (const std::string& word : words) rows.push_back({static_cast<int>(rows.size()), word});
    GameData().Add(std::move(rows)).Use();
  }
};

TEST_F(WordFilterTest, MasksEachWordByOneStar)
{
  Ban({"bad", "", "a.b", "客服", "wor+se", "(un", "x|y", "q?"});
  SensitiveExpression filter;
  const std::pair<const char*, const char*> cases[] = {
      {"BADbad", "**"},          {"so Bad!", "so *!"},     {"a.b A.B aXb", "* A.B aXb"},
      {"我是客服。", "我是*。"}, {"worrrse WORSE", "* *"}, {"(Unfair", "*fair"},
      {"x|y X", "* X"},          {"q? q", "* q"},          {"", ""},
      {"badadbad", "*ad*"}};
  for (const auto& [raw, masked] : cases) EXPECT_EQ(filter.ConvertWordWithFilter(raw), masked);
}

TEST_F(WordFilterTest, FindsWordsInAnyCase)
{
  SensitiveExpression filter;
  GameData().Use();
  EXPECT_FALSE(filter.IsSensitive("bad"));
  // The same filter has already answered for an empty table, so it must notice the new rows.
  Ban({"Bad", "客服"});
  for (const bool areBlanksLeftOut : {false, true}) {
    AppSettings::GameConfigTypeDefines::GetInstance()->ReloadAllWithString(
        "TypeName\tValue\n\nIsSensitiveTrimSpace\t" + std::to_string(areBlanksLeftOut));
    for (const char* text : {"so BAD", "embadded", "客服"}) EXPECT_TRUE(filter.IsSensitive(text)) << text;
    for (const char* text : {"b a d", "客 服"}) EXPECT_EQ(filter.IsSensitive(text), areBlanksLeftOut) << text;
    EXPECT_FALSE(filter.IsSensitive(""));
  }
}

TEST_F(WordFilterTest, MakesOnePatternOfAll)
{
  Ban({"b-a d!", "***", "客服"});
  SensitiveExpression filter;
  EXPECT_EQ(filter.WordsFilter("BAD bad, 客服 b-a d!"), "* *, * b-a d!");
  Vd_game_banedtextConfig worse;
  worse.banedList = "wor.se";
  // The new row joins those of the table. Signs and blanks are dropped, so "b-a d!" becomes "bad"
  // and "***" leaves the empty part between the two bars.
  EXPECT_EQ(filter.CreatePattern({worse}), "bad||客服|worse");
  EXPECT_EQ(filter.WordsFilter("worse"), "worse") << "the pattern stays that of the table";
  EXPECT_EQ(filter.ConvertWordWithFilter("wor.se"), "*");
}

}  // namespace
