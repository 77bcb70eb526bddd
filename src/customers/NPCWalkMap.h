#pragma once

#include <vector>

#include "core/grid/Grid.h"

// A rectangle of cells with the cost of a step onto each: 1 where people like to walk, more where they don't,
// 0 where they can't.
class NPCWalkMap {
 public:
  static constexpr unsigned char Blocked = 0;

  void Reset(const Grid& first, const Grid& last);  // blocks all cells
  bool empty() const { return costs_.empty(); }
  int count() const { return static_cast<int>(costs_.size()); }
  int width() const { return width_; }
  const std::vector<unsigned char>& costs() const { return costs_; }  // row by row

  bool Contains(const Grid& cell) const { return first_ <= cell && cell <= last_ && !empty(); }
  int IndexOf(const Grid& cell) const { return (cell.Y() - first_.Y()) * width_ + cell.X() - first_.X(); }
  Grid CellAt(int index) const { return {first_.X() + index % width_, first_.Y() + index / width_}; }

  void Set(const Grid& cell, unsigned char cost);                   // ignores cells outside the rectangle
  void Fill(const Grid& from, const Grid& to, unsigned char cost);  // the two corners may come in any order
  bool IsFree(const Grid& cell) const;
  bool IsLineFree(const Grid& from, const Grid& to) const;  // the ends may lie between cells

 private:
  Grid first_, last_;
  int width_ = 0;
  std::vector<unsigned char> costs_;
};
