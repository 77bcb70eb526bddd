#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

// An empty folder for one test. It is deleted after the test.
class TestFolder {
 public:
  TestFolder()
  {
    path_ = (std::filesystem::temp_directory_path() / "verdania-XXXXXX").string();
    if (!mkdtemp(path_.data())) std::abort();
  }
  ~TestFolder() { std::filesystem::remove_all(path_); }
  TestFolder(const TestFolder&) = delete;

  std::string operator/(const std::string& name) const { return path_ + "/" + name; }
  const std::string& path() const { return path_; }

 private:
  std::string path_;
};
