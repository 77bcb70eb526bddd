/*
 * Gathers the local functions and classes of a source file, then enters each under its folder and
 * name in files_, which lasts from one call to the next. The first file to bring a name keeps it,
 * so the order of calls decides which file gets the fault.
 */
#include "LocalNames.h"

#include <algorithm>

std::vector<std::string> LocalNames::Add(const SourceFile& file)
{
  if (!file.include.ends_with(".cpp")) return {};
  std::map<std::string, size_t> names;  // and the token where each is defined
  for (const Function& function : file.declarations.functions) {
    const bool isLocal = function.owner.ends_with('?') || (function.isStatic && function.owner.empty());
    if (isLocal && function.open) names.emplace(function.name, function.begin);
  }
  for (const Class& type : file.declarations.classes) {
    // For "?::Entry" this is 3, and the prefix "?::" shows that it is local. In "?::Entry::Part"
    // the prefix ends with "Entry::", so nested classes are passed over.
    const size_t name = type.name.rfind(':') + 1;
    if (type.name.substr(0, name).ends_with("?::")) names.emplace(type.name.substr(name), type.open);
  }
  const std::string folder = file.include.substr(0, file.include.rfind('/') + 1);
  std::vector<std::string> faults;
  for (const auto& [name, place] : names) {
    const auto [other, isNew] = files_.emplace(folder + name, file.include);
    if (isNew) continue;
    const auto line = 1 + std::count(file.text.data(), file.tokens[place].text.data(), '\n');
    faults.push_back(file.include + ":" + std::to_string(line) + ": " + other->second + " also has a " +
                     name);
  }
  return faults;
}
