#pragma once

#include <set>
#include <string>

#include "platform/assets/LayoutBuilder.h"
#include "tools/pack/Problems.h"

// Mistakes that a layout can be built with, but that a player would stumble over: pictures, texts and scripts
// that there aren't, and fields that a component can't do without.
class LayoutChecks {
 public:
  // Folders; texts that aren't made yet are not asked for.
  LayoutChecks(const std::string& scripts, const std::string& texts, Problems& problems);
  void Check(const LayoutBuilder::Made& made);

 private:
  void CheckPicture(const LayoutBuilder::Made& made);
  void CheckText(const LayoutBuilder::Made& made);
  void CheckScripts(const LayoutBuilder::Made& made);
  void CheckFields(const LayoutBuilder::Made& made);
  void Complain(const LayoutBuilder::Made& made, std::string_view field, const std::string& problem);

  std::set<std::string> scripts_, texts_;  // by name and by id
  Problems& problems_;
};
