#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

// The folder that the game reads. It holds archives, and a list of them with their hashes.
class Package {
 public:
  struct Entry {
    std::string name, bytes;
  };

  // `file` is its path in the folder, such as "BundleResources/atlas/ui.atlas.unity3d".
  void Add(const std::string& file, std::vector<Entry> entries);
  // Adds the archive of one thing that layouts and code name by its path, such as "Atlas/ui.atlas".
  void AddAsset(const std::string& path, std::string bytes, std::vector<Entry> others = {});
  // Adds a file that belongs to the program. It isn't in the list, so no download replaces it.
  void AddFile(const std::string& file, std::string bytes) { programFiles_[file] = std::move(bytes); }

  // Leaves archives as they are if they haven't changed, and deletes those that only the old list names. The
  // new list is written last, so after an interrupted call the next one repairs the folder. Returns false
  // when a file can't be written.
  bool Write(const std::string& folder) const;

  static constexpr const char* listName = "version.txt";
  // Such as "atlas/ui.atlas.unity3d", below "BundleResources".
  static std::string ArchiveOf(std::string_view path);

 private:
  std::map<std::string, std::string> archives_, programFiles_;
};
