#pragma once

#include <charconv>
#include <concepts>
#include <iterator>
#include <string>
#include <string_view>

// A text to search for in a map. A whole number finds its digits: Get(5) finds "5".
class TextKey {
 public:
  template <class T>
  requires std::is_convertible_v<const T&, std::string_view> TextKey(const T& text) : text_(text) {}
  template <std::integral T>
  TextKey(T number) : text_(digits_, std::to_chars(digits_, std::end(digits_), number).ptr - digits_)
  {
  }
  TextKey(const TextKey&) = delete;

  operator std::string_view() const { return text_; }

 private:
  char digits_[20];
  std::string_view text_;
};
