#pragma once

#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

class Archive;

// Finds scripts by name, in archives or in folders by patterns such as "scripts/?.lua". `Instance` returns
// the object that was made last.
class LuaFileUtils {
 public:
  LuaFileUtils();
  LuaFileUtils(const LuaFileUtils&) = delete;
  virtual ~LuaFileUtils();
  static LuaFileUtils* Instance();

  bool beZip = false;  // reads from archives instead of folders

  // Removes all patterns and closes all archives.
  virtual void Dispose();
  // The text of a script, or none. `fileName` is changed to the name that error messages show.
  virtual std::optional<std::string> ReadFile(std::string& fileName);
  virtual std::string FindFileError(const std::string& fileName) const;  // the places where it was searched

  bool AddSearchPath(const std::string& path, bool front = false);  // false when it is in the list already
  bool RemoveSearchPath(const std::string& path);
  std::string GetPackagePath() const;
  void AddSearchBundle(const std::string& name, std::shared_ptr<Archive> bundle);
  std::optional<std::string> FindFile(const std::string& fileName) const;
  static std::string GetOSDir();  // the folder with the scripts for this platform

 protected:
  std::optional<std::string> ReadZipFile(const std::string& fileName) const;

 private:
  static inline LuaFileUtils* instance = nullptr;

  std::vector<std::string> searchPaths;
  std::unordered_map<std::string, std::shared_ptr<Archive>> zipMap;
};
