#pragma once

#include <string>

// Where scripts lie as loose files, and how their names change there: "Base.InitLua" is Base/InitLua.lua.
struct LuaSourceCode {
  static constexpr const char* LuaSourceCodeFileExt = ".lua";
  static std::string LuaCodeFolder();  // ends in "/"

  static std::string ConvertLuaPathToFilePath(const std::string& key);
  static std::string ConvertFilePathToLuaPath(const std::string& fullPath);
};
