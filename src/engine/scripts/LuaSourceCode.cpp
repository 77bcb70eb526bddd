/*
 * Converts dotted script names to paths of loose files and back.
 */
#include "engine/scripts/LuaSourceCode.h"

#include <algorithm>

#include "config/AppConst.h"
#include "core/basics/Util.h"
#include "platform/base/Text.h"

std::string LuaSourceCode::LuaCodeFolder()
{
  return Kel::Util::StreamingAssetsPath() + "/" + Kel::AppConst::LuaDir + "/";
}

std::string LuaSourceCode::ConvertLuaPathToFilePath(const std::string& key)
{
  return LuaCodeFolder() + Text::Replace(key, ".", "/") + LuaSourceCodeFileExt;
}

std::string LuaSourceCode::ConvertFilePathToLuaPath(const std::string& fullPath)
{
  std::string path = fullPath;
  // The folder must be removed before the slashes are replaced, or it would no longer match.
  // "Base/InitLua.lua" below the folder becomes "Base.InitLua", while a path elsewhere keeps its
  // leading folders.
  if (path.starts_with(LuaCodeFolder())) path.erase(0, LuaCodeFolder().size());
  if (path.ends_with(LuaSourceCodeFileExt)) path.erase(path.rfind('.'));
  std::replace_if(
      path.begin(), path.end(), [](char c) { return c == '/' || c == '\\'; }, '.');
  return path;
}
