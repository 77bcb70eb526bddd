/*
 * Replaces request lines by the structs they declare. WriteOutRequests splits each line at its
 * outer commas with Ends, takes the first three arguments as the struct's name, its base and its
 * name in APINameConst, and turns the others into entries. Write then puts the struct together as
 * one line of C++.
 */
#include "RequestLines.h"

#include <algorithm>
#include <vector>

#include "Edits.h"
#include "Tokens.h"

namespace {

// One entry of the line: a value that is filled in, such as `userId`, or one that the constructor takes, such
// as `(int, slot)`.
struct Entry {
  std::string type, name;  // the type is empty for the first kind
};

std::string Text(const std::vector<Token>& tokens, size_t first, size_t end)
{
  const std::string_view last = tokens[end - 1].text;
  const char* begin = tokens[first].text.data();
  return {begin, last.data() + last.size()};
}

// The places of the commas between the brackets `open` and `close`, and `close` itself.
std::vector<size_t> Ends(const std::vector<Token>& tokens, size_t open, size_t close)
{
  std::vector<size_t> ends;
  // Jumps over nested brackets, so the comma in "(int, slot)" or "Map<int, int>" doesn't split an
  // argument.
  for (size_t i = open + 1; i < close; i++) {
    if (tokens[i] == "(") i = FindClosing(tokens, i);
    if (tokens[i] == "<") i = FindClosingAngle(tokens, i);
    if (tokens[i] == ",") ends.push_back(i);
  }
  ends.push_back(close);
  return ends;
}

// With the entries "userId" and "(int, slot)", the struct gets a field userId with an initial
// value, a constructor with the parameter "const int& slot", and the values "{userId,
// RequestValue::Of(slot)}". The values keep the order of the line.
std::string Write(const std::string& name, const std::string& base, const std::string& call, bool isImmediate,
                  const std::vector<Entry>& entries)
{
  std::string fields, parameters, initialisers, values;
  for (const auto& [type, entry] : entries) {
    const std::string separator = values.empty() ? "" : ", ";
    if (type.empty()) {
      fields += "const int " + entry + " = RequestValue::" + entry + "(); ";
      values += separator + entry;
    } else {
      fields += "const " + type + " " + entry + "; ";
      // Has its own test for the first one, because an entry of the other kind adds a value but no
      // parameter.
      parameters += (parameters.empty() ? "const " : ", const ") + type + "& " + entry;
      initialisers += ", " + entry + "(" + entry + ")";
      values += separator + "RequestValue::Of(" + entry + ")";
    }
  }
  return "struct " + name + " : " + base + " { " + fields + "explicit " + name + "(" + parameters +
         ") : " + base + "(APINameConst::" + call + ")" + initialisers + " { SetParams({" + values +
         "}).SetImmediate(" + (isImmediate ? "true" : "false") + "); } };";
}

}  // namespace

std::string WriteOutRequests(const std::string& text)
{
  Edits edits(text);
  const std::vector<Token> tokens = ReadTokens(text);
  for (size_t i = 0; i < tokens.size(); i++) {
    const bool isImmediate = tokens[i] == "IMMEDIATE_REQUEST";
    // The word elsewhere in a line, as in "#define REQUEST(", doesn't begin a request.
    if (!tokens[i].startsLine || !(isImmediate || tokens[i] == "REQUEST")) continue;
    const size_t open = i + 1, close = FindClosing(tokens, open);
    const std::vector<size_t> ends = Ends(tokens, open, close);
    std::vector<Entry> entries;
    for (size_t entry = 3; entry < ends.size(); entry++) {
      const size_t first = ends[entry - 1] + 1, end = ends[entry];
      if (tokens[first] == "(") {
        // In "(int, slot)" with the bracket at token 10, "end" is 15: the type goes from token 11
        // up to the comma at 12, and the name is token 13.
        entries.push_back({Text(tokens, first + 1, end - 3), std::string(tokens[end - 2].text)});
      } else {
        entries.push_back({"", std::string(tokens[first].text)});
      }
    }
    const std::string line = Text(tokens, i, close + 1);
    const std::string written = Write(Text(tokens, open + 1, ends[0]), Text(tokens, ends[0] + 1, ends[1]),
                                      Text(tokens, ends[1] + 1, ends[2]), isImmediate, entries);
    edits.Put(tokens[i].text.data(), written + std::string(std::ranges::count(line, '\n'), '\n'),
              line.size());
    i = close;
  }
  return edits.Apply();
}
