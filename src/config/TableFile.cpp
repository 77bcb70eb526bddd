/*
 * Cuts a text into lines and cells, taking \r\n, \n and \r each as one line break.
 */
#include "config/TableFile.h"

namespace KelEngine::Table {

std::vector<std::vector<std::string>> TableLines::Split(std::string_view text, char separator)
{
  if (text.starts_with("\uFEFF")) text.remove_prefix(3);  // some editors write this mark at the start
  std::vector<std::vector<std::string>> lines;
  while (!text.empty()) {
    const size_t end = std::min(text.find_first_of("\r\n"), text.size());
    lines.push_back(Text::Split(text.substr(0, end), std::string_view(&separator, 1)));
    text.remove_prefix(end);
    // Drops the \r, and the next step drops the \n. An empty line in the middle still counts as a
    // line, but a break at the very end adds none.
    if (text.starts_with("\r\n")) text.remove_prefix(1);
    if (!text.empty()) text.remove_prefix(1);
  }
  return lines;
}

}  // namespace KelEngine::Table
