#pragma once

#include <set>
#include <string>

#include "platform/assets/LayoutBuilder.h"
#include "tools/pack/Problems.h"

// Finds mistakes that don't prevent building a layout, but that a player would notice: pictures, texts and
// scripts that don't exist, and fields that a component needs.
class LayoutChecks {
 public:
  // `scripts` and `texts` are folders. While there are no texts yet, they aren't checked.
  LayoutChecks(const std::string& scripts, const std::string& texts, Problems& problems);
  void Check(const LayoutBuilder::Made& made);

 private:
  void CheckPicture(const LayoutBuilder::Made& made);
  void CheckText(const LayoutBuilder::Made& made);
  void CheckScripts(const LayoutBuilder::Made& made);
  void CheckFields(const LayoutBuilder::Made& made);
  void Complain(const LayoutBuilder::Made& made, std::string_view field, const std::string& problem);

  std::set<std::string> scripts_, texts_;  // scripts by name, texts by id
  Problems& problems_;
};
