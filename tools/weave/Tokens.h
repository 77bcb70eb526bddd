#pragma once

#include <string>
#include <string_view>
#include <vector>

// A word, number, text or sign of C++ source, and where it stands.
struct Token {
  std::string_view text;
  bool startsLine = false;

  bool operator==(std::string_view other) const { return text == other; }
  bool isWord() const;
};

// The tokens of a source text, which must outlive them. Comments and preprocessor lines are left out; "::"
// and
// "->" are one sign each, all others one character.
std::vector<Token> ReadTokens(std::string_view source);

// The bracket that closes the one at `open`; the end of the list when there is none.
size_t FindClosing(const std::vector<Token>& tokens, size_t open);
// The same for the angle brackets of a template.
size_t FindClosingAngle(const std::vector<Token>& tokens, size_t open);
