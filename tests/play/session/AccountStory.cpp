// Logins with an account, and what a player can do with the account.

#include "accounts/DIDAZIziz.h"
#include "config/ConfigManagerExt.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/windows/UIModule.h"
#include "items/town/FriendProxy.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"
#include "net/RequestPacker.h"
#include "platform/base/Json.h"
#include "platform/scene/Scene.h"
#include "sdk/PracticeKit.h"
#include "sdk/WayLaidTransmitter.h"
#include "session/DataManager.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Game.h"
#include "tests/play/game/Sight.h"
#include "tests/play/game/WithSetting.h"

namespace {

const std::string settings = "UI Root/SettingPanel/Frame/Player/Accounts/",
                  kit = "UI Root/KitScreen/Questions/";

class AccountStory : public testing::Test {
 protected:
  // Without the beginner guidance.
  AccountStory() { Game::SetLessons("", false); }

  static bool IsIn()
  {
    // The login flag alone isn't enough: the data must be there too, and the game must be allowed
    // to send packets.
    return DataManager::IsGameLoggedIn && DataManager::Instance()->Available() &&
           RequestPacker::CanSendPacket;
  }
  static std::string Said()
  {
    // The panel may not exist yet while a test polls, so a missing label gives an empty text.
    const auto text = Scene::Find("UI Root/LoginPanel/txtInfo");
    return text ? text->Get<Label>()->text() : "";
  }

  // The order of these members matters. The server needs the folder, and the game needs the server
  // and is to start with the account setting already on. They are destroyed in reverse, so the
  // game ends before its server.
  const TestFolder folder;
  Server server{folder / "towns"};
  const WithSetting accounts{"sdkLogin"};
  Game game{server, folder / "robin"};
};

TEST_F(AccountStory, LeadsIntoTheTownByItself)
{
  // Both calls of the kit answer twice. The second answer must not start another login.
  PracticeKit::faults = {{"initSdk", {.answers = 2}}, {"login", {.answers = 2}}};
  ASSERT_TRUE(game.Until([] { return !Said().empty(); }));
  EXPECT_TRUE(Game::TakePicture("account login"));
  ASSERT_TRUE(game.Until(IsIn));
  const int player = AppData::USER_ID;
  const std::string token = AppData::TOKEN;
  // Leaves time for the second answers to do harm before the token is compared.
  game.Rest(5);
  EXPECT_TRUE(IsIn());
  EXPECT_EQ(AppData::TOKEN, token) << "a second answer logs nobody in again";
  const std::string& lastStep = WayLaidTransmitter::Instance()->json;
  // The step is looked for with escaped quotes, because it lies as text inside another JSON text.
  // The token must not appear in that message.
  EXPECT_NE(lastStep.find(R"(\"item\":\"10\")"), std::string::npos) << lastStep;
  EXPECT_EQ(lastStep.find(token), std::string::npos);
  // The account must lead to the same town after a restart, so the user id is compared and not the
  // token.
  game.Restart();
  ASSERT_TRUE(game.Until(IsIn));
  EXPECT_EQ(AppData::USER_ID, player);
}

// The kit of another maker may leave out what is 0, also the code of a success.
TEST_F(AccountStory, LogsInWithoutACode)
{
  ASSERT_TRUE(game.Until(IsIn));
  // A copy, as the service object is replaced below and its answer is needed afterwards.
  const SDKLoginAck known = *DIDAZIziz::Instance()->sdkLoginRet;
  // The kit falls silent, so the only answers are those that the test hands to the service itself.
  PracticeKit::faults = {{"initSdk", {.answers = 0}}, {"login", {.answers = 0}}};
  *DIDAZIziz::Instance() = {};
  DataManager::Instance()->ReturnBackToLogin("", "", false);
  game.Rest(2);
  // Shows that the silence works. Otherwise the login at the end could have come from the kit.
  ASSERT_FALSE(IsIn());
  DIDAZIziz::Instance()->InitSdkHandler("{}");
  // Holds the three fields of the earlier good answer, but no code.
  const Json answer = Json::Object(
      {{"sdk_id", known.sdk_id}, {"token", known.token}, {"operation_type", known.operation_type}});
  DIDAZIziz::Instance()->LoginHandler(answer.ToText());
  EXPECT_TRUE(game.Until(IsIn));
}

TEST_F(AccountStory, BeginsAnewAtATap)
{
  // The cases are an error code, a cancelled login, and silence at each of the two calls. In the
  // silent ones no answer ever comes, and the hint must appear all the same.
  struct {
    const char* method;
    PracticeKit::Fault fault;
  } const faults[] = {{"initSdk", {.code = 3}},
                      {"initSdk", {.answers = 0}},
                      {"login", {.code = PracticeKit::Cancelled}},
                      {"login", {.answers = 0}}};
  for (const auto& [method, fault] : faults) {
    SCOPED_TRACE(std::string(method) + " " + std::to_string(fault.code));
    PracticeKit::faults = {{method, fault}};
    // Searches on each call, because the hint may not be there yet and an object found earlier
    // need not outlast a return to the login.
    const auto hint = [] { return Scene::Find("UI Root/LoginPanel/Again"); };
    ASSERT_TRUE(game.Until([&] { return hint() && hint()->activeInScene(); }));
    EXPECT_TRUE(Game::TakePicture("account again"));
    // Must come before the tap, or the new attempt would meet the same fault.
    PracticeKit::faults.clear();
    ASSERT_TRUE(game.Tap(Vec2(640, 360)));
    ASSERT_TRUE(game.Until(IsIn));
    *DIDAZIziz::Instance() = {};
    // The fault is set again before the return, so that the login that follows can't succeed
    // before the next round has chosen its own fault.
    PracticeKit::faults = {{method, fault}};
    DataManager::Instance()->ReturnBackToLogin("", "", false);
  }
}

TEST_F(AccountStory, WaitsForTheServer)
{
  ASSERT_TRUE(game.Until(IsIn));
  const int player = AppData::USER_ID;
  // The server goes first, so the login after the return finds nobody there.
  server.Kill();
  DataManager::Instance()->ReturnBackToLogin("", "", false);
  const auto hint = [] { return Scene::Find("UI Root/LoginPanel/Again"); };
  ASSERT_TRUE(game.Until([&] { return hint() && hint()->activeInScene(); }));
  server.Restart();
  server.Refuse(7, {.call = "game.login"});  // the account service answers, but the game's server refuses
  // Two obstacles follow each other: the dead server leads to the hint, and the refusal after this
  // tap leads to a dialog. Each must offer a way on.
  ASSERT_TRUE(game.Tap(Vec2(640, 360)));
  const auto& dialog = GlobalBubble::I->Dialog;
  ASSERT_TRUE(game.Until([&] { return dialog->object()->activeInScene(); }));
  EXPECT_TRUE(Game::TakePicture("account refused"));
  // The refusal is lifted before the dialog is confirmed, as confirming starts the next attempt.
  server.Behave();
  ASSERT_TRUE(game.Tap(dialog->ConfirmBtn));
  ASSERT_TRUE(game.Until(IsIn));
  EXPECT_EQ(AppData::USER_ID, player);
}

TEST_F(AccountStory, TellsOnceThatTheTownIsClosed)
{
  server.Refuse(20046, {.call = "game.init"});
  // GlobalBubble may not exist during the first frames, so the lambda returns an empty reference
  // that the condition can test.
  const auto dialog = [] { return GlobalBubble::I ? GlobalBubble::I->Dialog : Ref<DialogBox>(); };
  ASSERT_TRUE(game.Until([&] { return dialog() && dialog()->object()->activeInScene(); }));
  game.Rest(1);
  EXPECT_NE(dialog()->Message->text().find(ConfigManagerExt::GetTextByConfigId("network_closed")),
            std::string::npos);
  EXPECT_TRUE(Game::TakePicture("account closed"));
  // A further login would bring another token. If it is the same after ten seconds, the game has
  // waited for the player.
  const std::string token = AppData::TOKEN;
  game.Rest(10);
  EXPECT_EQ(AppData::TOKEN, token) << "the game logs in again and again";
  server.Behave();
  ASSERT_TRUE(game.Tap(dialog()->object()->path() + "/Box/Confirm"));
  EXPECT_TRUE(game.Until(IsIn));
}

TEST_F(AccountStory, ComesInAfterALostConnectionWithoutAnotherDialog)
{
  // Here the call gets lost instead of being refused, so the notice for reconnecting must appear
  // and not the dialog.
  server.Lose({.call = "game.init"});
  const auto notice = [] { return GlobalBubble::I ? GlobalBubble::I->Reconnect : Ref<Object>(); };
  ASSERT_TRUE(game.Until([&] { return notice() && notice()->activeInScene(); }));
  game.Rest(2);
  server.Behave();
  ASSERT_TRUE(game.Tap(notice()->path() + "/Frame/Button"));
  ASSERT_TRUE(game.Until(IsIn));
  // A dialog could come a little after the login, so the check waits for two seconds.
  game.Rest(2);
  EXPECT_FALSE(GlobalBubble::I->Dialog->object()->activeInScene());
}

// By the account of the social network the same town is found again, and friends with it.
TEST_F(AccountStory, LinksTheTownAndFindsFriends)
{
  const auto friends = [] { return FriendProxy::Instance()->GetFBFriendDatas(false).size(); };
  DIDAZIziz* const service = DIDAZIziz::Instance();
  ASSERT_TRUE(game.Until(IsIn));
  const int player = AppData::USER_ID;
  int told = 0;
  service->FB_UpdateFriendList([&] { told++; });
  // No frame runs between the call and this check, so the callback must be called at once.
  EXPECT_EQ(told, 1) << "without the network nobody waits";
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/TopLeftAnchor/Face"));
  ASSERT_TRUE(game.Tap(settings + "Bind"));
  game.Rest(0.5);
  EXPECT_TRUE(Game::TakePicture("account link"));
  ASSERT_TRUE(game.Tap(kit + "Link/Frame/Service/2"));
  ASSERT_TRUE(game.Until([&] { return service->IsAccountBinding(); }));

  service->Account_FacebookLogin();
  // Waits for the logout first. Without this, IsIn could still be true from the old session and
  // the next line would prove nothing.
  ASSERT_TRUE(game.Until([] { return !DataManager::IsGameLoggedIn; }));
  ASSERT_TRUE(game.Until(IsIn));
  EXPECT_EQ(AppData::USER_ID, player);
  ASSERT_TRUE(game.Until([&] { return service->isFbLogin(); }));
  // Two requests are made in the same frame, and both callers must be told: 1 + 2 = 3.
  service->FB_UpdateFriendList([&] { told++; });
  service->FB_UpdateFriendList([&] { told++; });
  ASSERT_TRUE(game.Until([&] { return told == 3; }));
  EXPECT_GT(friends(), 0u);
  EXPECT_EQ(FriendProxy::Instance()->FBSelfInfo->userId, player);

  // Even when the network is silent the callback must come, and the friends found before must
  // remain.
  PracticeKit::faults["api"] = {.answers = 0};
  service->FB_UpdateFriendList([&] { told++; });
  EXPECT_TRUE(game.Until([&] { return told == 4; })) << "the network never answers";
  EXPECT_GT(friends(), 0u);
}

TEST_F(AccountStory, ChangesToAnotherPlayersTown)
{
  ASSERT_TRUE(game.Until(IsIn));
  const int first = AppData::USER_ID;
  UserDataManager::Instance()->AddCurrency(10000001, 5, false);
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/TopLeftAnchor/Face"));
  ASSERT_TRUE(game.Sees("SettingPanel"));
  game.Rest(0.5);
  EXPECT_TRUE(Game::TakePicture("account settings"));
  ASSERT_TRUE(game.Tap(settings + "Switch"));
  const auto& dialog = GlobalBubble::I->Dialog;
  ASSERT_TRUE(game.Until([&] { return dialog->object()->activeInScene(); }));
  EXPECT_TRUE(Game::TakePicture("account warning"));
  ASSERT_TRUE(game.Tap(dialog->ConfirmBtn));
  game.Rest(0.5);
  EXPECT_TRUE(Game::TakePicture("account switch"));
  ASSERT_TRUE(game.Tap(kit + "Switch/Frame/Service/3"));
  // The old session may still count as logged in just after the tap, so the user id must have
  // changed as well.
  ASSERT_TRUE(game.Until([&] { return IsIn() && AppData::USER_ID != first; }));
  EXPECT_EQ(DIDAZIziz::AccountType(), SDKAccountType::Google);
  // The loaded town must belong to the new account, with nothing left of the first player's id.
  EXPECT_EQ(UserDataManager::Instance()->user->userId, AppData::USER_ID);
}

}  // namespace
