#pragma once

#include <functional>
#include <initializer_list>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/base/HashIndex.h"
#include "platform/base/TextKey.h"

// A map that keeps the order in which keys were added. Changing a value doesn't move its key. Small maps are
// searched from the beginning, large ones with an index.
template <class K, class V>
class OrderedMap {
 public:
  using key_type = K;
  using mapped_type = V;
  using value_type = std::pair<K, V>;
  using iterator = typename std::vector<value_type>::iterator;
  using const_iterator = typename std::vector<value_type>::const_iterator;

  // Texts can be found by a `string_view` or a whole number, so no text has to be made.
  using Wanted = std::conditional_t<std::is_same_v<K, std::string>, const TextKey&, const K&>;

  OrderedMap() = default;
  OrderedMap(const OrderedMap&) = default;
  OrderedMap(OrderedMap&&) = default;
  // One function for copying and moving, which needs less compiled code.
  OrderedMap& operator=(OrderedMap other) noexcept
  {
    entries_.swap(other.entries_);
    std::swap(index_, other.index_);
    return *this;
  }
  OrderedMap(std::initializer_list<value_type> entries)
  {
    for (const auto& entry : entries) (*this)[entry.first] = entry.second;
  }

  iterator begin() { return entries_.begin(); }
  iterator end() { return entries_.end(); }
  const_iterator begin() const { return entries_.begin(); }
  const_iterator end() const { return entries_.end(); }
  size_t size() const { return entries_.size(); }
  bool empty() const { return entries_.empty(); }
  void clear()
  {
    entries_.clear();
    index_.Clear();
  }

  V& operator[](Wanted key)
  {
    const size_t place = PlaceOf(key);
    if (place == size()) {
      entries_.emplace_back(K(Plain(key)), V());
      Note();
    }
    return entries_[place].second;
  }
  V& at(Wanted key) { return const_cast<V&>(std::as_const(*this).at(key)); }
  const V& at(Wanted key) const
  {
    const V* value = Get(key);
    if (!value) throw std::out_of_range("no such key");
    return *value;
  }
  iterator find(Wanted key) { return begin() + PlaceOf(key); }
  const_iterator find(Wanted key) const { return begin() + PlaceOf(key); }
  // The value for a key, or none.
  V* Get(Wanted key) { return const_cast<V*>(std::as_const(*this).Get(key)); }
  const V* Get(Wanted key) const
  {
    const size_t place = PlaceOf(key);
    return place == size() ? nullptr : &entries_[place].second;
  }
  bool contains(Wanted key) const { return PlaceOf(key) < size(); }

  size_t erase(Wanted key)
  {
    const size_t place = PlaceOf(key);
    if (place == size()) return 0;
    entries_.erase(entries_.begin() + place);
    index_.Clear();
    Note();
    return 1;
  }

  friend bool operator==(const OrderedMap& a, const OrderedMap& b) { return a.entries_ == b.entries_; }

 private:
  static constexpr size_t smallSize = 16;

  using Plain = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, const K&>;

  static size_t HashOf(Plain key) { return std::hash<std::remove_cvref_t<Plain>>()(key); }

  // `size()` when the key is missing.
  size_t PlaceOf(Wanted wanted) const
  {
    const Plain key = wanted;
    size_t place = 0;
    if (size() <= smallSize) {
      while (place < size() && !(entries_[place].first == key)) place++;
      return place;
    }
    for (HashIndex::Search search(index_, HashOf(key)); search.Next();) {
      if (entries_[search.place()].first == key) return search.place();
    }
    return size();
  }

  // Adds new entries to the index.
  void Note()
  {
    if (size() <= smallSize) return;
    for (size_t i = index_.size(); i < size(); i++) index_.Add(HashOf(entries_[i].first));
  }

  std::vector<value_type> entries_;
  HashIndex index_;
};
