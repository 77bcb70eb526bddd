/*
 * Cuts C++ source into tokens in one pass and pairs up brackets in the result. The reader skips
 * blanks, comments and directives, and cuts a token from whatever else it meets. Along the way it
 * tracks whether a token has been read since the last line break, because a `#` begins a directive
 * only before the first token of a line.
 */
#include "Tokens.h"

#include <algorithm>
#include <cctype>

namespace {

bool IsWordCharacter(char c)
{
  return std::isalnum(static_cast<unsigned char>(c)) || c == '_';
}

class Reader {
 public:
  explicit Reader(std::string_view source) : source_(source) {}

  std::vector<Token> Read()
  {
    while (at_ < source_.size()) {
      const char c = source_[at_];
      if (c == '\n') {
        startsLine_ = true;
        at_++;
      } else if (std::isspace(static_cast<unsigned char>(c))) {
        at_++;
      } else if (c == '#' && startsLine_) {
        SkipDirective();
      } else if (Has("//")) {
        // Stops at the line break instead of after it, so that the loop sees it and sets
        // `startsLine_`.
        at_ = std::min(source_.find('\n', at_), source_.size());
      } else if (Has("/*")) {
        SkipTo("*/", at_ + 2);
      } else {
        ReadToken();
      }
    }
    return std::move(tokens_);
  }

 private:
  bool Has(std::string_view text) const { return source_.substr(at_, text.size()) == text; }
  void SkipTo(std::string_view text, size_t from)
  {
    const size_t found = source_.find(text, from);
    at_ = found == std::string_view::npos ? source_.size() : found + text.size();
  }
  void SkipDirective()
  {
    // After `SkipTo`, `at_` is behind the line break, so `at_ - 2` is the last character of the
    // line. A backslash there carries the directive on to the next line.
    do {
      SkipTo("\n", at_);
    } while (at_ < source_.size() && at_ > 1 && source_[at_ - 2] == '\\');
  }

  void ReadToken()
  {
    const size_t start = at_;
    const char c = source_[at_];
    if (std::isdigit(static_cast<unsigned char>(c))) {
      while (at_ < source_.size() &&
             (IsWordCharacter(source_[at_]) || source_[at_] == '.' || source_[at_] == '\''))
        at_++;
    } else if (IsWordCharacter(c)) {
      while (at_ < source_.size() && IsWordCharacter(source_[at_])) at_++;
      // The word can be a prefix such as `R` or `u8R`. In `R"x(a)x"` the delimiter is `x`, so the
      // token runs to `)x"`, whatever quotes stand between.
      const bool isRaw = source_[at_ - 1] == 'R' && at_ - start <= 3 && Has("\"");
      if (isRaw) {
        const size_t open = source_.find('(', at_);
        SkipTo(")" + std::string(source_.substr(at_ + 1, open - at_ - 1)) + "\"", open);
      }
    } else if (c == '"' || c == '\'') {
      for (at_++; at_ < source_.size() && source_[at_] != c; at_++) {
        if (source_[at_] == '\\') at_++;
      }
      at_++;
    } else {
      at_ += Has("::") || Has("->") ? 2 : 1;
    }
    at_ = std::min(at_, source_.size());
    tokens_.push_back({source_.substr(start, at_ - start), startsLine_});
    startsLine_ = false;
  }

  std::string_view source_;
  size_t at_ = 0;
  bool startsLine_ = true;
  std::vector<Token> tokens_;
};

size_t FindBalance(const std::vector<Token>& tokens, size_t open, std::string_view opening,
                   std::string_view closing)
{
  int depth = 0;
  for (size_t i = open; i < tokens.size(); i++) {
    if (tokens[i].text.size() != 1) continue;
    if (opening.find(tokens[i].text[0]) != std::string_view::npos) depth++;
    if (closing.find(tokens[i].text[0]) != std::string_view::npos && --depth == 0) return i;
  }
  return tokens.size();
}

}  // namespace

bool Token::isWord() const
{
  // A raw text begins with a letter, so only its last character tells it from a word.
  return IsWordCharacter(text[0]) && !std::isdigit(static_cast<unsigned char>(text[0])) && text.back() != '"';
}

std::vector<Token> ReadTokens(std::string_view source)
{
  return Reader(source).Read();
}

size_t FindClosing(const std::vector<Token>& tokens, size_t open)
{
  return FindBalance(tokens, open, "([{", ")]}");
}

// `>>` arrives as two tokens, so each closes one level of `A<B<int>>`, while `->` is a single
// token of two characters and is passed over.
size_t FindClosingAngle(const std::vector<Token>& tokens, size_t open)
{
  return FindBalance(tokens, open, "<([{", ">)]}");
}
