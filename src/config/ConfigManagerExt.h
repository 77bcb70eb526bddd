#pragma once

#include <iterator>
#include <string>
#include <type_traits>

// Small helper functions for texts and rows of the game data.
struct ConfigManagerExt {
  // The text as it is shown; "\n" in a table is a line break.
  static std::string GetTextByConfigId(const std::string& id);
  static std::string RandomTip();  // for the loading screen

  // A pointer to the element with the greatest or smallest key: none for an empty list, the last one when
  // several are equal. For a list of pointers it returns the element itself.
  template <class List, class Key>
  static auto MaxBy(const List& list, Key key)
  {
    return Best(list, [&](const auto& best, const auto& next) { return !(key(best) > key(next)); });
  }
  template <class List, class Key>
  static auto MinBy(const List& list, Key key)
  {
    return Best(list, [&](const auto& best, const auto& next) { return !(key(best) < key(next)); });
  }

 private:
  template <class List, class Wins>
  static auto Best(const List& list, Wins nextWins)
  {
    using Element = std::remove_cvref_t<decltype(*std::begin(list))>;
    const Element* best = nullptr;
    for (const Element& next : list) {
      if (!best || nextWins(*best, next)) best = &next;
    }
    if constexpr (std::is_pointer_v<Element>) {
      return best ? *best : Element();
    } else {
      return best;
    }
  }
};
