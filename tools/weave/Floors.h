#pragma once

#include <map>
#include <string>
#include <vector>

#include "Classes.h"

// The order of the game's folders, as floors of a house. A file may include files of its own floor and of the
// floors below. Files of the engine ("platform/…") may include none of these folders.
class Floors {
 public:
  // The first floor is the lowest. Folders that include each other share a floor: "map/ground+map/things".
  explicit Floors(const std::vector<std::string>& floors);

  const std::vector<std::string>& folders() const { return folders_; }
  // Returns the wrong includes of the file, each as "net/Request.cpp:5: …".
  std::vector<std::string> Faults(const SourceFile& file) const;

 private:
  int Of(const std::string& file) const;  // -1 for files outside of these folders

  std::vector<std::string> folders_;
  std::map<std::string, int, std::less<>> floors_;
};
