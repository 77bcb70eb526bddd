// Writes a copy of each source file of the game into which the slots for patches are woven:
//
//   weave SOURCES OUTPUT FOLDER...
//
// takes all *.cpp in the folders SOURCES/FOLDER and writes OUTPUT/FOLDER/*.cpp, but touches no file that
// stays the same. OUTPUT/methods.txt lists what can be patched, OUTPUT/unpatched.txt what can't.

#include <algorithm>
#include <deque>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

#include "Weaver.h"

namespace fs = std::filesystem;

namespace {

std::string ReadFile(const fs::path& path)
{
  std::ifstream file(path, std::ios::binary);
  std::ostringstream text;
  text << file.rdbuf();
  return text.str();
}

void WriteFile(const fs::path& path, const std::string& text)
{
  if (fs::exists(path) && ReadFile(path) == text) return;
  fs::create_directories(path.parent_path());
  std::ofstream file(path, std::ios::binary);
  file << text;
  if (!file.flush()) throw std::runtime_error("can't write " + path.string());
}

void WriteList(const fs::path& path, std::vector<std::string> lines)
{
  std::sort(lines.begin(), lines.end());
  std::string text;
  for (const std::string& line : lines) text += line + "\n";
  WriteFile(path, text);
}

void Run(const fs::path& sources, const fs::path& output, const std::vector<std::string>& folders)
{
  std::deque<SourceFile> files;  // tokens point into their texts
  for (const auto& entry : fs::recursive_directory_iterator(sources)) {
    const auto ending = entry.path().extension();
    if (ending != ".h" && ending != ".cpp") continue;
    files.emplace_back(fs::relative(entry.path(), sources).string(), ReadFile(entry.path()));
  }
  Classes classes;
  for (const SourceFile& file : files) classes.Learn(file);

  std::vector<std::string> covered, uncovered;
  for (const SourceFile& file : files) {
    const fs::path path = file.include;
    const bool isWanted = std::find(folders.begin(), folders.end(), path.parent_path()) != folders.end();
    if (!isWanted || path.extension() != ".cpp") continue;
    Weaver weaver(classes, file);
    WriteFile(output / path, weaver.Weave(fs::relative(sources / path).string()));
    covered.insert(covered.end(), weaver.covered.begin(), weaver.covered.end());
    uncovered.insert(uncovered.end(), weaver.uncovered.begin(), weaver.uncovered.end());
  }
  WriteList(output / "methods.txt", covered);
  WriteList(output / "unpatched.txt", uncovered);
  std::cout << covered.size() << " methods can be patched, " << uncovered.size() << " can't\n";
}

}  // namespace

int main(int count, char** arguments)
{
  if (count < 3) {
    std::cerr << "usage: weave SOURCES OUTPUT FOLDER...\n";
    return 2;
  }
  try {
    Run(arguments[1], arguments[2], {arguments + 3, arguments + count});
  } catch (const std::exception& error) {
    std::cerr << "weave: " << error.what() << "\n";
    return 1;
  }
}
