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

// Splits a source text into tokens. They point into the text, so it must live longer than they do. Comments
// and preprocessor lines are left out. "::" and "->" are one token each, and every other sign is one
// character.
std::vector<Token> ReadTokens(std::string_view source);

// Returns the place of the bracket that closes the one at `open`, or the end of the list if there is none.
size_t FindClosing(const std::vector<Token>& tokens, size_t open);
// The same for the angle brackets of a template.
size_t FindClosingAngle(const std::vector<Token>& tokens, size_t open);
