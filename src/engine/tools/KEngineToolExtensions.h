/*
 * Offers copying, searching, filtering and joining for whatever `std::begin` and `std::end`
 * accept. Results are vectors of copied elements, so they stay valid when the source changes or
 * goes away. Most of the slicing starts from `KToList` and then cuts the copy.
 */
#pragma once

#include <algorithm>
#include <iterator>
#include <sstream>
#include <string>
#include <unordered_set>
#include <vector>

#include "platform/base/Random.h"

namespace KelEngine {

// Functions for lists and other sequences. Each returns a new list and doesn't change its source, except
// `Shuffle` and `AddRange`.
struct KEngineToolExtensions {
  // The element type without const and reference, so that a vector can store it.
  template <class S>
  using Item = std::remove_cvref_t<decltype(*std::begin(std::declval<const S&>()))>;

  template <class S>
  static std::vector<Item<S>> KToList(const S& source)
  {
    return {std::begin(source), std::end(source)};
  }
  template <class S>
  static std::vector<Item<S>> KToArray(const S& source)
  {
    return KToList(source);
  }
  // A default value when there is none.
  template <class S>
  static Item<S> KFirstOrDefault(const S& source)
  {
    return std::begin(source) == std::end(source) ? Item<S>() : *std::begin(source);
  }
  template <class S>
  static Item<S> KLastOrDefault(const S& source)
  {
    // Walks through the whole sequence, so it also works where iterators only go forward. The
    // element type needs a default value and assignment.
    Item<S> last{};
    for (const auto& item : source) last = item;
    return last;
  }
  template <class S>
  static bool KContains(const S& source, const Item<S>& value)
  {
    return std::find(std::begin(source), std::end(source), value) != std::end(source);
  }

  // The first or last `count` elements, or all when there are fewer.
  template <class S>
  static std::vector<Item<S>> KFirst(const S& source, size_t num)
  {
    auto list = KToList(source);
    // Without the limit, `resize` would fill up a short list with default elements.
    list.resize(std::min(num, list.size()));
    return list;
  }
  template <class S>
  static std::vector<Item<S>> KLast(const S& source, size_t num)
  {
    auto list = KToList(source);
    // Of 5 elements with `num` 2, the first 3 are erased. With `num` 9 the limit is 5, so none is
    // erased and the iterator stays inside the list.
    list.erase(list.begin(), list.end() - static_cast<std::ptrdiff_t>(std::min(num, list.size())));
    return list;
  }
  template <class S, class KFilterAction>
  static std::vector<Item<S>> KFilter(const S& source, const KFilterAction& testAction)
  {
    std::vector<Item<S>> list;
    std::copy_if(std::begin(source), std::end(source), std::back_inserter(list), testAction);
    return list;
  }
  // The elements of both lists, without repeats.
  template <class S, class Other>
  static std::vector<Item<S>> KUnion(const S& source, const Other& other)
  {
    std::vector<Item<S>> list;
    // Searches the result before each insertion, which keeps the order of first appearance and
    // needs only `==`, but gets slow for long lists. {1, 2, 2} and {2, 3} give {1, 2, 3}.
    const auto add = [&](const auto& item) {
      if (!KContains(list, item)) list.push_back(item);
    };
    std::for_each(std::begin(source), std::end(source), add);
    std::for_each(std::begin(other), std::end(other), add);
    return list;
  }
  template <class S>
  static std::string KJoin(const S& source, const std::string& separator)
  {
    std::ostringstream text;
    // Empty before the first element, the separator from then on: 1, 2, 3 joined with "-" give
    // "1-2-3", and an empty source gives an empty text.
    const char* before = "";
    for (const auto& item : source) {
      text << before << item;
      before = separator.c_str();
    }
    return text.str();
  }

  template <class T>
  static void Shuffle(std::vector<T>& list)
  {
    // Swaps the last open place with a random one up to and including itself, then closes it. With
    // `i` = 4 the partner must come from 0 to 3, so this relies on `Random::Int` leaving out its
    // upper bound.
    for (int i = static_cast<int>(list.size()); i > 1; i--) std::swap(list[i - 1], list[Random::Int(0, i)]);
  }
  template <class T, class S>
  static void AddRange(std::unordered_set<T>& set, const S& items)
  {
    set.insert(std::begin(items), std::end(items));
  }
};

}  // namespace KelEngine
