#pragma once

#include <deque>
#include <memory>

#include "core/Singleton.h"
#include "customers/NPCPathFinder.h"
#include "platform/base/Routine.h"

// Ways through the open town, round what stands there, on roads where there are some. However many people
// ask, only a little is searched in each frame, one after another:
//   const auto question = NPCTownWays::Instance()->Ask({here, corner, door});
//   co_await NPCTownWays::Answer(question);
//   if (!question->way.empty()) ...
class NPCTownWays : public SingletonSimple<NPCTownWays> {
 public:
  struct Question {
    std::vector<Grid> points;  // all of them are passed, straight where nothing is in the way
    std::vector<Grid> way;     // the answer: where to turn; empty when there is no way
    bool isAnswered = false;
  };
  using QuestionPtr = std::shared_ptr<Question>;

  static constexpr int CellsPerFrame = 600;

  QuestionPtr Ask(std::vector<Grid> points);
  static Routine::Awaiter Answer(const QuestionPtr& question);
  void Search(int cells = CellsPerFrame);  // each frame
  void Clear();                            // for another town

  bool IsFree(const Grid& cell);  // somebody can walk there
  const NPCWalkMap& Map();        // as it was a moment ago

 private:
  void Refresh();
  void AddLand();
  void AddThings();
  bool Advance(int& cells);  // false while it still searches
  void AddFound(const std::vector<Grid>& cells);

  NPCWalkMap map_;
  NPCPathFinder finder_;
  double refreshAt_ = 0;
  std::deque<QuestionPtr> questions_;  // the first is worked on
  size_t leg_ = 0;
  bool isSearching_ = false;
};
