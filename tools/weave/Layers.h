#pragma once

#include <map>
#include <string>
#include <vector>

// The layers of the game's folders. A file may include files of its own layer and of the layers below. Files
// of the engine ("platform/…") may include none of these folders.
class Layers {
 public:
  // The first layer is the lowest. Folders that include each other share a layer: "map/ground+map/things".
  explicit Layers(const std::vector<std::string>& layers);

  const std::vector<std::string>& folders() const { return folders_; }
  // Returns the wrong includes in the file's text, each as "net/Request.cpp:5: …".
  std::vector<std::string> Faults(const std::string& file, const std::string& text) const;

 private:
  int Of(const std::string& file) const;  // -1 for files outside of these folders

  std::vector<std::string> folders_;
  std::map<std::string, int, std::less<>> layers_;
};
