// Writes a copy of each source file of the game, with the slots for patches in it:
//
//   weave COMPILER HEADERS SOURCES OUTPUT FOLDER...
//
// It reads all sources and headers in the folders SOURCES/FOLDER, and writes OUTPUT/FOLDER/*. Files that stay
// the same aren't written. The order of the folders matters: no file may include a file of a later folder.
// Folders that include each other are written as one, such as "map/ground+map/things". COMPILER writes out
// macros, and finds their headers in the folder HEADERS.
//
// Methods that are defined inside of a class in a header move to OUTPUT/FOLDER/InlineMethods.cpp. The lists
// by which scripts reach members go to OUTPUT/FOLDER/Members*.cpp. They have files of their own because they
// are slow to compile and change only with the headers.
//
// OUTPUT/classes.txt lists the classes that matter to patches, OUTPUT/members.txt the members that scripts
// reach, OUTPUT/methods.txt the methods that scripts can patch, and OUTPUT/unpatched.txt those that they
// can't, with the reason.

#include <algorithm>
#include <deque>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <set>
#include <sstream>

#include "Getters.h"
#include "HotfixCfg.h"
#include "Layers.h"
#include "LocalNames.h"
#include "Macros.h"
#include "Outline.h"
#include "Patchable.h"
#include "ScriptList.h"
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

// Deletes headers that the sources don't have any more, so that no file can include them.
void RemoveStale(const fs::path& sources, const fs::path& output)
{
  std::vector<fs::path> stale;
  for (const auto& entry : fs::recursive_directory_iterator(output)) {
    const fs::path& path = entry.path();
    if (path.extension() == ".h" && !fs::exists(sources / fs::relative(path, output))) stale.push_back(path);
  }
  for (const fs::path& path : stale) fs::remove(path);
}

// Reads all sources and headers in the folder, by their paths in it. The map is sorted, for the same order on
// every machine.
std::map<std::string, std::string> ReadSources(const fs::path& folder)
{
  std::map<std::string, std::string> files;
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    const auto ending = entry.path().extension();
    if (ending == ".h" || ending == ".cpp")
      files[fs::relative(entry.path(), folder)] = ReadFile(entry.path());
  }
  return files;
}

std::vector<std::string> ListClasses(const HotfixCfg& configuration)
{
  std::map<std::string, std::string> lists;  // the lists that each class is in
  const auto add = [&](const HotfixCfg::Types& types, const char* list) {
    for (const Class* type : types) lists[WithDots(type->name)] += list;
  };
  add(configuration.by_namespace_KelFramework(), " by_namespace_KelFramework");
  add(configuration.by_field(), " by_field");
  add(configuration.subTypes(), " subTypes");
  for (const std::string& name : configuration.CallLuaDelegate()) lists[WithDots(name)] += " CallLuaDelegate";
  std::vector<std::string> lines;
  for (const auto& [name, names] : lists) lines.push_back(name + names);
  return lines;
}

// The source files that hold the lists of members for one folder. `cmake/Folders.cmake` names the same number
// of files.
class MemberFiles {
 public:
  void CountHeader() { headers_++; }

  // A header stays in its file while other headers are added or removed.
  void Add(const std::string& header, const ScriptList& list)
  {
    size_t sum = 0;
    for (const char letter : header) sum = sum * 31 + static_cast<unsigned char>(letter);
    File& file = files_[sum % Count()];
    if (list.definitions.empty()) return;
    file.includes.insert(header);
    file.includes.insert(list.includes.begin(), list.includes.end());
    file.definitions += list.definitions;
  }

  void Write(const fs::path& folder)
  {
    for (size_t i = 0; i < Count(); i++) {
      std::string text = "#include \"platform/lua/ScriptCall.h\"\n";
      for (const std::string& include : files_[i].includes) text += "#include \"" + include + "\"\n";
      WriteFile(folder / ("Members" + std::to_string(i) + ".cpp"), text + files_[i].definitions);
    }
  }

 private:
  size_t Count() const { return (headers_ + 7) / 8; }

  struct File {
    std::set<std::string> includes;
    std::string definitions;
  };
  size_t headers_ = 0;
  std::map<size_t, File> files_;
};

// `faults` are such as "net/Request.cpp:5: …".
void Refuse(const std::string& what, const std::vector<std::string>& faults, const fs::path& sources)
{
  if (faults.empty()) return;
  std::string all = what;
  for (const std::string& fault : faults) all += "\n" + fs::relative(sources).string() + "/" + fault;
  throw std::runtime_error(all);
}

void Run(const std::string& compiler, const std::string& headers, const fs::path& sources,
         const fs::path& output, const Layers& layers)
{
  const std::vector<std::string>& folders = layers.folders();
  std::map<std::string, std::string> texts = ReadSources(sources);
  std::vector<std::string> includes, names;
  const auto append = [](auto& all, const auto& more) { all.insert(all.end(), more.begin(), more.end()); };
  for (const auto& [path, text] : texts) append(includes, layers.Faults(path, text));
  Refuse("includes against the order of the folders in CMakeLists.txt", includes, sources);
  WriteOutMacros(texts, sources, compiler, headers, output);

  std::deque<SourceFile> files;  // they must not move in memory, as their tokens point into their texts
  for (const auto& [path, text] : texts) files.emplace_back(path, text);
  const auto isOfGame = [&](const SourceFile& file) {
    return std::find(folders.begin(), folders.end(), fs::path(file.include).parent_path()) != folders.end();
  };
  LocalNames localNames;
  for (const SourceFile& file : files) {
    if (isOfGame(file) || file.include.starts_with("platform/")) append(names, localNames.Add(file));
  }
  Refuse("functions or classes of source files in one folder have the same name", names, sources);

  Classes classes, game;
  for (const SourceFile& file : files) {
    classes.Learn(file, isOfGame(file));
    if (isOfGame(file)) game.Learn(file);
  }
  if (sources == headers) CheckGetters(classes);  // the samples of the tests have other classes

  std::vector<std::string> covered, uncovered, members;
  std::map<std::string, std::string> inlines;  // for the headers of each folder
  std::map<std::string, MemberFiles> lists;    // for each folder
  for (const std::string& folder : folders) inlines[folder] = "#include \"platform/lua/PatchSlot.h\"\n";
  const auto isHeader = [&](const SourceFile& file) {
    return isOfGame(file) && file.include.ends_with(".h");
  };
  for (const SourceFile& file : files) {
    if (isHeader(file)) lists[fs::path(file.include).parent_path()].CountHeader();
  }
  for (const SourceFile& file : files) {
    if (!isHeader(file)) continue;
    const fs::path path = file.include;
    const std::string original = fs::relative(sources / path);
    const Outline outline(classes, file, original);
    WriteFile(output / path, outline.header);
    append(covered, outline.covered);
    append(uncovered, outline.uncovered);
    if (!outline.definitions.empty())
      inlines[path.parent_path()] += "#include \"" + file.include + "\"\n" + outline.definitions;

    const ScriptList list(classes, file, original);
    lists[path.parent_path()].Add(file.include, list);
    append(members, list.members);
  }
  const auto weave = [&](const SourceFile& file, const std::string& path) {
    Weaver weaver(classes, file);
    WriteFile(output / file.include, weaver.Weave(path));
    append(covered, weaver.covered);
    append(uncovered, weaver.uncovered);
  };
  for (const SourceFile& file : files) {
    if (isOfGame(file) && file.include.ends_with(".cpp")) weave(file, fs::relative(sources / file.include));
  }
  for (const auto& [folder, definitions] : inlines) {
    const std::string path = folder + "/InlineMethods.cpp";
    weave(SourceFile(path, definitions), output / path);
  }
  for (auto& [folder, files] : lists) files.Write(output / folder);
  RemoveStale(sources, output);
  WriteList(output / "classes.txt", ListClasses(HotfixCfg(game)));
  WriteList(output / "members.txt", members);
  WriteList(output / "methods.txt", covered);
  WriteList(output / "unpatched.txt", uncovered);
  std::cout << covered.size() << " methods can be patched, " << uncovered.size() << " can't\n";
}

}  // namespace

int main(int count, char** arguments)
{
  if (count < 5) {
    std::cerr << "usage: weave COMPILER HEADERS SOURCES OUTPUT FOLDER...\n";
    return 2;
  }
  try {
    Run(arguments[1], arguments[2], arguments[3], arguments[4], Layers({arguments + 5, arguments + count}));
  } catch (const std::exception& error) {
    std::cerr << "weave: " << error.what() << "\n";
    return 1;
  }
}
