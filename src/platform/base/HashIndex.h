#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

// Finds places in a list by the hashes of what stands there. `OrderedMap` keeps one for its keys; it is no
// template, so that maps of many types share it.
class HashIndex {
 public:
  // The places that a hash may belong to, one after another:
  //   for (HashIndex::Search search(index, hash); search.Next();) … list[search.place()] …
  class Search {
   public:
    Search(const HashIndex& index, size_t hash) : index_(index), hash_(Mix(hash)), slot_(hash_) {}
    bool Next();
    size_t place() const { return place_; }

   private:
    const HashIndex& index_;
    std::uint32_t hash_;
    size_t slot_, place_ = 0;
  };

  size_t size() const { return slots_.empty() ? 0 : count_; }
  // Of the next place of the list.
  void Add(size_t hash);
  void Clear() { slots_.clear(); }

 private:
  struct Slot {
    std::uint32_t hash = 0, next = 0;  // the place + 1; 0 for a free slot
  };
  // Keys are often numbers with many zeros at their ends.
  static std::uint32_t Mix(size_t hash)
  {
    return static_cast<std::uint32_t>(hash * 0x9E3779B97F4A7C15u >> 32);
  }
  void Enter(Slot entry);

  std::vector<Slot> slots_;  // a power of two of them, at most half of them used
  size_t count_ = 0;         // of places, while there are slots
};
