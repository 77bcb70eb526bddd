/*
 * Applies the collected edits from front to back, so their places all refer to the unchanged text.
 * Replaced ranges must not overlap.
 */
#include "Edits.h"

#include <algorithm>

void Edits::Put(const char* place, std::string text, size_t replaced)
{
  edits_.push_back({static_cast<size_t>(place - text_.data()), std::move(text), replaced});
}

std::string Edits::Apply()
{
  // Edits at the same place keep the order in which they were put.
  std::stable_sort(edits_.begin(), edits_.end(),
                   [](const Edit& a, const Edit& b) { return a.place < b.place; });
  std::string changed;
  size_t copied = 0;
  for (const Edit& edit : edits_) {
    changed.append(text_, copied, edit.place - copied);
    changed += edit.text;
    copied = edit.place + edit.replaced;
  }
  return changed.append(text_, copied);
}
