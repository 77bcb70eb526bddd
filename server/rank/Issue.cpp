#include "server/rank/Issue.h"

#include <stdexcept>

#include "config/data/missions.h"

namespace {

constexpr int friendsOnly = 96100001;  // the game makes this ranking without the server

const Vd_rank_newspaperConfig& Newspaper(const GameData& data)
{
  const auto rows = data.Rows<Vd_rank_newspaperConfig>();
  if (rows.empty() || rows.front().intervalValue <= 0) throw std::runtime_error("there is no newspaper");
  return rows.front();
}

}  // namespace

Issue Issue::Numbered(const GameData& data, int number)
{
  const auto& paper = Newspaper(data);
  Issue issue;
  issue.number = number;
  issue.end = paper.updateTime + number * paper.intervalValue;
  issue.begin = number > 0 ? issue.end - paper.intervalValue : 0;
  const auto rows = data.Rows<Vd_rank_composeConfig>();
  if (rows.empty()) return issue;
  // Issue 1 uses the second row, as the game counts the same way.
  const auto& row = rows[static_cast<size_t>(number) % rows.size()];
  issue.composeId = row.composeId;
  for (const int list : row.listArrays) {
    if (list != friendsOnly) issue.lists.push_back(list);
  }
  return issue;
}

Issue Issue::At(const GameData& data, int moment)
{
  const auto& paper = Newspaper(data);
  const int since = moment - paper.updateTime;
  return Numbered(data, since < 0 ? 0 : since / paper.intervalValue + 1);
}
