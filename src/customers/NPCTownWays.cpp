/*
 * Answers questions about ways from a queue, with a budget of cells per call, so that a long
 * search is spread over several frames. Ask adds a question, Answer waits for its flag, and Search
 * works on the first in the queue. Advance goes from point to point, by a straight line if that is
 * free and otherwise with the finder. `leg_` and `isSearching_` keep the place between calls, and
 * the map isn't rebuilt while the finder is at work.
 */
#include "customers/NPCTownWays.h"

#include "core/grid/MapConst.h"
#include "items/town/BlockProxy.h"
#include "map/ground/MapCtrller.h"
#include "platform/base/Clock.h"

namespace {

constexpr unsigned char onRoad = 1, onGrass = 2;
constexpr double refreshInterval = 0.25;

unsigned char CostOf(const BlockInfo& land)
{
  if (!land.isShown()) return NPCWalkMap::Blocked;
  switch (static_cast<BlockType>(land.blockConfig->blockType)) {
    case BlockType::Road:
      return onRoad;
    case BlockType::OutSize:
      return onGrass;
    default:
      return NPCWalkMap::Blocked;
  }
}

bool IsInTheWay(const ThingOnMap& thing)
{
  return thing.Layer == PutItemLayer::Building || thing.Type == ThingType::Field ||
         thing.Type == ThingType::FlowerShop;
}

}  // namespace

NPCTownWays::QuestionPtr NPCTownWays::Ask(std::vector<Grid> points)
{
  const auto question = std::make_shared<Question>();
  question->points = std::move(points);
  questions_.push_back(question);
  return question;
}

Routine::Awaiter NPCTownWays::Answer(const QuestionPtr& question)
{
  return Until([question] { return question->isAnswered; });
}

void NPCTownWays::Clear()
{
  // Routines that wait in Answer go on only when this flag is set, so it is set for each question
  // dropped here.
  for (const QuestionPtr& question : std::exchange(questions_, {})) question->isAnswered = true;
  isSearching_ = false;
  leg_ = 0;
  refreshAt_ = 0;
}

void NPCTownWays::Search(int cells)
{
  while (cells > 0 && !questions_.empty()) {
    const QuestionPtr question = questions_.front();
    // The queue and the local `question` make two references. Any more belong to the asker or to
    // the condition it waits on.
    const bool isForNobody = question.use_count() <= 2;  // nobody waits for the answer any more
    if (!isForNobody && !Advance(cells)) return;
    questions_.pop_front();
    question->isAnswered = true;
    isSearching_ = false;
    leg_ = 0;
  }
}

bool NPCTownWays::Advance(int& cells)
{
  Question& question = *questions_.front();
  // Both tests are needed: a search paused on the first leg also has `leg_` 0, and a refresh would
  // then change the map in the middle of it.
  if (!isSearching_ && leg_ == 0) {
    Refresh();
    if (!question.points.empty()) question.way = {question.points.front()};
  }
  for (; leg_ + 1 < question.points.size(); leg_++) {
    const Grid &from = question.points[leg_], &to = question.points[leg_ + 1];
    if (!isSearching_ && map_.IsLineFree(from, to)) {
      cells--;
      question.way.push_back(to);
      continue;
    }
    if (!isSearching_) finder_.Begin(from, to);
    isSearching_ = true;
    if (!finder_.Search(cells)) return false;
    isSearching_ = false;
    const std::vector<Grid> found = finder_.Way();
    // One leg without a way empties the whole answer, including the legs already found.
    if (found.empty()) {
      question.way.clear();
      return true;
    }
    AddFound(found);
    question.way.back() = to;  // the exact goal, which may lie between two cells
  }
  return true;
}

// Keeps only the corners, as people walk straight between them.
void NPCTownWays::AddFound(const std::vector<Grid>& cells)
{
  std::vector<Grid>& way = questions_.front()->way;
  // Starts at 1 because the way already ends at the start of this leg. The cells (0,0), (1,0),
  // (2,0), (2,1) add (2,0), where the direction changes, and (2,1), the last.
  for (size_t i = 1; i < cells.size(); i++) {
    const bool isLast = i + 1 == cells.size();
    if (isLast || !(cells[i + 1] - cells[i] == cells[i] - cells[i - 1])) way.push_back(cells[i]);
  }
}

// The map of the town

bool NPCTownWays::IsFree(const Grid& cell)
{
  return Map().IsFree(cell);
}

const NPCWalkMap& NPCTownWays::Map()
{
  if (!isSearching_) Refresh();
  return map_;
}

void NPCTownWays::Refresh()
{
  if (Clock::time < refreshAt_ && !map_.empty()) return;
  refreshAt_ = Clock::time + refreshInterval;
  map_.Reset({0, 0}, {MapConst::MapWidth - 1, MapConst::MapHeight - 1});
  finder_.InitMapData(map_);
  // Land comes before things, as a later Fill overwrites the cost and would open blocked cells
  // again.
  AddLand();
  AddThings();
}

void NPCTownWays::AddLand()
{
  // If pieces of land overlap, the first one counts, so it is filled in last.
  const std::vector<BlockInfoPtr> lands = BlockProxy::Automatic()->GetAll();
  for (auto land = lands.rbegin(); land != lands.rend(); ++land) {
    for (const auto* area : (*land)->areaList)
      map_.Fill({area->startingX, area->startingY}, {area->endingX, area->endingY}, CostOf(**land));
  }
}

void NPCTownWays::AddThings()
{
  if (!MapCtrller::I) return;
  MapCtrller::I->GetThingOnMap([this](const ThingOnMap& thing) {
    if (IsInTheWay(thing)) map_.Fill(thing.Start, thing.End, NPCWalkMap::Blocked);
    return false;  // false: go on with the next thing
  });
}
