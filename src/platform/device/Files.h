#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Files and folders; paths always use "/". For missing or unreadable files the functions return none, 0 or
// false.
struct Files {
  static bool Exists(const std::string& path);
  static bool IsFolder(const std::string& path);
  static bool IsWritable(const std::string& path);
  static std::int64_t Length(const std::string& file);
  static std::optional<std::string> Read(const std::string& file);
  // Makes missing folders. The old file is replaced only when the new one is complete.
  static bool Write(const std::string& file, std::string_view bytes);
  static void Delete(const std::string& path);  // also deletes everything in a folder
  static void MakeFolder(const std::string& path);
  static void Flush(const std::string& folder);  // after this call the files are safe even if the power fails
  // A file or a folder; the new path must be free.
  static bool Move(const std::string& from, const std::string& to);
  // Makes a second path for the same file, which needs no disk space on most systems. Don't write into either
  // of them.
  static bool Share(const std::string& file, const std::string& with);
  // All files with this ending in a folder and its subfolders, as full paths in sorted order.
  static std::vector<std::string> List(const std::string& folder, std::string_view ending = "");
  // The path of a file whose name comes from outside, such as a server's list. None when the name leads out
  // of the folder.
  static std::optional<std::string> Below(const std::string& folder, std::string_view name);
};
