/*
 * Cuts the macro parts out of the headers, has the preprocessor expand them in one run, and puts
 * the results back in their places. A separator before each part ties output to input: the n-th
 * piece belongs to the n-th part. This holds because both passes go through maps sorted by path,
 * and through each header's parts in order.
 */
#include "Macros.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iomanip>
#include <stdexcept>
#include <string_view>
#include <vector>

#include "Edits.h"
#include "Tokens.h"

namespace {

// The length of the part to write out that begins with this text, or 0 when none does.
size_t LengthOfPart(std::string_view text)
{
  if (text.starts_with("#define ")) {
    const std::string name(text.substr(8, text.find_first_of(" (\n", 8) - 8));
    const std::string last = "\n#undef " + name + "\n";
    const size_t end = text.find(last);
    // Leaves out the last line break, from which FindParts goes on to look for the next part.
    return end == std::string_view::npos ? 0 : end + last.size() - 1;
  }
  constexpr std::string_view macros[] = {"REQUEST(", "IMMEDIATE_REQUEST(", "EVENT_NAMES(",
                                         "  EVENT_NAMES_IN("};
  if (std::ranges::none_of(macros, [&](std::string_view macro) { return text.starts_with(macro); })) return 0;
  const std::vector<Token> tokens = ReadTokens(text);
  const size_t close = FindClosing(tokens, 1);
  return close < tokens.size() ? static_cast<size_t>(tokens[close].text.data() + 1 - text.data()) : 0;
}

std::vector<std::string_view> FindParts(std::string_view text)
{
  std::vector<std::string_view> parts;
  for (size_t end = text.find('\n'); end != std::string_view::npos; end = text.find('\n', end + 1)) {
    const std::string_view rest = text.substr(end + 1);
    const size_t length = LengthOfPart(rest);
    if (length) parts.push_back(rest.substr(0, length));
    // Moves to the last character of the part, so that the search goes on behind it and parts
    // don't overlap.
    end += length;
  }
  return parts;
}

}  // namespace

void WriteOutMacros(std::map<std::string, std::string>& files, const std::string& sources,
                    const std::string& compiler, const std::string& headers, const std::string& folder)
{
  constexpr char separator = '\1';  // no source file has this character
  const std::string macros = folder + "/macros.txt", results = folder + "/macros-written-out.txt";
  std::filesystem::create_directories(folder);
  std::map<std::string, std::vector<std::string_view>> parts;  // of each header
  std::ofstream input(macros);
  for (const auto& [path, text] : files) {
    if (!path.ends_with(".h")) continue;
    for (const std::string_view part : parts[path] = FindParts(text)) {
      const auto line = 1 + std::count(text.data(), part.data(), '\n');
      input << separator << "\n#line " << line << " " << std::quoted(sources + "/" + path) << "\n"
            << part << "\n";
    }
  }
  input.close();

  // The shell takes these from variables, because they may have blanks and quotes.
  setenv("COMPILER", compiler.c_str(), true);
  setenv("HEADERS", headers.c_str(), true);
  // -imacros takes over the macros of these two headers without their text, and -P leaves out line
  // markers, which would otherwise end up in the rewritten headers.
  const std::string command =
      "\"$COMPILER\" -I \"$HEADERS\" -E -P -w -imacros net/RequestMacros.h "
      "-imacros platform/base/EventNames.h -x c++ " +
      macros + " -o " + results;
  if (std::system(command.c_str()) != 0) throw std::runtime_error("the preprocessor has failed");

  std::ifstream output(results);
  std::string written;
  std::getline(output, written, separator);  // what the headers leave behind
  for (const auto& [path, found] : parts) {
    Edits edits(files[path]);
    for (const std::string_view part : found) {
      std::getline(output, written, separator);
      std::ranges::replace(written, '\n', ' ');
      // The expansion becomes one line, followed by as many line breaks as the part had. A part
      // with 3 breaks gives its text and then 3 breaks.
      edits.Put(part.data(), written.append(std::ranges::count(part, '\n'), '\n'), part.size());
    }
    // The parts are views into the old text, so it is replaced only after the last of them has
    // been used.
    files[path] = edits.Apply();
  }
}
