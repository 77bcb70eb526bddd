/*
 * Reads settings line by line into sections and looks them up by section and key. Each line loses
 * its comment and outer blanks first; then it is a section, a pair or ignored. Pairs before the
 * first header go into a section without a name.
 */
#include "platform/base/Ini.h"

#include "platform/base/Text.h"

namespace {

// A semicolon begins a comment only after a blank. In a web address it doesn't.
std::string_view WithoutComment(std::string_view line)
{
  for (size_t at = line.find(';'); at != std::string_view::npos; at = line.find(';', at + 1)) {
    if (at == 0 || line[at - 1] == ' ' || line[at - 1] == '\t') return line.substr(0, at);
  }
  return line;
}

}  // namespace

void Ini::Read(std::string_view text)
{
  // Skips the UTF-8 byte order mark, which would otherwise hide a header in the first line.
  if (text.starts_with("\xef\xbb\xbf")) text.remove_prefix(3);
  std::string section;
  for (const std::string& written : Text::Split(text, "\n")) {
    const std::string_view line = Text::Trim(WithoutComment(written));
    const size_t equals = line.find('=');
    if (line.starts_with('[') && line.ends_with(']')) {
      section = Text::Trim(line.substr(1, line.size() - 2));
      sections[section];
    } else if (equals != std::string_view::npos) {
      // Only the first equals sign divides: "a = b = c" gives a the value "b = c".
      sections[section][std::string(Text::Trim(line.substr(0, equals)))] =
          Text::Trim(line.substr(equals + 1));
    }
  }
}

const std::string* Ini::Find(const std::string& section, const std::string& key) const
{
  const auto* entries = sections.Get(section);
  return entries ? entries->Get(key) : nullptr;
}
