#pragma once

#include <deque>
#include <memory>

#include "core/basics/Singleton.h"
#include "customers/NPCPathFinder.h"
#include "platform/base/Routine.h"

// Finds ways through the open town, around the things there and on roads if possible. Each frame searches
// only a little, and the questions are answered one after another:
//   const auto question = NPCTownWays::Instance()->Ask({here, corner, door});
//   co_await NPCTownWays::Answer(question);
//   if (!question->way.empty()) ...
class NPCTownWays : public SingletonSimple<NPCTownWays> {
 public:
  struct Question {
    std::vector<Grid> points;  // the way goes past all of them, in a straight line where possible
    std::vector<Grid> way;     // the answer: the corners of the way; empty when there is none
    bool isAnswered = false;
  };
  using QuestionPtr = std::shared_ptr<Question>;

  static constexpr int CellsPerFrame = 600;

  QuestionPtr Ask(std::vector<Grid> points);
  static Routine::Awaiter Answer(const QuestionPtr& question);
  void Search(int cells = CellsPerFrame);  // called each frame
  void Clear();                            // before another town is entered

  bool IsFree(const Grid& cell);  // whether people can walk there
  const NPCWalkMap& Map();        // updated from time to time

 private:
  void Refresh();
  void AddLand();
  void AddThings();
  bool Advance(int& cells);  // false while the search isn't finished
  void AddFound(const std::vector<Grid>& cells);

  NPCWalkMap map_;
  NPCPathFinder finder_;
  double refreshAt_ = 0;
  std::deque<QuestionPtr> questions_;  // the first one is being searched
  size_t leg_ = 0;
  bool isSearching_ = false;
};
