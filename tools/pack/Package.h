#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

// The folder that the game reads: archives, and the list of them with their digests.
class Package {
 public:
  struct Entry {
    std::string name, bytes;
  };

  // `file` as it lies in the folder, such as "BundleResources/atlas/ui.atlas.unity3d".
  void Add(const std::string& file, std::vector<Entry> entries);
  // The archive of one thing that layouts and code name by its path: "Atlas/ui.atlas".
  void AddAsset(const std::string& path, std::string bytes, std::vector<Entry> others = {});
  // A part of the program itself: it isn't listed, so that no download renews it.
  void AddFile(const std::string& file, std::string bytes) { programFiles_[file] = std::move(bytes); }

  // Archives that are there already stay untouched, and those that an older list names go. The new list comes
  // last, so that a write which was cut off is made good by the next one. False when the disk refuses.
  bool Write(const std::string& folder) const;

  static constexpr const char* listName = "version.txt";
  static std::string ArchiveOf(std::string_view path);  // "atlas/ui.atlas.unity3d", below "BundleResources"

 private:
  std::map<std::string, std::string> archives_, programFiles_;
};
