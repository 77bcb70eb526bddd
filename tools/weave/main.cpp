// Writes a copy of each source file of the game into which the slots for patches are woven:
//
//   weave SOURCES OUTPUT FOLDER...
//
// takes all sources and headers in the folders SOURCES/FOLDER and writes OUTPUT/FOLDER/*, but touches no file
// that stays the same. Methods that are written inside of a class move to OUTPUT/FOLDER/InlineMethods.cpp.
// OUTPUT/methods.txt lists what can be patched, OUTPUT/unpatched.txt what can't, and why.

#include <algorithm>
#include <deque>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <set>
#include <sstream>

#include "Outline.h"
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

// A header that is gone must not be found any more.
void RemoveStale(const fs::path& sources, const fs::path& output)
{
  std::vector<fs::path> stale;
  for (const auto& entry : fs::recursive_directory_iterator(output)) {
    const fs::path& path = entry.path();
    if (path.extension() == ".h" && !fs::exists(sources / fs::relative(path, output))) stale.push_back(path);
  }
  for (const fs::path& path : stale) fs::remove(path);
}

void Run(const fs::path& sources, const fs::path& output, const std::vector<std::string>& folders)
{
  std::set<fs::path> paths;
  for (const auto& entry : fs::recursive_directory_iterator(sources)) {
    const auto ending = entry.path().extension();
    if (ending == ".h" || ending == ".cpp") paths.insert(entry.path());
  }
  std::deque<SourceFile> files;  // tokens point into their texts
  for (const auto& path : paths) files.emplace_back(fs::relative(path, sources).string(), ReadFile(path));
  Classes classes;
  for (const SourceFile& file : files) classes.Learn(file);

  std::vector<std::string> covered, uncovered;
  const auto append = [](auto& all, const auto& more) { all.insert(all.end(), more.begin(), more.end()); };
  const auto weave = [&](const SourceFile& file, const std::string& path) {
    Weaver weaver(classes, file);
    WriteFile(output / file.include, weaver.Weave(path));
    append(covered, weaver.covered);
    append(uncovered, weaver.uncovered);
  };
  std::map<std::string, std::string> inlines;  // of the headers of a folder
  for (const std::string& folder : folders) inlines[folder];
  for (const SourceFile& file : files) {
    const fs::path path = file.include;
    const auto inFolder = inlines.find(path.parent_path());
    if (inFolder == inlines.end()) continue;
    const std::string original = fs::relative(sources / path);
    if (path.extension() == ".cpp") {
      weave(file, original);
      continue;
    }
    const Outline outline(classes, file, original);
    WriteFile(output / path, outline.header);
    append(uncovered, outline.uncovered);
    if (!outline.definitions.empty())
      inFolder->second += "#include \"" + file.include + "\"\n" + outline.definitions;
  }
  for (const auto& [folder, definitions] : inlines) {
    const std::string path = folder + "/InlineMethods.cpp";
    weave(SourceFile(path, definitions), output / path);
  }
  RemoveStale(sources, output);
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
