/*
 * Works out number, time and rankings of newspaper issues from the game data. The first newspaper
 * row sets the clock: issue 1 begins at updateTime, and each issue lasts intervalValue. NumberAt
 * turns a moment into a number, Numbered turns a number into an issue, and Next builds on Numbered
 * to step to the following one.
 */
#include "server/rank/Issue.h"

#include <algorithm>
#include <stdexcept>

#include "config/data/missions.h"

namespace {

constexpr int friendsOnly = 96100001;  // the game makes this ranking without the server

const Vd_rank_newspaperConfig& Newspaper(const GameData& data)
{
  const auto rows = data.Rows<Vd_rank_newspaperConfig>();
  // NumberAt divides by the interval, so it must be above 0.
  if (rows.empty() || rows.front().intervalValue <= 0) throw std::runtime_error("there is no newspaper");
  return rows.front();
}

}  // namespace

Issue Issue::Numbered(const GameData& data, int number, int composeId)
{
  const auto& paper = Newspaper(data);
  Issue issue;
  issue.number = number;
  issue.composeId = composeId;
  issue.end = paper.updateTime + number * paper.intervalValue;
  issue.begin = number > 0 ? issue.end - paper.intervalValue : 0;
  const auto* row = data.Find(&Vd_rank_composeConfig::composeId, composeId);
  // An unknown composeId leaves the lists empty, but the times are still right.
  if (row) issue.lists = row->listArrays;
  std::erase(issue.lists, friendsOnly);
  return issue;
}

int Issue::NumberAt(const GameData& data, int moment)
{
  const auto& paper = Newspaper(data);
  const int since = moment - paper.updateTime;
  // With updateTime 1000 and an interval of 100, the moment 1250 gives 3, the issue from 1200 to
  // 1300.
  return since < 0 ? 0 : since / paper.intervalValue + 1;
}

Issue Issue::Next(const GameData& data) const
{
  const auto rows = data.Rows<Vd_rank_composeConfig>();
  const auto own = std::ranges::find(rows, composeId, &Vd_rank_composeConfig::composeId);
  if (rows.empty()) return Numbered(data, number + 1, 0);
  // After the last row, or if the present row is gone, it starts again with the first.
  const bool isLast = own == rows.end() || own + 1 == rows.end();
  return Numbered(data, number + 1, (isLast ? rows.front() : own[1]).composeId);
}
