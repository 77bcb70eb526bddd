#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string_view>
#include <utility>
#include <vector>

// The members of a JSON object, in the order in which they came. Small objects are searched from the front,
// large ones by an index, so that reading thousands of members takes linear time. It has just the members
// that nlohmann's `basic_json` asks of its object type.
template <class Key, class T, class, class>
class JsonObject : public std::vector<std::pair<Key, T>> {
 public:
  using key_type = Key;
  using mapped_type = T;
  using key_compare = std::equal_to<>;
  using Members = std::vector<std::pair<Key, T>>;
  using typename Members::const_iterator;
  using typename Members::iterator;
  using typename Members::size_type;
  using typename Members::value_type;

  JsonObject() = default;
  template <class Iterator>
  JsonObject(Iterator first, Iterator last)
  {
    insert(first, last);
  }
  JsonObject(std::initializer_list<value_type> members) : JsonObject(members.begin(), members.end()) {}

  template <class K>
  std::pair<iterator, bool> emplace(K&& key, T value)
  {
    const iterator found = find(key);
    if (found != this->end()) return {found, false};
    this->emplace_back(std::forward<K>(key), std::move(value));
    if (!index_.empty()) Note(this->size() - 1);
    return {std::prev(this->end()), true};
  }
  std::pair<iterator, bool> insert(value_type member)
  {
    return emplace(std::move(member.first), std::move(member.second));
  }
  template <class Iterator>
  void insert(Iterator first, Iterator last)
  {
    for (; first != last; ++first) emplace(first->first, first->second);
  }

  template <class K>
  T& operator[](K&& key)
  {
    return emplace(std::forward<K>(key), T()).first->second;
  }
  template <class K>
  T& at(const K& key)
  {
    const iterator found = find(key);
    if (found == this->end()) throw std::out_of_range("no such key");
    return found->second;
  }
  template <class K>
  const T& at(const K& key) const
  {
    return const_cast<JsonObject*>(this)->at(key);
  }
  template <class K>
  size_type count(const K& key) const
  {
    return find(key) == this->end() ? 0 : 1;
  }
  template <class K>
  iterator find(const K& key)
  {
    return this->begin() + Place(key);
  }
  template <class K>
  const_iterator find(const K& key) const
  {
    return this->begin() + const_cast<JsonObject*>(this)->Place(key);
  }

  iterator erase(const_iterator place)
  {
    index_.clear();
    return Members::erase(place);
  }
  iterator erase(const_iterator first, const_iterator last)
  {
    index_.clear();
    return Members::erase(first, last);
  }
  template <class K>
  requires(!std::is_convertible_v<K, const_iterator>) size_type erase(const K& key)
  {
    const iterator found = find(key);
    if (found == this->end()) return 0;
    erase(found);
    return 1;
  }
  void clear()
  {
    index_.clear();
    Members::clear();
  }

 private:
  static constexpr size_t smallSize = 16;

  template <class K>
  static size_t Hash(const K& key)
  {
    return std::hash<std::string_view>()(key);
  }

  // Where the member of that key stands; behind the last one when there is none.
  template <class K>
  std::ptrdiff_t Place(const K& key)
  {
    if (this->size() <= smallSize) {
      return std::find_if(this->begin(), this->end(),
                          [&](const auto& member) { return member.first == key; }) -
             this->begin();
    }
    if (index_.empty()) MakeIndex();
    for (size_t slot = Hash(key) % index_.size(); index_[slot] != 0; slot = (slot + 1) % index_.size()) {
      if (this->data()[index_[slot] - 1].first == key) return index_[slot] - 1;
    }
    return this->size();
  }

  void MakeIndex()
  {
    index_.assign(this->size() * 4, 0);
    for (size_t i = 0; i < this->size(); i++) Note(i);
  }

  // Enters a member into the index, which is never more than half full.
  void Note(size_t place)
  {
    if (this->size() * 2 > index_.size()) return MakeIndex();
    size_t slot = Hash(this->data()[place].first) % index_.size();
    while (index_[slot] != 0) slot = (slot + 1) % index_.size();
    index_[slot] = static_cast<std::uint32_t>(place + 1);
  }

  std::vector<std::uint32_t> index_;  // place + 1 of a member, in a slot by its key's hash; 0 is free
};
