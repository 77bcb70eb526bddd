#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Files and folders, with "/" everywhere. What isn't there or can't be read answers none, 0 or false.
struct Files {
  static bool Exists(const std::string& path);
  static bool IsFolder(const std::string& path);
  static bool IsWritable(const std::string& path);
  static std::int64_t Length(const std::string& file);
  static std::optional<std::string> Read(const std::string& file);
  // Makes missing folders. The old content stays until the new one is complete.
  static bool Write(const std::string& file, std::string_view bytes);
  static void Delete(const std::string& path);  // a folder with all that is in it
  static void MakeFolder(const std::string& path);
  static void Flush(const std::string& folder);  // what was written is safe from a power cut after this
  static bool Move(const std::string& from, const std::string& to);  // a file or a folder, to a free place
  // The same bytes at a second place, which costs no room on most disks. Neither copy may be written into.
  static bool Share(const std::string& file, const std::string& with);
  // The files of that ending in a folder and those below it, in order of their paths, which begin with it.
  static std::vector<std::string> List(const std::string& folder, std::string_view ending = "");
  // The path of a file that somebody else names, such as a list from a server; none when it leads out.
  static std::optional<std::string> Below(const std::string& folder, std::string_view name);
};
