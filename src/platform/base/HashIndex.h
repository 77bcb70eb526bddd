#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

// Finds the places of entries in a list by their hashes. `OrderedMap` uses it for its keys. It isn't a
// template, so maps of all types share the same code.
class HashIndex {
 public:
  // Goes through the places that may have this hash:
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
  // Adds the hash of the next entry of the list.
  void Add(size_t hash);
  void Clear() { slots_.clear(); }

 private:
  struct Slot {
    std::uint32_t hash = 0, next = 0;  // `next` is the place + 1; 0 means that the slot is free
  };
  // Spreads the hashes, as many keys are numbers that end with zeros.
  static std::uint32_t Mix(size_t hash)
  {
    return static_cast<std::uint32_t>(hash * 0x9E3779B97F4A7C15u >> 32);
  }
  void Enter(Slot entry);

  std::vector<Slot> slots_;  // their number is a power of two; at most half of them are used
  size_t count_ = 0;         // number of entries; only counted while there are slots
};
