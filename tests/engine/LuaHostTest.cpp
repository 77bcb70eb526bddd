/*
 * Runs the script host as the game would: each test writes scripts and layouts into a temporary
 * folder, packs them and starts the host, which runs the boot script and then the patches. The
 * tests then look at the results from both sides, through patched C++ methods and through global
 * variables of the scripts. They also cover components and windows driven by scripts, and the
 * mistakes that packing reports. Files must be written before Begin, because it packs them.
 */
#include <gtest/gtest.h>

#include "config/data/orders.h"
#include "core/basics/FileManager.h"
#include "core/basics/Util.h"
#include "engine/loaders/AppEngine.h"
#include "engine/scripts/LuaComponent.h"
#include "engine/scripts/XLuaFramework.h"
#include "engine/scripts/XLuaHotfixManager.h"
#include "engine/windows/UIBasePanel.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/XLuaUIController.h"
#include "platform/assets/Assets.h"
#include "platform/base/Log.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/lua/LuaError.h"
#include "tests/TestFolder.h"
#include "tests/TestScreen.h"
#include "tests/TestTime.h"
#include "tests/config/GameData.h"
#include "tools/pack/Content.h"

namespace {

class NoticePanel : public UIBasePanel {
  REFLECTED
 public:
  int words = 0, opened = 0;
  void OnOpen(const Args&) override { opened++; }
  void Count(const Args& args) { words = static_cast<int>(args.size()); }
};
// Listing Count here lets a window call it by name, as DrivesWindows does.
REFLECT(NoticePanel, UIBasePanel, Count)

// The host with the test's own scripts and layouts, packed as in the build.
class LuaHostTest : public testing::Test {
 protected:
  LuaHostTest()
  {
    Application::packageFolder = folder / "package";
    Application::dataFolder = folder / "data";
    // Every test needs a boot script; a test that wants another one writes to the same path before
    // packing. The empty ConfigManager is the table that receives game data.
    Write("scripts/Base/InitLua.lua", "ConfigManager = {} shared = 1");
  }
  ~LuaHostTest() override
  {
    // The window module and the asset folders are shared by all tests, so they are reset here and
    // not left to the members.
    KelEngine::UI::UIModule::Instance()->Clear();
    Scene::Clear();
    Assets::UseFolders({});
  }

  void Write(const std::string& file, const std::string& text)
  {
    Files::Write(folder / ("content/" + file), text);
  }
  void Pack(const std::string& to)
  {
    const Sources sources{folder / "content", folder / "made", ""};
    ::Problems problems;
    Package package;
    PackLayouts(sources, package, problems);
    PackScripts(sources, package, problems);
    // A mistake in a test's script or layout fails the test with the packer's own message.
    for (const auto& problem : problems.list()) ADD_FAILURE() << problem;
    ASSERT_TRUE(package.Write(to));
  }
  // Starts the host with these patches.
  void Begin(const std::vector<std::string>& patches = {})
  {
    Pack(Application::packageFolder);
    // The list has to be set before the host is created, since the host applies it when it starts.
    XLuaHotfixManager::Instance()->hotFixScriptList = patches;
    host = Object::New("Main")->Add<XLuaFramework>();
    time.Pass(0.1);
  }
  // Works only after Begin, because there is no host before it.
  Value Global(const std::string& name) { return host->luaEnv.global().Get(name); }

  TestFolder folder;
  TestTime time;
  Ref<XLuaFramework> host;
};

TEST_F(LuaHostTest, PatchesMethodsOverloadsAndConstructors)
{
  // The number reaches the script as a floating-point value, which is why 2 is written as "2.0".
  Write("scripts/Hotfix/Sizes.lua",
        "patch('Kel.FileManager', 'KBConversionMB', function(size) return size .. ' bytes' end)");
  // The last argument picks one overload by its index. Here that is the one for whole numbers, so
  // Random(1, 6) gives 6 + 1 = 7, while the one for floats keeps to its range.
  Write("scripts/Hotfix/Dice.lua", "patch('Kel.Util', 'Random', function(min, max) return max + 1 end, 0)");
  // A patch of new gets the object after its constructor has filled it in. The name Shop has four
  // letters, so the depth grows by 4.
  Write("scripts/Hotfix/Depth.lua",
        "patch('PanelParam', 'new', function(param, name) param.panelDepth = param.panelDepth + #name end)");
  Begin({"Sizes", "Dice", "Depth"});
  EXPECT_EQ(Kel::FileManager::KBConversionMB(2), "2.0 bytes");
  EXPECT_EQ(Kel::Util::Random(1, 6), 7);
  EXPECT_LE(Kel::Util::Random(1.f, 6.f), 6);
  const PanelParam param("Shop");
  EXPECT_EQ(param.panelName, "Shop");
  EXPECT_EQ(param.panelDepth, PanelDepth::Popup_UI + 4);

  // Passing nil instead of a function takes a patch away and brings back the C++ code.
  host->luaEnv.Run(
      "patch('Kel.FileManager', 'KBConversionMB', nil) patch('Kel.Util', 'Random', nil) patch('PanelParam', "
      "'new', nil)",
      "test");
  EXPECT_EQ(Kel::FileManager::KBConversionMB(2), "2.00Byte");
  EXPECT_LE(Kel::Util::Random(1, 6), 6);
  EXPECT_EQ(PanelParam("Shop").panelDepth, PanelDepth::Popup_UI);
}

TEST_F(LuaHostTest, GoesOnAfterABrokenPatch)
{
  Write("scripts/Hotfix/Sizes.lua", "patch('Kel.FileManager', 'KBConversionMB', function() return '?' end)");
  Write("scripts/Hotfix/Broken.lua", "nothing()");
  // One script fails while it runs and the other can't be found. Neither may undo the patch before
  // it or stop the host's timer.
  for (const char* broken : {"Broken", "Missing"}) {
    Begin({"Sizes", broken});
    EXPECT_EQ(Kel::FileManager::KBConversionMB(2), "?");
    // The host's timer frees objects that scripts don't use any more.
    host->luaEnv.Run("dropped = setmetatable({{}}, {__mode = 'v'})", "test");
    // Only the weak table refers to the inner one, so it disappears as soon as garbage is
    // collected. An empty table afterwards shows that the timer still works.
    time.Pass(60);
    host->luaEnv.Run("isFreed = next(dropped) == nil", "test");
    EXPECT_TRUE(Global("isFreed").As<bool>()) << broken;
    // Patches end with their host, so the C++ result returns and the next round starts afresh.
    host->object()->DestroyNow();
    time.Pass(0.1);
    EXPECT_EQ(Kel::FileManager::KBConversionMB(2), "2.00Byte");
  }
}

TEST_F(LuaHostTest, PatchesEvenWhenTheBootScriptFails)
{
  // The variable is set before the error, and the patch can still read it.
  Write("scripts/Base/InitLua.lua", "shared = 1 nothing()");
  Write("scripts/Hotfix/Sizes.lua",
        "patch('Kel.FileManager', 'KBConversionMB', function() return shared .. '' end)");
  Begin({"Sizes"});
  EXPECT_EQ(Kel::FileManager::KBConversionMB(2), "1");
}

TEST_F(LuaHostTest, FindsScriptsByTheLastPartOfTheirName)
{
  Write("scripts/Hotfix/Count.lua", "count = (count or 0) + 1");
  Write("scripts/Again.lua",
        "local host = game.XLuaFramework.instance host:DoFile('Count', host.luaEnv:global())");
  // Both names lead to the same script, because only the part after the last dot counts.
  Begin({"Count", "Else.Count"});
  EXPECT_TRUE(Global("count").isNone());  // each patch has its own global variables
  host->DoFile("Any.Where.Count");
  host->luaEnv.Run("require 'Count'", "test");
  // The three runs that count are DoFile, require and this one. Again runs in an environment of
  // its own but hands the global table to Count, so the same variable goes up to 3.
  host->DoFile("Again", host->GetNewEnv());
  EXPECT_EQ(Global("count").As<int>(), 3);
  EXPECT_THROW(host->DoFile("Hotfix.Missing"), LuaError);
}

TEST_F(LuaHostTest, PrefersDownloadedScripts)
{
  Write("scripts/Base/InitLua.lua", "shared = 2");
  // The data folder gets the script with 2, and Begin later packs the one with 1 into the package
  // folder. The global variable tells which was run.
  Pack(Application::dataFolder);
  Write("scripts/Base/InitLua.lua", "shared = 1");
  Begin();
  EXPECT_EQ(Global("shared").As<int>(), 2);
}

TEST_F(LuaHostTest, HandsOverGameDataOnce)
{
  GameData().Add<Vd_coc_levelConfig>({{1, 0, 0}, {2, 50, 0}}).Use();
  Begin();
  host->LoadDataToLuaConfigMgr("Vd_coc_levelConfig");
  GameData().Add<Vd_coc_levelConfig>({{7, 0, 0}}).Use();
  // The second call changes nothing, since the table was already handed over. Two rows and level 2
  // in the second give 2 * 10 + 2 = 22; the newer data has only one row.
  host->LoadDataToLuaConfigMgr("Vd_coc_levelConfig");
  host->luaEnv.Run("rows = ConfigManager.Vd_coc_levelConfig.Datas sum = #rows * 10 + rows[2].level", "test");
  EXPECT_EQ(Global("sum").As<int>(), 22);
}

TEST_F(LuaHostTest, DrivesComponents)
{
  Write("scripts/Mill.lua", R"(
    function Awake() steps = gameObject.name .. sail.name end
    function Start() steps = steps .. ' start' end
    function Update() steps = steps .. '.' gameObject.tag = steps end
    function OnDestroy() sail.name = 'gone' end)");
  Begin();
  // Scripts don't start on a template, so the field can be filled in before a clone runs Awake.
  const auto sail = Object::New("Sail"), mill = Object::NewTemplate("Mill");
  mill->Add<LuaComponent>()->luaFields = {{"sail", sail}};
  const auto made = mill->Clone();
  time.Pass(0.2);
  // Awake joins the names to "MillSail", Start adds its word once, and each of the two frames adds
  // a dot.
  EXPECT_EQ(made->tag, "MillSail start..");
  made->DestroyNow();
  EXPECT_EQ(sail->name, "gone");
  mill->DestroyNow();
}

TEST_F(LuaHostTest, LogsWhatFailsInAScriptAndGoesOn)
{
  Write("scripts/Views/Pump.lua", R"(
    function Awake() error('rusty') end
    function OnOpen() return missing.water end)");
  Begin();
  const auto pump = Object::NewTemplate("Pump");
  pump->Add<XLuaUIController>()->luaScriptName = "Views.Pump";
  pump->Add<NoticePanel>();
  const auto window = pump->Clone()->Get<XLuaUIController>();
  EXPECT_TRUE(Log::lines().back().text.starts_with("Pump: Views/Pump:2: rusty\n"))
      << Log::lines().back().text;
  window->OnOpen({"tea"});
  EXPECT_TRUE(Log::lines().back().text.starts_with("Pump: Views/Pump:3: ")) << Log::lines().back().text;
  // The panel on the same object is still opened after the script's OnOpen has failed.
  EXPECT_EQ(window->object()->Get<NoticePanel>()->opened, 1);
  pump->DestroyNow();
}

TEST_F(LuaHostTest, DrivesWindows)
{
  const TestScreen screen;
  // The item links the script's variable text to the child object of that name. The script changes
  // the child's name, where the test can read it.
  Write("layouts/views/Notice.xml", R"(<object name="Notice">
    <XLuaUIController luaScriptName="Views.Notice"><luaFields><item name="text" value="Text"/></luaFields>
    </XLuaUIController><NoticePanel/><object name="Text"/></object>)");
  Write("scripts/Views/Notice.lua", R"(
    function OnInit() text.name = 'ready' end
    function OnOpen() text.name = luaUIController.LastOnOpenArgs[1] end
    function OnClose() text.name = 'closed' end
    function Say(words) text.name = words[1] .. words[2] end)");
  Files::Write(folder / "package/Resources/AppConfigs.txt",
               "[KelEngine.UI]\nUIModuleBridge = KelFramework.UGUISLuaBridge\n");
  Begin();
  Assets::UseFolders({folder / "package/BundleResources"});
  // The settings name the bridge that connects windows with scripts, so they are read before the
  // window module starts.
  KelEngine::AppEngine::PreloadConfigs(true);
  const auto windows = KelEngine::UI::UIModule::Instance();
  host->StartRoutine(windows->Init());

  windows->OpenWindow("Notice", {"Good morning"});
  time.Pass(1);
  ASSERT_TRUE(windows->IsOpen("Notice"));
  const auto text = windows->GetUIBase("Notice")->object()->child(0);
  EXPECT_EQ(text->name, "Good morning");
  // Arguments arrive as one list that counts from 1, so the script joins "Tea" and 4.
  windows->CallInterface("Notice", "Say", {"Tea", 4});
  EXPECT_EQ(text->name, "Tea4");
  // The script has no such function, but the panel does, and it counts two arguments.
  windows->CallInterface("Notice", "Count", {"Tea", 4});
  EXPECT_EQ(windows->GetUIBase("Notice")->object()->Get<NoticePanel>()->words, 2);
  // Neither the script nor the panel knows this name, and the call must pass without an error.
  windows->CallInterface("Notice", "Sing", {});
  windows->CloseWindow("Notice");
  EXPECT_EQ(text->name, "closed");
  EXPECT_FALSE(windows->IsOpen("Notice"));
}

TEST(PackScripts, NamesFileAndLineOfMistakes)
{
  const TestFolder folder;
  Files::Write(folder / "scripts/Hotfix/Shop.lua", "local price = 3\nlocal = 4\n");
  // This script has two mistakes: it shares its name with the one in the other folder, and its
  // block is never closed. Both are reported, the shared name first.
  Files::Write(folder / "scripts/Views/Shop.lua", "if open then");
  ::Problems problems;
  Package package;
  PackScripts({folder.path(), "", ""}, package, problems);
  const std::string first = folder / "scripts/Hotfix/Shop.lua", second = folder / "scripts/Views/Shop.lua";
  const std::vector<std::string> expected = {
      first + ":2: <name> expected near '='",
      second + ": scripts are found by this name alone, and " + first + " has it too",
      second + ":1: 'end' expected near <eof>"};
  // Comparing whole lists also checks the order and that nothing else is reported.
  EXPECT_EQ(problems.list(), expected);
}

}  // namespace
