/*
 * Sends an object along path nodes in simulated time and compares the order of events, which
 * callbacks append to one shared log string, with what is expected. `Drive` starts the movement,
 * the tests attach callbacks to the path it returns, and `time` then moves the world on.
 */
#include "render/PathFinding.h"

#include <gtest/gtest.h>

#include "tests/TestTime.h"

namespace {

class PathFindingTest : public testing::Test {
 protected:
  // Clears the scene while `log` still exists, since the callbacks write to it.
  ~PathFindingTest() override { Scene::Clear(); }
  static Vec3 At(int x, int y) { return Vec3(Grid(x, y).Position()); }
  // Drives one cell a second.
  Ref<PathFinding> Drive(const std::vector<PathFindingNode>& nodes)
  {
    return PathFinding::PathFindAccordingTo(truck, nodes, At(1, 0).length(), onStart);
  }

  TestTime time;
  const Ref<Object> truck = Object::New("truck");
  std::string log;
  const PathFinding::VoidDelegate onStart = [this] { log += "start "; };
};

TEST_F(PathFindingTest, TellsOfEachPointAndTurn)
{
  truck->SetPosition(At(5, 5));
  const auto path = Drive({{At(1, 0), At(3, 0), 0, true}, {At(3, 0), At(3, 2)}});
  EXPECT_EQ(truck->position(), At(1, 0)) << "it jumps to the beginning";
  // These are attached after `Drive` has returned, so nothing that happens during the call itself
  // can reach them.
  path->chgGrid = [this](const Grid& cell) { log += cell.ToString() + " "; };
  path->ChgDirection = [this](const Vec3& way) { log += way.x > 0 ? "right " : "left "; };
  path->EndMove = [this] { log += "end"; };
  // Two cells take 2 seconds, so at 1.9 the first node isn't finished. The second node ends at 4,
  // between the checks at 3.9 and 4.1.
  time.Pass(1.9);
  EXPECT_EQ(log, "start ");
  time.Pass(2);
  EXPECT_EQ(log, "start [3,0] [3,0] left ");
  time.Pass(0.2);
  EXPECT_EQ(log, "start [3,0] [3,0] left [3,2] end");
  EXPECT_EQ(truck->position(), At(3, 2));
}

TEST_F(PathFindingTest, GoesOnFromItsEnd)
{
  const auto path = Drive({{At(0, 0), At(1, 0)}});
  path->EndMove = [&] {
    // The handler is set on `path`, yet it must log the end of the second drive, so both drives
    // have to run on the same `PathFinding`.
    path->EndMove = [this] { log += "home"; };
    Drive({{At(1, 0), At(0, 0)}});
  };
  time.Pass(1.1);
  EXPECT_EQ(log, "start start ");
  time.Pass(1.1);
  EXPECT_EQ(log, "start start home");

  Drive({{At(0, 0), At(9, 0)}});
  PathFinding::Stop(truck);
  time.Pass(1);
  EXPECT_EQ(truck->position(), At(0, 0));
  EXPECT_FALSE(PathFinding::PathFindAccordingTo({}, {{At(0, 0), At(9, 0)}}, 1));
  // With a speed of 0, even the jump to the node's beginning is left out.
  PathFinding::PathFindAccordingTo(truck, {{At(3, 0), At(9, 0), 0, true}}, 0);
  EXPECT_EQ(truck->position(), At(0, 0));
}

}  // namespace
