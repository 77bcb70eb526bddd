#pragma once

#include <string>

// The folder of scripts as loose files, and their names there: "Base.InitLua" is Base/InitLua.lua.
struct LuaSourceCode {
  static constexpr const char* LuaSourceCodeFileExt = ".lua";
  static std::string LuaCodeFolder();  // ends in "/"

  static std::string ConvertLuaPathToFilePath(const std::string& key);
  static std::string ConvertFilePathToLuaPath(const std::string& fullPath);
};
