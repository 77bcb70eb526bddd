/*
 * Wraps std::filesystem, file streams and a few POSIX calls so that errors of the file system come
 * back as plain results instead of exceptions. That is why the calls take an error code even where
 * it isn't looked at. The functions share no state, but `Read` builds on `Length`, and `Write` and
 * `Share` first make the folder they need.
 */
#include "platform/device/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>

namespace fs = std::filesystem;

bool Files::Exists(const std::string& path)
{
  std::error_code error;
  return fs::exists(path, error);
}

bool Files::IsFolder(const std::string& path)
{
  std::error_code error;
  return fs::is_directory(path, error);
}

bool Files::IsWritable(const std::string& path)
{
  return access(path.c_str(), W_OK) == 0;
}

std::int64_t Files::Length(const std::string& file)
{
  std::error_code error;
  const auto length = fs::file_size(file, error);
  // On an error file_size returns the largest number, which would turn into -1 here.
  return error ? 0 : static_cast<std::int64_t>(length);
}

std::optional<std::string> Files::Read(const std::string& file)
{
  std::ifstream stream(file, std::ios::binary);
  // On Linux a stream can open a folder without an error, so folders are refused separately.
  if (!stream || IsFolder(file)) return std::nullopt;
  std::string bytes(static_cast<size_t>(Length(file)), '\0');
  stream.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
  // Fewer bytes may arrive than `Length` promised. Files under /sys, which `Device` reads, report
  // a larger size than their text has, and the zeros behind it must go.
  bytes.resize(static_cast<size_t>(stream.gcount()));
  return bytes;
}

bool Files::Write(const std::string& file, std::string_view bytes)
{
  MakeFolder(fs::path(file).parent_path());
  // The unfinished file lies in the same folder, because a rename replaces the old file in one
  // step only within one file system.
  const std::string unfinished = file + ".part";
  std::error_code error;
  std::ofstream stream(unfinished, std::ios::binary | std::ios::trunc);
  stream.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
  // Closing writes the last buffered bytes, so a full disk may show only now. The stream has to be
  // checked after this.
  stream.close();
  if (stream) fs::rename(unfinished, file, error);
  if (stream && !error) return true;
  fs::remove(unfinished, error);
  return false;
}

void Files::Delete(const std::string& path)
{
  std::error_code error;
  if (!path.empty()) fs::remove_all(path, error);
}

void Files::MakeFolder(const std::string& path)
{
  std::error_code error;
  if (!path.empty()) fs::create_directories(path, error);
}

void Files::Flush(const std::string& folder)
{
  const int handle = open(folder.c_str(), O_RDONLY | O_DIRECTORY);
  if (handle < 0) return;
  // Writes out the whole file system that holds the folder, not only the folder, so it can take
  // long.
  syncfs(handle);
  close(handle);
}

bool Files::Move(const std::string& from, const std::string& to)
{
  std::error_code error;
  fs::rename(from, to, error);
  return !error;
}

bool Files::Share(const std::string& file, const std::string& with)
{
  MakeFolder(fs::path(with).parent_path());
  std::error_code error;
  // A hard link can't replace an existing file, so the old one goes first.
  fs::remove(with, error);
  fs::create_hard_link(file, with, error);
  // Linking fails between different file systems, for example; then the file is copied.
  return !error || fs::copy_file(file, with, error);
}

std::vector<std::string> Files::List(const std::string& folder, std::string_view ending)
{
  std::vector<std::string> files;
  std::error_code error;
  const auto options = fs::directory_options::skip_permission_denied;
  // An error ends the walk, and the files found until then are returned.
  for (fs::recursive_directory_iterator entry(folder, options, error), end; !error && entry != end;
       entry.increment(error)) {
    const std::string path = entry->path();
    if (path.ends_with(ending) && entry->is_regular_file(error)) files.push_back(path);
  }
  // The system lists files in no certain order.
  std::sort(files.begin(), files.end());
  return files;
}

std::optional<std::string> Files::Below(const std::string& folder, std::string_view name)
{
  // System calls would end the path at a zero byte and so open another file than the one checked
  // here.
  if (name.find('\0') != std::string_view::npos) return std::nullopt;
  // The added "/" and relative_path remove the root, so "/a/b" becomes "a/b". The normal form
  // resolves ".." where it can and leaves the rest in front: "a/../b" becomes "b", but "a/../../b"
  // becomes "../b" and is refused.
  const fs::path path = fs::path("/" + std::string(name)).relative_path().lexically_normal();
  if (path.empty() || path == "." || *path.begin() == "..") return std::nullopt;
  return fs::path(folder) / path;
}
