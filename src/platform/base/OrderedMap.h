#pragma once

#include <initializer_list>
#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

// A map that iterates in order of insertion and finds a key as quickly as a hash map. Setting a key that is
// there keeps its place; erasing keeps the order of the others.
template <class K, class V>
class OrderedMap {
 public:
  using key_type = K;
  using mapped_type = V;
  using value_type = std::pair<K, V>;
  using iterator = typename std::vector<value_type>::iterator;
  using const_iterator = typename std::vector<value_type>::const_iterator;

  OrderedMap() = default;
  OrderedMap(const OrderedMap&) = default;
  OrderedMap(OrderedMap&&) = default;
  OrderedMap& operator=(OrderedMap other) noexcept
  {
    entries_.swap(other.entries_);
    places_.swap(other.places_);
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
    places_.clear();
  }

  V& operator[](const K& key)
  {
    const auto [place, isNew] = places_.try_emplace(key, entries_.size());
    if (isNew) entries_.emplace_back(key, V());
    return entries_[place->second].second;
  }
  V& at(const K& key) { return const_cast<V&>(std::as_const(*this).at(key)); }
  const V& at(const K& key) const
  {
    const auto place = places_.find(key);
    if (place == places_.end()) throw std::out_of_range("no such key");
    return entries_[place->second].second;
  }
  iterator find(const K& key)
  {
    const auto place = places_.find(key);
    return place == places_.end() ? end() : begin() + place->second;
  }
  const_iterator find(const K& key) const
  {
    const auto place = places_.find(key);
    return place == places_.end() ? end() : begin() + place->second;
  }
  // The value of a key, or none.
  V* Get(const K& key)
  {
    const auto entry = find(key);
    return entry == end() ? nullptr : &entry->second;
  }
  const V* Get(const K& key) const { return const_cast<OrderedMap*>(this)->Get(key); }
  bool contains(const K& key) const { return places_.contains(key); }

  size_t erase(const K& key)
  {
    const auto place = places_.find(key);
    if (place == places_.end()) return 0;
    const size_t at = place->second;
    places_.erase(place);
    entries_.erase(entries_.begin() + at);
    for (size_t i = at; i < entries_.size(); i++) places_[entries_[i].first] = i;
    return 1;
  }

  friend bool operator==(const OrderedMap& a, const OrderedMap& b) { return a.entries_ == b.entries_; }

 private:
  std::vector<value_type> entries_;
  std::unordered_map<K, size_t> places_;
};
