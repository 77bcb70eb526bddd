#pragma once

#include <map>
#include <string>
#include <vector>

#include "Classes.h"

// The order in which the game's folders stand on each other: a file may include those of its own floor and of
// the floors below, and a folder of the engine ("platform/…") none of them.
class Floors {
 public:
  // From the bottom to the top. Folders that go in circles share a floor: "map+building+shop".
  explicit Floors(const std::vector<std::string>& floors);

  const std::vector<std::string>& folders() const { return folders_; }
  // What is wrong with the file's includes, each as "net/Request.cpp:5: …".
  std::vector<std::string> Faults(const SourceFile& file) const;

 private:
  int Of(const std::string& file) const;  // -1 for what belongs to no folder

  std::vector<std::string> folders_;
  std::map<std::string, int, std::less<>> floors_;
};
