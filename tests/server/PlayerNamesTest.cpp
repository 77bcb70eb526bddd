/*
 * Checks which account a name leads to at login once towns have been renamed, with user numbers as
 * the measure. A name can match an account's first name or its town's name, and entering by a name
 * can bind it, so the order of the steps matters.
 */
#include "tests/server/Caller.h"

namespace {

class PlayerNamesTest : public AnswersTest {
 protected:
  int Enter(const std::string& name) const { return Caller(server_, name).userId; }
  // Each login ends the one before, so log in again before each call.
  void Rename(const std::string& player, const std::string& town) const
  {
    Caller(server_, player).Do("user.updateTownName", {town});
  }
};

TEST_F(PlayerNamesTest, LeadIntoARenamedTown)
{
  Rename("Ann", "Mei ");
  EXPECT_EQ(Enter("Mei"), ann_.userId);
  Rename("Ann", "Lily");
  server_.Restart();
  for (const char* name : {"Mei", "Lily", "Ann"}) EXPECT_EQ(Enter(name), ann_.userId) << name;
}

TEST_F(PlayerNamesTest, NeverLeadIntoSomebodyElsesTown)
{
  const int ben = Enter("Ben");
  Rename("Ben", "Ann");
  EXPECT_EQ(Enter("Ann"), ann_.userId) << "her first name";
  Rename("Ann", "Mei");
  EXPECT_EQ(Enter("Mei"), ann_.userId);
  Rename("Ben", "Mei");
  EXPECT_EQ(Enter("Mei"), ann_.userId) << "she has entered by it before";
  Rename("Ann", "Rose");
  Rename("Ben", "Rose");
  // Two towns are called Rose now, so the name leads to neither and opens a new account.
  const int rose = Enter("Rose");
  EXPECT_NE(rose, ann_.userId);
  EXPECT_NE(rose, ben);
  EXPECT_GT(Enter("Birchwater"), rose) << "the town of a neighbour";
}

TEST_F(PlayerNamesTest, MayHaveOtherCapitals)
{
  const int emile = Enter("Émile");
  EXPECT_EQ(Enter("émile"), emile);
  EXPECT_EQ(Enter("ann"), ann_.userId);
  const int ben = Enter("Ben");
  Rename("Ben", "ANN");
  // The exact spelling of Ben's town goes before Ann's name in other capitals, although "ann" led
  // to her above.
  EXPECT_EQ(Enter("ANN"), ben);
  EXPECT_EQ(Enter("Ann"), ann_.userId);
}

// The login's field takes only as much as fits into a town's name. Older games took more.
TEST_F(PlayerNamesTest, MayBeOldAndTooLong)
{
  const std::string cleo = "Cleo of the seven gardens", shown = "Cleo of the seven garden";
  const int player = Enter(cleo);
  Rename(cleo, "Mei");
  EXPECT_EQ(Enter(cleo), player);
  EXPECT_EQ(Enter(shown), player);
  // Cut to 24 characters, this name would equal the shown one too, but that must not be enough to
  // match.
  EXPECT_NE(Enter("Cleo of the seven gardeners"), player);
}

}  // namespace
