/*
 * Checks how script names become files, archives and messages, how script values are turned into
 * C++ types, and when a component complains about a missing script. The tests need no running
 * host; the file tests use a temporary folder, and the last one moves the clock to let a component
 * report.
 */
#include <gtest/gtest.h>

#include "engine/scripts/LuaBehaviour.h"
#include "engine/scripts/LuaLoader.h"
#include "engine/scripts/LuaModule.h"
#include "engine/scripts/LuaSourceCode.h"
#include "platform/base/Log.h"
#include "platform/device/Files.h"
#include "tests/TestFolder.h"
#include "tests/TestTime.h"

namespace {

TEST(LuaFileUtils, FindsLooseScriptsByPatterns)
{
  const TestFolder folder;
  const std::string first = folder / "first/?.lua", second = folder / "second/?.lua";
  Files::Write(folder / "first/Mill.lua", "1");
  Files::Write(folder / "second/Mill.lua", "2");
  Files::Write(folder / "second/Well.lua", "3");
  LuaFileUtils files;
  EXPECT_TRUE(files.AddSearchPath(second));
  // The second argument puts a pattern in front, so first is searched before second. Adding a
  // known pattern again returns false and leaves the order as it is.
  EXPECT_TRUE(files.AddSearchPath(first, true));
  EXPECT_FALSE(files.AddSearchPath(second, true));
  EXPECT_EQ(files.GetPackagePath(), ";" + first + ";" + second + ";");

  // Mill exists in both folders and comes from the first, with or without its ending. A full path
  // is found without the patterns.
  const std::pair<std::string, std::optional<std::string>> cases[] = {
      {"Mill", "1"}, {"Mill.lua", "1"}, {"Well", "3"}, {"Barn", {}}, {folder / "second/Mill", "2"}};
  for (const auto& [name, text] : cases) {
    std::string found = name;
    // ReadFile replaces the name by the path of the file it found, and the next check reads that
    // path directly.
    EXPECT_EQ(files.ReadFile(found), text) << name;
    EXPECT_EQ(Files::Read(found), text) << name;
  }
  EXPECT_EQ(files.FindFileError("Town/Barn.lua"), "\n\tno file '" + folder / "first/Town/Barn.lua" +
                                                      "'\n\tno file '" + folder / "second/Town/Barn.lua" +
                                                      "'");
  EXPECT_TRUE(files.RemoveSearchPath(first));
  EXPECT_FALSE(files.RemoveSearchPath(first));
  EXPECT_EQ(files.FindFile("Mill"), folder / "second/Mill.lua");
}

TEST(LuaFileUtils, TellsWhichArchiveLacksAScript)
{
  const LuaLoader loader;
  // Creating the loader makes it the shared instance.
  EXPECT_EQ(LuaFileUtils::Instance(), &loader);
  EXPECT_EQ(loader.FindFileError("Barn.lua"), "\n\tno file 'Barn' in lua.unity3d");
  // The folders of the name are joined by underscores to give the archive; a script without a
  // folder belongs to lua.unity3d.
  EXPECT_EQ(loader.FindFileError("Town/Old/Barn"), "\n\tno file 'Town/Old/Barn' in lua_Town_Old.unity3d");
}

TEST(LuaSourceCode, NamesFilesByTheirScripts)
{
  const std::string file = LuaSourceCode::ConvertLuaPathToFilePath("Base.InitLua");
  EXPECT_TRUE(file.ends_with("/LuaSourceCode/Base/InitLua.lua")) << file;
  EXPECT_EQ(LuaSourceCode::ConvertFilePathToLuaPath(file), "Base.InitLua");
}

TEST(LuaModule, ConvertsWhatItCan)
{
  using KelFramework::LuaModule;
  // A value that can't be converted leaves the variable alone, which shows as -1 or "-". So 2.5 is
  // cut to 2, but the text "1.5" is no whole number, and 1e10 is too large for an int.
  const struct {
    Value value;
    int whole;
    float number;
    std::string text;
  } cases[] = {{5, 5, 5, "5"},
               {2.5, 2, 2.5f, "2.5"},
               {" 7", 7, 7, " 7"},
               {"1.5", -1, 1.5f, "1.5"},
               {true, 1, 1, "True"},
               {"tea", -1, -1, "tea"},
               {1e10, -1, 1e10f, "1e+10"},
               {Value(), -1, -1, "-"},
               {std::vector<int>{1}, -1, -1, "-"}};
  for (const auto& [value, whole, number, text] : cases) {
    int asWhole = -1;
    float asNumber = -1;
    std::string asText = "-";
    LuaModule::GetLuaTabValue(asWhole, value);
    LuaModule::GetLuaTabValue(asNumber, value);
    LuaModule::GetLuaTabValue(asText, value);
    EXPECT_EQ(asWhole, whole) << value.ToText();
    EXPECT_EQ(asNumber, number) << value.ToText();
    EXPECT_EQ(asText, text);
  }
}

TEST(LuaBehaviour, ComplainsWhenItWasNotCreated)
{
  TestTime time;
  const auto isToldOf = [&](const char* object) {
    time.Pass(0.1);
    return Log::lines().back().text.starts_with(std::string(object) + ": LuaBehaivour error!");
  };
  const auto mill = Object::New("mill"), barn = Object::New("barn");
  EXPECT_EQ(LuaBehaivourExtensions::AddLuaComponent(mill, "Town/Mill")->LuaPath, "Town/Mill");
  // Makes sure there is a last line to look at, and one that isn't about mill. A complaint would
  // come after it.
  Log::Write(Log::Level::Warning, "start");
  EXPECT_FALSE(isToldOf("mill"));
  // Added directly, the component gets no script path, and it complains once time passes.
  barn->Add<KelFramework::LuaBehaviour>();
  EXPECT_TRUE(isToldOf("barn"));
  Scene::Clear();
}

}  // namespace
