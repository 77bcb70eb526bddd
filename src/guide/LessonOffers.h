#pragma once

#include <map>
#include <string>

#include "core/basics/SingleInstance.h"
#include "core/news/Listener.h"
#include "guide/BeginnerGuidance.h"

// After the first lessons June only offers new ones. She waits for a quiet moment, and leaves out what isn't
// true then and what the player has found without help. If the player does something else, the other lessons
// come first. She offers each lesson only twice.
//
// The lessons are the rows of `content/things/guide.tsv`. The column `at` names the thing or the land that a
// step is about. June leaves the lesson out if the player has built as many of them as allowed, or has built
// something on this land. She waits while the player lacks the thing, the coins or the free bed that the
// lesson needs. The column `ends_by` tells what ends a step. If the player does that before the lesson, she
// leaves it out too.
class LessonOffers : public SingleInstance<LessonOffers>, public Listener {
  REFLECTED
 public:
  using Row = BeginnerGuidance::Row;

  void Reset();                            // call it when a player logs in
  static bool IsOffered(const Row& step);  // whether the step belongs to such a lesson
  static bool IsPossible(const Vd_game_guideConfig& step) { return SenseOf(step) == Sense::Now; }
  // Whether the player has rested for some time. Whoever closes a window and opens the next one is still busy
  // between them.
  bool HasTime() const;
  // The player does without help what a step of these lessons would end with. A window that was opened at an
  // earlier level counts too.
  static void LeaveOutLessonsAbout(const std::string& event);

 protected:
  void Awake() override;
  void LateUpdate() override;

 private:
  enum class Sense { Now, Later, Never };  // when it makes sense to show a step
  struct Refusal {
    int times = 0;
    double last = 0;
  };

  static Sense SenseOf(const Vd_game_guideConfig& step);
  static Sense SenseOfLesson(const Row& first);
  static bool IsDue(const Row& first);
  static bool HasBegun(int lesson);
  bool IsWanted(const Row& first) const;
  Row Choose() const;
  void GiveWay(int lesson);
  void ShowInShop();
  void Watch(const Vd_game_guideConfig& step);
  bool HasTurnedAway(const Vd_game_guideConfig& step);
  void OnCreate(int thing) { LeaveOutLessonsAbout("$Thing.Create#" + std::to_string(thing)); }

  std::map<int, Refusal> refused_;  // the lessons that the player didn't want then
  double silentUntil_ = 0;          // June begins no lesson before this time
  int step_ = 0;                    // that is shown
  int missed_ = 0;                  // the lesson about the build shop that the player left before opening it
  bool wasInWindow_ = false;        // of this step
  bool wasInShop_ = false;          // in the build shop
  bool hadFinds_ = false;           // the mine worked, or its finds waited for the player
  float away_ = 0, rest_ = 0;       // seconds since the player does something else, or nothing
  // Seconds in the town since the player has last rested for some time, or since June or the mine has
  // something new.
  float restless_ = 0;
};
