#pragma once

#include <string>
#include <vector>

#include "config/data/npcs.h"
#include "guide/BeginnerGuidance.h"
#include "tests/play/Game.h"

// Somebody who does what June says, whatever her table holds: by taps on the screen, and back through the
// town where a window was closed.
//   Pupil pupil(game);
//   while (pupil.HearsMore()) ASSERT_TRUE(pupil.Obeys());
class Pupil {
 public:
  explicit Pupil(Game& game) : game_(game) {}

  static std::string Step();  // "2/3"; without one ""
  static bool IsOver();       // nothing is asked of him just now
  static bool IsBuilt(const Vd_game_guideConfig& step);
  bool HearsMore(double patience = 12) const;  // a step is shown, sooner or later
  Player::Result Obeys() const;                // until another step is shown, or none
  Player::Result Try() const;                  // once, whatever comes of it

 private:
  using Row = BeginnerGuidance::Row;

  Player::Result UseWindow(const Row& step) const;
  Player::Result OpenWindow(const Row& step) const;
  Player::Result DragWidget(const Row& step, const std::string& widget) const;
  Player::Result Put(const std::string& icon, const Grid& place) const;
  Player::Result Listen() const;
  static Target ThingOf(const Row& step);
  static std::vector<Target> Beds();
  static Grid FreePlace(int definition);

  Game& game_;
};
