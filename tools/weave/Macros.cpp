#include "Macros.h"

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <stdexcept>
#include <string_view>
#include <vector>

#include "Edits.h"
#include "Tokens.h"

namespace {

std::vector<std::string_view> FindParts(const std::string& text)
{
  std::vector<std::string_view> parts;
  const std::string undefine = "\n#undef ";
  for (size_t end = 0; (end = text.find(undefine, end)) != std::string::npos; end++) {
    const size_t name = end + undefine.size();
    const std::string define = "\n#define " + text.substr(name, text.find('\n', name) - name) + "(";
    const size_t begin = text.rfind(define, end);
    if (begin < end) parts.push_back(std::string_view(text).substr(begin + 1, end - begin));
  }
  const std::vector<Token> tokens = ReadTokens(text);
  for (size_t i = 0; i < tokens.size(); i++) {
    const bool declares =
        tokens[i] == "REQUEST" || tokens[i] == "IMMEDIATE_REQUEST" || tokens[i] == "EVENT_NAMES";
    if (!declares || !tokens[i].startsLine) continue;
    const size_t close = FindClosing(tokens, i + 1);
    if (close < tokens.size()) parts.push_back({tokens[i].text.data(), tokens[close].text.data() + 1});
  }
  return parts;
}

}  // namespace

void WriteOutMacros(std::map<std::filesystem::path, std::string>& files, const std::string& compiler,
                    const std::filesystem::path& folder)
{
  constexpr char separator = '`';  // no C++ code needs it
  const std::string macros = folder / "macros.txt", results = folder / "macros-written-out.txt";
  std::vector<std::vector<std::string_view>> parts;  // of each file
  std::filesystem::create_directories(folder);
  std::ofstream input(macros);
  for (const auto& [path, text] : files) {
    for (const std::string_view part : parts.emplace_back(FindParts(text))) {
      const auto line = 1 + std::count(text.data(), part.data(), '\n');
      input << separator << "\n#line " << line << " " << path << "\n" << part << "\n";
    }
  }
  input.close();

  const std::string command =
      compiler + " -E -P -w -imacros net/Requests.h -imacros platform/base/EventNames.h -x c++ '" + macros +
      "' -o '" + results + "'";
  if (std::system(command.c_str()) != 0) throw std::runtime_error("this failed: " + command);
  std::ifstream output(results);
  std::string written;
  std::getline(output, written, separator);  // what the headers leave behind
  for (size_t i = 0; auto& [path, text] : files) {
    Edits edits(text);
    for (const std::string_view part : parts[i++]) {
      std::getline(output, written, separator);
      std::replace(written.begin(), written.end(), '\n', ' ');
      edits.Put(part.data(), written.append(std::ranges::count(part, '\n'), '\n'), part.size());
    }
    text = edits.Apply();
  }
}
