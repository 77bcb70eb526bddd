/*
 * Checks that the steps of the guide which a player has done are kept in the town, as a list in
 * text form.
 */
#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr const char* doneSteps = "210";

class GuideAnswersTest : public AnswersTest {
 protected:
  std::string Done() { return ann_.Town()["profileInfoList"][doneSteps]["info"].text(); }
};

}  // namespace

TEST_F(GuideAnswersTest, KeepsTheWayOfAPlayer)
{
  EXPECT_EQ(Done(), "[]");
  // Step 2 is reported twice but must be listed once, as guide and step joined by an underscore.
  for (const int step : {1, 2, 2}) ann_.Do("game.guide", {1, step});
  ann_.Do("game.guide", {2, 1});
  EXPECT_EQ(Done(), R"(["1_1","1_2","2_1"])");
  EXPECT_EQ(ann_.Refusal("game.guide", {999, 1}), Caller::notPossible);
}

TEST_F(GuideAnswersTest, LeadsNobodyWhoBeganFurtherOn)
{
  server_.Begin("Ann", {.level = 8, .rows = "led"});
  EXPECT_NE(Done().find("\"31_1\""), std::string::npos);
}
