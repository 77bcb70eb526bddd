#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Vector.h"

// Marks in texts: "[rrggbb]" and "[rrggbbaa]" colours, "[aa]" an alpha, "[b]" bold, "[u]" underlined,
// "[url=address]" a link; each is closed by "[-]" or by its own "[/x]". Anything else in brackets is text.
struct Markup {
  struct Letter {
    char32_t character;
    Color tint;  // alpha counts in any case, the colour only with `isTinted`
    bool isTinted = false;
    bool isBold = false;
    bool isUnderlined = false;
    int link = -1;  // place in `links`
  };

  std::vector<Letter> letters;
  std::vector<std::string> links;

  static Markup Read(std::string_view text);
  void Set(std::string_view text);  // the same, in the memory of the last text
  static Markup Plain(std::string_view text);
  void GroupDigits();     // "12500/4500" becomes "12,500/4,500"
  void ShortenNumbers();  // "12580" becomes "12.5K", "1250000" "1.25M": never more than there is
  // Moves `offset` (in bytes) over the mark that stands there; false when there is none.
  static bool Skip(std::string_view text, int& offset);
};
