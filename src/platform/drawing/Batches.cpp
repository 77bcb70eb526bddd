/*
 * Groups quads by style while overlapping quads of different styles keep their order. `Add` turns
 * the new vertices into an area of tiles, picks a batch for it and marks these tiles there. A
 * batch holds its vertices as a chain of runs, linked by index. `Draw` goes through the batches
 * from the oldest on, then empties everything.
 */
#include "platform/drawing/Batches.h"

#include <algorithm>

namespace {

constexpr size_t lookBack = 32;  // how many earlier batches are checked

}  // namespace

void Batches::Add(const Display::Style& style, size_t begin)
{
  if (begin == vertices.size()) return;
  const Area area = AreaOf(begin);
  Batch& batch = BatchFor(style, area);
  batch.Cover(area);
  // Vertices that directly follow the batch's last run only lengthen it. A batch with a single run
  // is drawn without copying.
  if (batch.lastRun >= 0 && runs_[static_cast<size_t>(batch.lastRun)].end == begin) {
    runs_[static_cast<size_t>(batch.lastRun)].end = vertices.size();
    return;
  }
  const int run = static_cast<int>(runs_.size());
  runs_.push_back({begin, vertices.size(), -1});
  (batch.lastRun < 0 ? batch.firstRun : runs_[static_cast<size_t>(batch.lastRun)].next) = run;
  batch.lastRun = run;
}

void Batches::Draw()
{
  for (const Batch& batch : batches_) {
    const Run& first = runs_[static_cast<size_t>(batch.firstRun)];
    if (first.next < 0) {
      Display::Draw(batch.style, {vertices.data() + first.begin, first.end - first.begin});
      continue;
    }
    joined_.clear();
    for (int at = batch.firstRun; at >= 0; at = runs_[static_cast<size_t>(at)].next) {
      const Run& run = runs_[static_cast<size_t>(at)];
      joined_.insert(joined_.end(), vertices.data() + run.begin, vertices.data() + run.end);
    }
    Display::Draw(batch.style, joined_);
  }
  batches_.clear();
  runs_.clear();
  vertices.clear();
}

Batches::Area Batches::AreaOf(size_t begin) const
{
  float left = vertices[begin].x, right = left, top = vertices[begin].y, bottom = top;
  for (size_t i = begin + 1; i < vertices.size(); i++) {
    left = std::min(left, vertices[i].x);
    right = std::max(right, vertices[i].x);
    top = std::min(top, vertices[i].y);
    bottom = std::max(bottom, vertices[i].y);
  }
  const auto tile = [](float pixel, int size) {
    // Places outside the screen count as the outermost tiles, so row indices and shifts stay
    // within 0 to 63.
    const float place = pixel * tiles / static_cast<float>(size);
    return static_cast<int>(std::clamp(place, 0.0f, tiles - 1.0f));
  };
  const int first = tile(left, Screen::width), last = tile(right, Screen::width);
  // Sets the bits from `first` to `last`. With 2 and 4, the shift by 61 leaves 7, and 7 << 2 is
  // 28: bits 2, 3 and 4.
  const std::uint64_t columns = ~std::uint64_t(0) >> (tiles - 1 - (last - first)) << first;
  return {tile(top, Screen::height), tile(bottom, Screen::height), columns};
}

Batches::Batch& Batches::BatchFor(const Display::Style& style, const Area& area)
{
  const size_t last = batches_.size(), oldest = last - std::min(last, lookBack);
  for (size_t i = last; i > oldest; i--) {
    Batch& batch = batches_[i - 1];
    if (batch.style == style) return batch;
    // In a batch before this one the quad would be drawn beneath what it must cover. Overlap
    // within its own style is no obstacle, since it's added at the end.
    if (batch.Covers(area)) break;
  }
  return batches_.emplace_back(Batch{style});
}

bool Batches::Batch::Covers(const Area& area) const
{
  const auto* rows = covered.data();
  return std::any_of(rows + area.top, rows + area.bottom + 1,
                     [&](std::uint64_t row) { return (row & area.columns) != 0; });
}

void Batches::Batch::Cover(const Area& area)
{
  for (int row = area.top; row <= area.bottom; row++) covered[static_cast<size_t>(row)] |= area.columns;
}
