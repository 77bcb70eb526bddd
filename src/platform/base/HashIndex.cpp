/*
 * Keeps hashes and places in a table where an entry whose slot is taken moves on to the next free
 * one. Search walks the same way and stops at a free slot, so the table must never be full.
 */
#include "platform/base/HashIndex.h"

#include <utility>

bool HashIndex::Search::Next()
{
  while (true) {
    const Slot& slot = index_.slots_[slot_++ & (index_.slots_.size() - 1)];
    if (slot.next == 0) return false;
    place_ = slot.next - 1;
    // Different keys can have the same hash, so the caller must still compare the keys.
    if (slot.hash == hash_) return true;
  }
}

void HashIndex::Add(size_t hash)
{
  // Uses size(), because Clear leaves the old number in `count_`.
  count_ = size() + 1;
  // With 64 slots, the 33rd entry doubles the table. The position depends on the number of slots,
  // so all entries are entered again.
  if (slots_.size() < count_ * 2) {
    const auto old = std::exchange(slots_, std::vector<Slot>(slots_.empty() ? 64 : slots_.size() * 2));
    for (const Slot& slot : old) {
      if (slot.next != 0) Enter(slot);
    }
  }
  Enter({Mix(hash), static_cast<std::uint32_t>(count_)});
}

void HashIndex::Enter(Slot entry)
{
  size_t slot = entry.hash;
  while (slots_[slot & (slots_.size() - 1)].next != 0) slot++;
  slots_[slot & (slots_.size() - 1)] = entry;
}
