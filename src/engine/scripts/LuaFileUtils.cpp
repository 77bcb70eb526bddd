/*
 * Finds and reads script files, from the search paths on disk or, with beZip, from the archive
 * registered as "lua". FindFile tries the paths in order, so a path added in front wins, and
 * ReadFile hands the path it found back through its argument. One object is current at a time: the
 * constructor takes that place, and Instance makes a plain one when there is none. FindFileError
 * lists the places for a name that wasn't found.
 */
#include "engine/scripts/LuaFileUtils.h"

#include <algorithm>

#include "config/AppConst.h"
#include "platform/assets/Archive.h"
#include "platform/base/Format.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"

namespace {

constexpr std::string_view ending = ".lua";

std::string WithoutEnding(const std::string& name)
{
  return name.ends_with(ending) ? name.substr(0, name.size() - ending.size()) : name;
}

std::string WithEnding(const std::string& name)
{
  // Removing the ending first keeps "Mill.lua" from becoming "Mill.lua.lua".
  return WithoutEnding(name).append(ending);
}

}  // namespace

LuaFileUtils::LuaFileUtils()
{
  instance = this;
}

LuaFileUtils::~LuaFileUtils()
{
  // A newer object may have taken the place already. This also happens in Instance, where the new
  // object is built before the old one is destroyed.
  if (instance == this) instance = nullptr;
}

LuaFileUtils* LuaFileUtils::Instance()
{
  static std::unique_ptr<LuaFileUtils> plain;
  if (!instance) plain = std::make_unique<LuaFileUtils>();
  return instance;
}

void LuaFileUtils::Dispose()
{
  instance = nullptr;
  searchPaths.clear();
  for (const auto& [name, bundle] : zipMap) bundle->Unload(true);
  zipMap.clear();
}

std::optional<std::string> LuaFileUtils::ReadFile(std::string& fileName)
{
  if (beZip) return ReadZipFile(fileName);
  const auto file = FindFile(fileName);
  if (!file) return std::nullopt;
  fileName = *file;
  return Files::Read(*file);
}

// All scripts are in one archive, without folders, so the folder in a name is left out.
std::optional<std::string> LuaFileUtils::ReadZipFile(const std::string& fileName) const
{
  const auto bundle = zipMap.find("lua");
  if (bundle == zipMap.end()) return std::nullopt;
  const size_t slash = fileName.rfind('/');
  const bool hasFolder = slash != std::string::npos && slash > 0;
  // "Town/Mill" is read as "Mill.lua.bytes".
  return bundle->second->Read(WithEnding(hasFolder ? fileName.substr(slash + 1) : fileName) + ".bytes");
}

std::string LuaFileUtils::FindFileError(const std::string& fileName) const
{
  if (fileName.starts_with('/')) return fileName;
  const std::string name = WithoutEnding(fileName);
  std::string error;
  for (const auto& path : searchPaths) error += Format("\n\tno file '{0}'", {Text::Replace(path, "?", name)});
  if (!beZip) return error;
  const size_t slash = name.rfind('/');
  const std::string folder = slash == std::string::npos ? "" : name.substr(0, slash);
  // For "Town/Mill" the message names lua_Town.unity3d, and for "Mill" lua.unity3d.
  const std::string bundle = folder.empty() ? "lua" : "lua_" + Text::Replace(folder, "/", "_");
  return error + Format("\n\tno file '{0}' in {1}", {name, bundle + ".unity3d"});
}

bool LuaFileUtils::AddSearchPath(const std::string& path, bool front)
{
  if (std::find(searchPaths.begin(), searchPaths.end(), path) != searchPaths.end()) return false;
  searchPaths.insert(front ? searchPaths.begin() : searchPaths.end(), path);
  return true;
}

bool LuaFileUtils::RemoveSearchPath(const std::string& path)
{
  return std::erase(searchPaths, path) > 0;
}

std::string LuaFileUtils::GetPackagePath() const
{
  // The paths a and b give ";a;b;", and no paths give ";".
  std::string all = ";";
  for (const auto& path : searchPaths) all += path + ";";
  return all;
}

void LuaFileUtils::AddSearchBundle(const std::string& name, std::shared_ptr<Archive> bundle)
{
  zipMap[name] = std::move(bundle);
}

std::optional<std::string> LuaFileUtils::FindFile(const std::string& fileName) const
{
  if (fileName.empty()) return "";
  // A full path is returned without a look at the disk.
  if (fileName.starts_with('/')) return WithEnding(fileName);
  for (const auto& path : searchPaths) {
    // With the search path "Lua/?.lua", the name "Town/Mill" becomes "Lua/Town/Mill.lua".
    const std::string file = Text::Replace(path, "?", WithoutEnding(fileName));
    if (Files::Exists(file)) return file;
  }
  return std::nullopt;
}

std::string LuaFileUtils::GetOSDir()
{
  return Kel::AppConst::PlatformFile;
}
