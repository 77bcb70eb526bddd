/*
 * Checks that Lua scripts can use, patch and extend the running game. Each test starts a server
 * and a game in its own temporary folder and logs in, so that scripts meet a loaded town. The
 * first two run their code directly in the Lua environment of XLuaFramework, and it leaves its
 * results in global variables, which the C++ side then reads. The third packs scripts and a layout
 * into a release before the server starts, and the game has to fetch and apply them by itself.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "core/basics/FileManager.h"
#include "core/basics/Util.h"
#include "engine/scripts/LuaModule.h"
#include "engine/scripts/XLuaFramework.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "platform/widgets/Label.h"
#include "tests/LaterRelease.h"
#include "tests/OpenPackage.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Game.h"
#include "tests/play/players/Florist.h"
#include "tools/pack/Content.h"

namespace {

// A window that comes with a release. It has a layout, and a script instead of a C++ class.
constexpr const char* layout = R"(<object name="FairPanel">
  <Panel/>
  <UIBasePanel CloseListeners="Frame/Close"/>
  <XLuaUIController luaScriptName="Views.FairPanel"><luaFields>
    <item name="words" value="Words"/><item name="cheer" value="Cheer"/>
  </luaFields></XLuaUIController>
  <object name="Frame" is="pieces/Window"><object name="Title"><object name="Text"><Label text="Fair"/></object></object></object>
  <object name="Words" is="pieces/Text" at="0 60"><Label fontSize="40" width="640" height="240"/></object>
  <object name="Cheer" is="pieces/Button" at="0 -170"><object name="Text"><Label text="Cheer"/></object></object>
</object>)";
// The names words and cheer aren't defined here: they are the luaFields of the layout above and
// must match it. The counter is local to the script, outside the functions, so it survives from
// one click to the next. OnOpen shows the first argument given to Open, and Lua counts from 1.
constexpr const char* script = R"(
  local cheers = 0
  function OnInit()
    listen(cheer:Get('EventListener'), 'onClick', function()
      cheers = cheers + 1
      words:Get('Label').text = 'Bloomfield has cheered ' .. cheers .. ' times.'
    end)
  end
  function OnOpen() words:Get('Label').text = luaUIController.LastOnOpenArgs[1] end)";
// Both patches give results that the game wouldn't give by itself, so a test can recognise them.
// The final 0 picks one overload of Random, the one for whole numbers, and leaves the one for
// floats alone. A patch of new gets the finished object and changes it, instead of building one.
constexpr const char* patches = R"(
  patch('Kel.Util', 'Random', function(min, max) return max + 1 end, 0)
  patch('PanelParam', 'new', function(param) param.panelDepth = param.panelDepth + 1 end))";

// Puts a release with these scripts on the server. Other files stay as in the package.
void MakeRelease(const TestFolder& folder)
{
  namespace fs = std::filesystem;
  // The link leads to the running program, so the paths below don't depend on the folder in which
  // the test is started.
  const fs::path build = fs::read_symlink("/proc/self/exe").parent_path();
  const std::string content = folder / "content", release = folder / "releases/Android/" + LaterRelease();
  fs::create_directory(content);
  for (const char* part : {"layouts", "scripts"}) {
    // The release is built from a copy, so the files added below never reach the real content.
    fs::copy(build / "../../content" / part, fs::path(content) / part, fs::copy_options::recursive);
  }
  Files::Write(content + "/layouts/views/FairPanel.xml", layout);
  Files::Write(content + "/scripts/Views/FairPanel.lua", script);
  Files::Write(content + "/scripts/Hotfix/Luck.lua", patches);
  // Luck is the script written just above, without its ending. This replaces the copied layout, so
  // a script missing from the list isn't named for loading.
  Files::Write(content + "/layouts/Managers/XLuaHotfixManager.xml",
               "<object name=\"XLuaHotfixManager\"><XLuaHotfixManager "
               "hotFixScriptList=\"WholeSizes;Luck\"/></object>");

  const Sources sources{content, build / "content", ""};
  Problems problems;
  Package package;
  PackLayouts(sources, package, problems);
  PackScripts(sources, package, problems);
  // Each problem is reported, not just the first, and the packing goes on. The ASSERT after it
  // leaves only this function, not the test that called it.
  for (const auto& problem : problems.list()) ADD_FAILURE() << problem;
  ASSERT_TRUE(package.Write(release));
  std::string list = Files::Read(release + "/version.txt").value_or("");
  // The release holds only layouts and scripts, so its list is filled up with the entries of the
  // package. A line is a name, a "|" and more: if the release already lists "a|2", the package's
  // "a|1" is left out, otherwise it is added. The empty piece after a final line break searches
  // for a bare "|" and is dropped too, as soon as the list has an entry.
  for (const std::string& other :
       Text::Split(Files::Read(build / "package/version.txt").value_or(""), "\n")) {
    const std::string name = other.substr(0, other.find('|'));
    if (list.find(name + "|") == std::string::npos) list += other + "\n";
  }
  ASSERT_TRUE(Files::Write(release + "/version.txt", list));
}

// Each expression is true if scripts can use this part of the game.
constexpr const char* reached[] = {
    "game.DataManager.Instance().Available == true",
    "game.UserDataManager.Instance().user.level == 1",
    "game.ItemProxy.Instance():GetItemCount(11000001) >= 0",
    "game.FriendFollowReq.new(7, 8).APIParams[2] == 8",
    "game.TransactionVisitShopReq.new(-1).visitUserId == game.AppData.USER_ID",
    "game.HelpCommitOrderTrainReq.new(nil, 7, 8, 10, 9, 2, 6).touserId == 8",
    "game.HelpCommitOrderTrainReq.new(nil, 7, 8, 10, 9, 2, 6).CarbinId == 2",
    "game.RankJournerGetHistoryRequest.new().APIParams[1] == game.AppData.USER_ID",
    "game.Module_item_defConfigExt.NotNullNorEmpty_collectionRewards(nil) == false",
    "game.TreeSpeedUpReq.new(7, game.Grid.new(3, 4), 1, 5, 6).APIParams[2] == '3x4'",
    "game.TrainOrderEvent.TrainOrderTimer(16020002) == 'NormalTrainOrderTimer'",
    "game.COCGiftUI.Close() == nil",
    "game.ServerTime.Instance().ServerSecond > 0",
    "game['Kel.LuaHelper'].GetType('ServerTime').ServerSecond > 0",
    "game.ConfigManagerExt.GetTextByConfigId('flowerlittleshop_sale') == 'Fresh goods!'",
    "game.GlobalBubble.I:Wait(1) == nil and game.GlobalBubble.I:Continue() == nil",
    "game.StringX.ToGrid('12x7').Y == 7",
    "game.EntityParam.new().AnimParam.hasAnim",
    "game.Timer.new(5, function() end, true, true).times == 5",
    "game.PanelMode.Cover == 2 and game.PanelDepth.Cover_UI == 20",
    "game.MineEvent.StartMine == 'MineEvent::StartMine'",
    "game.OrderEvent.FlushOrder == 'OrderEvent::FlushOrder'",
    "game.WindowName.COCUI == 'COCUI'",
    "game.QbDataAnalyticsSDK.logInstall() == nil",
    "game.QbDataAnalyticsSDK.getInstance():logTutorialStep(1, 2, 3, 4, 5) == nil",
    "game.LoadStatistics.Instance():Enter() == nil",
    "game.TransactionDownColumnReq.new(3).columnNumber == 3",
    "panel.myPanelParam.panelName == 'CreditsPanel'",
    "game['KelEngine.KAsync'].Start().Thread == nil",  // scripts run in one thread
    "panel.InitPanel ~= nil and game.UIBasePanel.InitPanel ~= panel.InitPanel",
    "game['UI.Util.GameObjectX'].GetPath(panel:object()) == 'UI Root/CreditsPanel'",
    "game['Heartbeat.HeartBeat'].Instance():RegistFunByTime(1, 1, function() end) == nil",
    "game.Utility.GetProfileInfo({level = {info = '3'}}, 'level') == 3",
    "not pcall(game.ConditionTrigger.RegisterCondition, game.ConditionTrigger.new(), game.OrderEvent)",
    "listen(game.UIModule, 'OnOpenEvent', print) == unlisten(game.UIModule, 'OnOpenEvent', print)",
    "game.MissionInfo.MissionType.Achievement == 98",
    "game.MissionProxy.Instance():AddMissionData({missionId = 7, conditionsProgress = {['5'] = 3}}) == nil",
    "game.MissionProxy.Instance():GetMissionData(7).conditionsProgress['5'] == 3",
    "game.MissionProxy.Instance():RemoveMissionData(7) == nil",
    "game.RankListInfo.new():InitListUserInfo({{userId = 7}}) == nil",
    "game.FriendProxy.Instance():UpdateFriendData({friendsInfo = {fansInfoList = {['7'] = {}}}}) == nil",
    "game.FriendProxy.Instance():GetFriendState(7) == game.FriendSysUI.FriendState.Fans",
    "pcall(function() local row = ConfigManager.Vd_storyConfig.Datas[1] row.costs = row.costs end)",
    "game.Vd_storyConfigExt.NotNullNorEmpty_costs(ConfigManager.Vd_storyConfig.Datas[1]) ~= nil",
    "#game.ConfigManagerAdditional.ListToBytes('Verdania.Config.Vd_storyConfig', "
    "ConfigManager.Vd_storyConfig.Datas) > 99",
    "panel:object():Add('Label').text == ''",
    "panel:object():Add('PlantMenu'):OnTabItemClick(-1) == nil",
    "game['Vo.Order'].new({orderId = 7}).orderId == 7",
    "game.TrainOrderHandler:FlushTrainStationPanel() == nil",
    "not pcall(function() ConfigManager.Vd_storyConfig.Datas[1].costs = {{itemId = 1}, {itemid = 1}} end)",
    "#ConfigManager.Vd_storyConfig.Datas[1].costs == 1",  // so a wrong entry changes nothing
    "patch('KelEngine.UI.UIModule', 'Instance', function(self) return builtin(self) end) == nil",
    "game.UIModule.Instance():IsOpen('CreditsPanel')",
    "patch('KelEngine.UI.UIModule', 'Instance', nil) == nil",
    // A step that answers nothing can't spoil the others.
    "patch('EntityManager', 'handleFailRet', function(manager, code) builtin(manager, code) end) == nil",
    "game.EntityManager.Instance():Check(game.EntityBehaviourUtil.GenerateDiamondEntity(1, 72))",
    "patch('EntityManager', 'handleFailRet', nil) == nil",
    "pcall(function() game.BeginnerGuidance.Instance().repeatStepTimeout = 45 end)",
    "not game.MapCtrller.I:IsOcupiedByOther(game.Grid.new(1, 1), game.Grid.new(2, 2), nil, false)",
};

TEST(ScriptsStory, ReachesTheGame)
{
  const TestFolder folder;
  const Server server(folder / "towns", folder / "releases");
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin"));
  auto& scripts = XLuaFramework::instance->luaEnv;
  // The listener answers within Broadcast, so "Bell3" can be checked right after the script. The
  // reply to the request and the end of the guide come later and are awaited at the end of the
  // test. The patch of OnOpen keeps the window in the global panel, which many expressions need,
  // and calls builtin so that the window still opens as usual.
  scripts.Run(R"(
    game.Messenger.AddListener('Bell', function(name, arguments) heard = name .. arguments[1] end)
    game.Messenger.Broadcast('Bell', {3})
    game.Request.new(game.APINameConst.Sync, {game.AppData.USER_ID}):SetImmediate(true):Do(function(reply)
      level = reply.level
    end)
    game.BeginnerGuidance.Instance():loadInstructorRelated(game.Vd_game_guideConfig.new(), nil, function()
      isShown = true
    end)
    patch('CreditsPanel', 'OnOpen', function(self, arguments)
      panel = self
      builtin(self, arguments)
    end)
    game['KelEngine.UI.UIModule'].Instance():GetWindow('CreditsPanel'):Open())",
              "test");
  EXPECT_EQ(scripts.global().Get("heard").ToText(), "Bell3");
  ASSERT_TRUE(game.Until([&] { return !scripts.global().Get("panel").isNone(); }));
  // The order of the list counts, since the expressions share one game: a mission is added, read
  // and removed, and a patch is set, used and taken back by successive entries. Where an entry
  // compares a call with nil, the call returns nothing, and the point is that it goes through.
  for (const char* expression : reached) {
    scripts.Run("result = " + std::string(expression), "test");
    EXPECT_TRUE(scripts.global().Get("result").As<bool>()) << expression;
  }
  EXPECT_TRUE(game.Until([&] { return scripts.global().Get("level").As<int>() == 1; }));
  EXPECT_TRUE(game.Until([&] { return scripts.global().Get("isShown").As<bool>(); }));  // June, by a script
}

// All methods are patched by a script that only passes everything on, so the game must go on as without it.
TEST(ScriptsStory, PatchesAllMethodsWithThemselves)
{
  const TestFolder folder;
  const Server server(folder / "towns", folder / "releases");
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  auto& scripts = XLuaFramework::instance->luaEnv;
  const auto build = std::filesystem::read_symlink("/proc/self/exe").parent_path();
  // One method per line, with the number of its overload. The pattern in the script splits at the
  // last dot, so "Kel.Util.Random 0" gives the class "Kel.Util", the method "Random" and the
  // overload 0.
  scripts.global().Set("methods", *Files::Read(build / "woven/src/methods.txt"));
  // The results of pcall go through check as varargs, so several values or a nil in the middle
  // arrive unchanged. An error is thrown again with level 0, which adds no position to its text,
  // so the caller sees the same error as without the patch. Only the first one is kept in problem,
  // as later ones may just follow from it. For new there is nothing to pass on, so it is only
  // counted.
  scripts.Run(R"(
    calls = 0
    local function check(name, isWell, ...)
      if isWell then return ... end
      problem = problem or name .. ': ' .. tostring((...))
      error((...), 0)
    end
    for class, method, overload in methods:gmatch('(%S+)%.(%S+) (%d+)') do
      patch(class, method, function(...)
        calls = calls + 1
        if method ~= 'new' then return check(class .. '.' .. method, pcall(builtin, ...)) end
      end, tonumber(overload))
    end)",
              "test");
  Florist robin(game);
  robin.Play(20);
  // Shows that the patches were really in use. With an empty list of methods, the check for
  // problems alone would pass too.
  EXPECT_GT(scripts.global().Get("calls").As<int>(), 10000);
  EXPECT_EQ(scripts.global().Get("problem").ToText(), "");
}

TEST(ScriptsStory, MendsAndExtendsTheGameByARelease)
{
  const TestFolder folder;
  // The release must be complete before the server and the game start, as the game takes it up on
  // its way to the town.
  MakeRelease(folder);
  Application::Start({"--data", folder / "robin"});
  MakeOpenPackage(folder / "package");
  const Server server(folder / "towns", folder / "releases");
  Game game(server, folder / "robin", {"--content", folder / "package"});
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_TRUE(KelFramework::LuaModule::Instance()->IsInited);
  EXPECT_EQ(Kel::FileManager::KBConversionMB(12 << 20), "12MB");
  // 6 + 1 lies outside the range, so only the patch can give it, never chance. The floats in the
  // next line choose the other overload, which must still keep to its limit.
  EXPECT_EQ(Kel::Util::Random(1, 6), 7);
  EXPECT_LE(Kel::Util::Random(1.f, 6.f), 6);
  EXPECT_EQ(PanelParam("Shop").panelDepth, PanelDepth::Popup_UI + 1);

  auto& scripts = XLuaFramework::instance->luaEnv;
  scripts.Run(
      "windows = game['KelEngine.UI.UIModule'].Instance()"
      " windows:GetWindow('FairPanel'):Open({'The fair is open!'})",
      "test");
  const auto isOpen = [] { return KelEngine::UI::UIModule::Instance()->IsOpen("FairPanel"); };
  ASSERT_TRUE(game.Until(isOpen));
  const auto window = KelEngine::UI::UIModule::Instance()->GetUIBase("FairPanel")->object();
  const auto words = window->Find("Words")->Get<Label>();
  EXPECT_EQ(words->text(), "The fair is open!");
  // Tries again until the button can be hit, as a window that has just opened may not take a tap
  // yet.
  const auto tap = [&](const char* button) {
    return game.Until([&] { return Finger::Tap(window->path() + button); });
  };
  // Two taps must give exactly 2: a listener added twice would count further, and a counter that
  // starts anew would stay at 1.
  ASSERT_TRUE(tap("/Cheer") && tap("/Cheer"));
  EXPECT_TRUE(game.Until([&] { return words->text() == "Bloomfield has cheered 2 times."; }))
      << words->text();
  EXPECT_TRUE(Game::TakePicture("window of a script"));
  // The script has no code for closing. The button works because the layout names it in
  // CloseListeners.
  EXPECT_TRUE(tap("/Frame/Close"));
  EXPECT_TRUE(game.Until([&] { return !isOpen(); }));
}

}  // namespace
