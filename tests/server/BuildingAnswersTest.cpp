/*
 * The tests send building and land calls to the practice server as Ann and check the codes and
 * answers that come back. A successful call is then checked against the town, which is loaded
 * afresh from the server, so that a right answer with a wrong saved state is noticed too. The
 * fixture begins Ann's town after she has logged in, and a test that needs another level or other
 * things begins it again. Her login stays usable through this. Buildings are addressed by their
 * cell, written like "72x64", and not by their number.
 */
#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int fence = 22010001, roseArch = 22010004, bed = 21010001, tulip = 40010001, workshop = 25010001;
constexpr int wood = 41020001, nails = 41020002;
// `west` and `house` have the same value but fill different parameters: `west` is a facing,
// `house` goes along with the cell in calls about a building that already stands.
constexpr int west = 3, east = 1, house = 3;

class BuildingAnswersTest : public AnswersTest {
 protected:
  BuildingAnswersTest()
  {
    // The amounts matter to the tests: they compare what is left with these numbers, such as 50
    // gems before and 49 after a payment.
    server_.Begin("Ann", {.level = 8,
                          .items = {{fence, 3}, {roseArch, 2}, {bed, 3}, {workshop, 1}, {Caller::gems, 50}}});
  }

  static Json Area(const std::string& cell) { return Json::List({cell, cell}); }
  // The area names the same cell twice, even for the rose arch, which is two cells wide. So the
  // server has to know the size of a thing itself.
  static Caller::Parameters Put(int thing, const std::string& cell, int facing = west)
  {
    return {thing, Area(cell), Json::List({11}), facing, 1'700'000'000};
  }
};

}  // namespace

TEST_F(BuildingAnswersTest, PutsMovesTurnsAndTakesBack)
{
  // The answer has two halves that must agree: the ground of the cell holds the building's number
  // in `layer3`, and the building holds the same number as `decorId`.
  const Json put = ann_.Do("building.put", Put(roseArch, "72x64"));
  EXPECT_EQ(put["building"]["buildingDefId"], roseArch);
  EXPECT_EQ(put["ground"]["layer3"], put["building"]["decorId"]);
  EXPECT_EQ(ann_.Owned(roseArch), 1);

  // The order counts: after the move the building is found at 73x64, so the turn and the later
  // `takeback` must name the new cell.
  ann_.Do("building.move", {"72x64", house, Area("73x64"), Json::List()});
  ann_.Do("building.rotate", {Area("73x64"), Json::List(), house, east});
  const Json town = ann_.Town();
  EXPECT_FALSE(town["groundList"].members().contains("72x64"));
  // The list of buildings uses this number as its key, in text form. The number stays the same
  // through the move and the turn.
  const std::string number = std::to_string(put["building"]["decorId"].whole());
  EXPECT_EQ(town["groundList"]["73x64"]["layer3"], put["building"]["decorId"]);
  EXPECT_EQ(town["buildingList"][number]["orient"], east);

  ann_.Do("building.takeback", {"73x64", house});
  EXPECT_EQ(ann_.Owned(roseArch), 2);
  EXPECT_FALSE(ann_.Town()["buildingList"].members().contains(number));
  // A new building gets a new number, so that data of the old one is never used for it.
  EXPECT_NE(ann_.Do("building.put", Put(fence, "73x64"))["building"]["decorId"], put["building"]["decorId"]);
}

TEST_F(BuildingAnswersTest, RefusesPlacesThatAreTakenOrShut)
{
  ann_.Do("building.put", Put(roseArch, "72x64"));  // two cells wide
  // Kept to compare the whole town after the refusals, so that a refused call which still changes
  // something is noticed.
  const Json before = ann_.Town();
  // The first two cells are both covered by the arch. The last three aren't a pair of numbers at
  // all, and must be refused like any other bad place. Ann has three fences, so a lack of fences
  // can't be the cause.
  for (const std::string cell : {"72x64", "73x64", "59x40", "10x10", "100x3", "-1x5", "70", "72x64x1", ""}) {
    EXPECT_EQ(ann_.Refusal("building.put", Put(fence, cell)), Caller::notPossible) << cell;
  }
  // The cell 74x64 lies just past the arch, which covers 72 and 73. What is wrong in the next
  // three calls is something else: a flower is no building, 7 is no facing that the server takes,
  // and nothing stands there to take back.
  EXPECT_EQ(ann_.Refusal("building.put", Put(tulip, "74x64")), Caller::notPossible);
  EXPECT_EQ(ann_.Refusal("building.put", Put(roseArch, "74x64", 7)), Caller::notPossible);
  EXPECT_EQ(ann_.Refusal("building.takeback", {"74x64", house}), Caller::notPossible);
  EXPECT_EQ(ann_.Refusal("building.move", {"72x64", house, Area("59x40"), Json::List()}),
            Caller::notPossible);
  EXPECT_EQ(ann_.Town(), before);
  // Moves the house by one cell, so that it overlaps its old place.
  ann_.Do("building.move", {"72x64", house, Area("73x64"), Json::List()});
}

TEST_F(BuildingAnswersTest, OpensLandOnlyBesideOpenLand)
{
  constexpr int appleYard = 14, oldOrchard = 16;  // the orchard lies behind the yard
  // The coins are plenty for the first piece of land, so the first refusal is about its place and
  // not its price. After the yard is bought, the code for the same orchard changes to `notEnough`,
  // which shows that the place is now allowed.
  server_.Begin("Ann", {.level = 8, .items = {{Caller::coins, 1000000}}});
  EXPECT_EQ(ann_.Refusal("ground.townExtend", {oldOrchard}), Caller::notPossible);
  ann_.Do("ground.townExtend", {appleYard});
  EXPECT_EQ(ann_.Refusal("ground.townExtend", {oldOrchard}), Caller::notEnough);  // the second costs more
}

// Only decorations of different kinds may cover each other, but not from the same cell on.
TEST_F(BuildingAnswersTest, CoversOnlyDecorations)
{
  constexpr int lamp = 22020002;
  server_.Begin("Ann", {.level = 8, .items = {{roseArch, 1}, {bed, 1}, {lamp, 3}, {workshop, 1}}});
  ann_.Do("building.put", Put(bed, "64x64"));
  // Neither this call nor the next one names the bed's own cell: 63x63 and 65x65 lie one step
  // before and behind 64x64. The sizes of the things make them overlap.
  EXPECT_EQ(ann_.Refusal("building.put", Put(workshop, "63x63")), Caller::notPossible);
  EXPECT_EQ(ann_.Refusal("building.put", Put(lamp, "65x65")), Caller::notPossible);
  ann_.Do("building.put", Put(roseArch, "72x64"));
  EXPECT_EQ(ann_.Refusal("building.put", Put(lamp, "72x64")), Caller::notPossible);
  // This is the second cell of the arch, so the lamp may cover it, while 72x64, where the arch
  // begins, was refused.
  ann_.Do("building.put", Put(lamp, "73x64"));
  // A move must keep the same rule, or a player could put the lamp beside the arch's first cell
  // and then push it there.
  EXPECT_EQ(ann_.Refusal("building.move", {"73x64", house, Area("72x64"), Json::List()}),
            Caller::notPossible);
}

TEST_F(BuildingAnswersTest, AllowsAsManyAsTheLevelDoes)
{
  int beds = 0;
  // The condition itself puts the bed, since `Refusal` sends a real call and returns 0 when it
  // succeeds. `beds` counts the successes, so after one bed two of the three must be left.
  for (int x = 62; ann_.Refusal("building.put", Put(bed, std::to_string(x) + "x64")) == 0; x++) beds++;
  EXPECT_EQ(ann_.Owned(bed), 3 - beds);
  EXPECT_GT(beds, 0);
}

TEST_F(BuildingAnswersTest, BuildsInTimeOrForGems)
{
  // This local value hides the method `now()`, so that the expected end and the later payment use
  // the same moment.
  const int now = static_cast<int>(server_.time());
  const Json built = ann_.Do("building.put", Put(workshop, "64x63"))["building"];
  EXPECT_EQ(built["effectiveTime"], now + 20);
  EXPECT_EQ(built["cutRibbon"], false);
  EXPECT_EQ(ann_.Refusal("building.cutRibbon", {"64x63", house}), Caller::notPossible);

  ann_.Do("building.payForSpeedUp", {"64x63", house, 1, now});
  EXPECT_EQ(ann_.Owned(Caller::gems), 49);
  // Read after the payment, so that the 17 points can come from cutting the ribbon alone. The
  // second cut is refused, or the points could be earned again and again.
  const Json before = ann_.Town();
  EXPECT_EQ(ann_.Do("building.cutRibbon", {"64x63", house})["building"]["cutRibbon"], true);
  EXPECT_EQ(ann_.Town()["profile"]["exp"], before["profile"]["exp"].whole() + 17);
  EXPECT_EQ(ann_.Refusal("building.cutRibbon", {"64x63", house}), Caller::notPossible);
}

TEST_F(BuildingAnswersTest, EnlargesDepots)
{
  const int now = static_cast<int>(server_.time());
  // Each of the three starts changes one condition: first the level is too low though the material
  // is there, then the level is right but the material is missing, and at last both are right.
  server_.Begin("Ann", {.level = 3, .items = {{wood, 3}, {nails, 2}}});
  EXPECT_EQ(ann_.Refusal("building.upgrade", {"62x68", house, now}), Caller::notPossible);  // needs level 4
  server_.Begin("Ann", {.level = 4});
  EXPECT_EQ(ann_.Refusal("building.upgrade", {"62x68", house, now}), Caller::notEnough);
  server_.Begin("Ann", {.level = 4, .items = {{wood, 3}, {nails, 2}}});
  const Json barn = ann_.Do("building.upgrade", {"62x68", house, now})["building"];
  // The depot has its new id at once, although the work ends 300 seconds later.
  EXPECT_EQ(barn["buildingDefId"], 24010002);
  EXPECT_EQ(barn["effectiveTime"], now + 300);
  EXPECT_EQ(ann_.Owned(wood), 0);
  // It is still being upgraded.
  EXPECT_EQ(ann_.Refusal("building.upgrade", {"62x68", house, now}), Caller::notPossible);
}

// The new room counts at once. So the rest of the time is only sold to a player who can enlarge the depot
// again.
TEST_F(BuildingAnswersTest, SellsNoUselessWait)
{
  constexpr int brick = 41020003, crate = 42050002, lantern = 42060001, sizes = 6;
  // The index is the size, so the first entry is unused and a depot begins with size 1.
  constexpr int needed[] = {0, 1, 4, 7, 10, 13, 17};  // the level for each size
  for (const std::string depot : {"62x68", "66x68"}) {
    // Level 6 allows size 2, level 7 allows size 3, and level 17 allows all sizes. So the player
    // is just below a step, just on it, and at the end.
    for (const int level : {needed[3] - 1, needed[3], needed[sizes]}) {
      server_.Begin(
          "Ann",
          {.level = level,
           .items = {{wood, 50}, {nails, 50}, {brick, 50}, {crate, 50}, {lantern, 50}, {Caller::gems, 500}}});
      for (int size = 2; size <= sizes && needed[size] <= level; size++) {
        // From the second round on this needs the payment of the round before, because a depot
        // that is still being upgraded refuses the call.
        ann_.Do("building.upgrade", {depot, house, now()});
        // The size is tested first, so that `needed` isn't read past its end at size 6. At level 7
        // this is true for size 2 and false for size 3.
        const bool canGrow = size < sizes && needed[size + 1] <= level;
        EXPECT_EQ(ann_.Refusal("building.payForSpeedUp", {depot, house, 1, now()}),
                  canGrow ? 0 : Caller::notPossible)
            << depot << " " << level << " " << size;
      }
    }
  }
}
