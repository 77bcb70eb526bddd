#pragma once

#include <string>
#include <vector>

#include "config/data/npcs.h"
#include "guide/BeginnerGuidance.h"
#include "tests/play/game/Game.h"

// A player who does what June says, for any step in the guide's table. It uses only taps. If a window was
// closed, it opens that again.
//   Pupil pupil(game);
//   while (pupil.HearsMore()) ASSERT_TRUE(pupil.Obeys());
class Pupil {
 public:
  explicit Pupil(Game& game) : game_(game) {}

  static std::string Step();  // for example "2/3", or "" without a step
  static bool IsOver();       // whether there is nothing to do now
  static bool IsBuilt(const Vd_game_guideConfig& step);
  // Waits for the next step. June comes back after some minutes to a lesson that the player didn't want.
  bool HearsMore(double patience = 400) const;
  Player::Result Obeys() const;  // does the step, until the next one is shown
  Player::Result Try() const;    // tries the step once
  static Grid EndOfHand();       // the cell to which June's hand drags the widget

 private:
  using Row = BeginnerGuidance::Row;

  Player::Result UseWindow(const Row& step) const;
  Player::Result OpenWindow(const Row& step) const;
  Player::Result DragWidget(const Row& step, const std::string& widget) const;
  Player::Result Put(const std::string& icon, const Grid& place) const;
  Player::Result Listen() const;
  static Target ThingOf(const Row& step);
  static std::vector<Target> Beds();

  Game& game_;
};
