// In each feature the first method fails that the game calls. The player must be able to go on with the
// others.

#include "engine/messages/GlobalBubble.h"
#include "engine/windows/UIBasePanel.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "gallery/Samples.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ThingCtrller.h"
#include "net/RequestPacker.h"
#include "platform/base/Reflection.h"
#include "platform/lua/PatchSlot.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Scene.h"
#include "session/DataManager.h"
#include "tests/play/game/Broken.h"
#include "tests/play/game/GalleryTown.h"
#include "tests/play/game/Play.h"
#include "tests/server/Caller.h"

namespace {

using KelEngine::UI::UIModule;

class BrokenFeaturesStory : public Play {
 protected:
  // The player is in a guild, as its houses and windows do more then.
  void SetUp() override
  {
    Start town = GalleryTown();
    town.items = {{Ids::coins, 100000}, {Ids::gems, 1000}};
    ASSERT_TRUE(game.LogIn("Robin", town));
    game.exceptions = {""};  // a feature that fails may leave its data behind
    ASSERT_TRUE(game.Leave());
    Caller(server, "Robin").CreateGuild("Rose club");
    ASSERT_TRUE(game.LogIn("Robin"));
    game.exceptions = {""};
  }
  // The first of these methods that the class has itself; "" without any.
  static std::string FirstOf(const TypeInfo& type, std::initializer_list<const char*> methods)
  {
    for (const char* method : methods) {
      if (PatchSlot::Find(type.name, method, 0)) return method;
    }
    return "";
  }
  Player::Result Arrives(GameMode town)
  {
    const bool isThere = game.Until([&] {
      return DataManager::Instance()->_ && DataManager::Instance()->Mode() == town &&
             RequestPacker::CanSendPacket && UIModule::Instance()->IsOpen("GameMainUI");
    });
    return isThere ? testing::AssertionSuccess() : testing::AssertionFailure() << "the town doesn't open";
  }
  // Makes all things of the town anew.
  void ComeHome()
  {
    DataManager::Instance()->ExitVisit();
    ASSERT_TRUE(Arrives(GameMode::Self));
  }
  void TapOne(const TypeInfo& type)
  {
    const auto thing = MapCtrller::I->GetThingOnMap([&](const ThingOnMap& each) {
      const auto found = each.Trans ? each.Trans->Get<ThingCtrller>() : Ref<ThingCtrller>();
      return found && found->typeInfo().Is(type);
    });
    if (thing) Guard(nullptr, [&] { thing->Trans->Get<ThingCtrller>()->ForceClick(true); });
    game.Rest(0.5);
  }
  Player::Result GoesOn()
  {
    UIModule::Instance()->CloseAllWindows(false);
    const auto& dialog = GlobalBubble::I->Dialog;
    if (dialog->object()->activeInScene()) Finger::Tap(dialog->ConfirmBtn->path());
    const auto result = game.Tap("UI Root/GameMainUI/BottomLeftAnchor/Build");
    UIModule::Instance()->CloseAllWindows(false);
    return result;
  }
};

TEST_F(BrokenFeaturesStory, Things)
{
  int broken = 0;
  for (const TypeInfo* type : TypeInfo::All()) {
    if (!type->Is(ThingCtrller::StaticType())) continue;
    // The scene calls the first ones, then the map calls `SetItem`.
    for (const std::string& method :
         {FirstOf(*type, {"Awake", "OnEnable", "_OnRegisterState", "Start"}), FirstOf(*type, {"SetItem"})}) {
      if (method.empty()) continue;
      SCOPED_TRACE(type->name + "." + method);
      const Broken fails(type->name, method);
      ComeHome();
      TapOne(*type);
      game.Rest(1);
      ASSERT_TRUE(GoesOn());
      broken++;
    }
  }
  EXPECT_GT(broken, 20);
}

TEST_F(BrokenFeaturesStory, Panels)
{
  int broken = 0;
  for (const Sample& sample : Samples::Find("")) {
    SCOPED_TRACE(sample.name());
    sample.Show();
    game.Rest(0.2);
    const auto window = Scene::Find("UI Root/" + sample.window);
    const auto panel = window ? window->Get<UIBasePanel>() : Ref<UIBasePanel>();
    if (!panel) continue;
    const TypeInfo& type = panel->typeInfo();
    const std::string method = FirstOf(type, {"Awake", "OnEnable", "InitPanel", "OnOpen", "Start"});
    if (method.empty()) continue;
    UIModule::Instance()->CloseAllWindows(false);
    UIModule::Instance()->DestroyWindow(sample.window);  // so that it is made anew
    const Broken fails(type.name, method);
    sample.Show();
    game.Rest(1);
    ASSERT_TRUE(GoesOn());
    broken++;
  }
  EXPECT_GT(broken, 50);
}

// No event reaches its feature any more.
TEST_F(BrokenFeaturesStory, Handlers)
{
  const Broken fails("BaseCSEventHandler", "handler");
  DataManager::Instance()->EnterVisit(1002, 0);
  ASSERT_TRUE(Arrives(GameMode::Other));
  ComeHome();
  for (const Sample& sample : Samples::Find("")) {
    sample.Show();
    game.Rest(0.5);
  }
  TapOne(ThingCtrller::StaticType());
  EXPECT_TRUE(GoesOn());
}

}  // namespace
