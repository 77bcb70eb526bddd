/*
 * Compiles a pattern once; copies share it, as it is never changed.
 */
#include "platform/base/Pattern.h"

#include <regex>

struct Pattern::Machine {
  std::regex regex;
};

Pattern::Pattern(const std::string& text) : machine_(new Machine{std::regex(text, std::regex::icase)})
{
}

bool Pattern::IsIn(const std::string& text) const
{
  return std::regex_search(text, machine_->regex);
}

// Replaces every match, and `$1` in `with` stands for the first group.
std::string Pattern::Replace(const std::string& text, const std::string& with) const
{
  return std::regex_replace(text, machine_->regex, with);
}
