/*
 * Checks two jobs of the main screen: showing the gift pack with its remaining time, and fetching
 * the reward of an order when the player taps. The fixture builds the object tree first, then adds
 * the screen and lets it set itself up. Requests end up in `sent` of the base class, and a test
 * replies to them with `Answer`. Much of the state lives in singletons, so it outlives a test
 * unless it is taken out.
 */
#include "config/data/orders.h"
#include "config/data/player.h"
#include "config/data/texts.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/UIModule.h"
#include "hud/GameMainUI.h"
#include "items/town/UserDataManager.h"
#include "net/GameInitAck.h"
#include "net/RequestPacker.h"
#include "net/records/profile.h"
#include "orders/letters/OrderHandler.h"
#include "orders/letters/OrderProxy.h"
#include "tests/config/GameData.h"
#include "tests/net/RequestsTest.h"

namespace {

class MainScreenTest : public RequestsTest {
 protected:
  MainScreenTest()
  {
    DataManager::Instance()->_ = std::make_shared<GameInitAck>();
    corner = Object::New("BottomRightAnchor", window);
    hint = Object::New("Hint", Object::New("OrderButton", corner));
    screen = window->Add<GameMainUI>();
    screen->InitPanel();
  }
  ~MainScreenTest() override { DataManager::Instance()->_ = nullptr; }
  // Calls a method by its name, as other features do.
  void CallByName(const char* method, const Args& args)
  {
    // The arguments travel as one value that holds the whole list. The type information must know
    // the name, because the result is used at once.
    screen->typeInfo().FindMethod(method)->call(screen.get(), {Value(args)});
  }

  const Ref<Object> window = Object::New("GameMainUI");
  Ref<Object> corner, hint;
  Ref<GameMainUI> screen;
};

TEST_F(MainScreenTest, ShowsTheGiftPackAsLongAsItLasts)
{
  screen->ActivityBtn = EventListener::Get(*Object::New("pack", window));
  screen->ActivityLPTipTime = Object::New("time", window)->Add<Label>();
  CallByName("DisplayLevelGiftPackInfo", {true, "2h 5min"});
  EXPECT_EQ(screen->ActivityLPTipTime->text(), "2h 5min");
  // A lone `false` leaves the button where it is. It takes the second argument as well to hide it.
  CallByName("DisplayLevelGiftPackInfo", {false});
  EXPECT_TRUE(screen->ActivityBtn->object()->activeSelf());
  CallByName("DisplayLevelGiftPackInfo", {false, ""});
  EXPECT_FALSE(screen->ActivityBtn->object()->activeSelf());
}

// The truck keeps the reward until somebody taps it.
TEST_F(MainScreenTest, CollectsTheRewardOfAnOrderOnce)
{
  constexpr int board = 16020001, letter = 3;
  GameData()
      .Add<Vd_game_system_unlockConfig>({{17000013, 0}})
      .Add<Vd_errorcodeConfig>({{1, 501, 1, ""}})
      .Use();
  UserDataManager::Instance()->user = std::make_shared<Vo::ModuleProfile>();
  Vd_order_boardConfig boardRow;
  boardRow.orderBoardId = board;
  Vd_orderConfig orderRow;
  orderRow.orderType = letter;
  OrderProxy* const orders = OrderProxy::Instance();
  orders->IsInitGameWaitClickReward = false;
  orders->IsTrackRewardArrive = orders->IsGamingGetOrderReward = true;
  const auto letters = std::make_shared<OrderBoardInfo>(&boardRow, nullptr);
  orders->GamingOrderReward =
      std::make_shared<NormalOrderInfo>(&orderRow, letters, EntityList(), EntityList(), 0);
  screen->StartRoutine(KelEngine::UI::UIModule::Instance()->Init());  // each tap opens the board
  // The first tap sends the request. The second must add none while the answer is outstanding, so
  // each call raises the total by one.
  const auto tap = [&] {
    screen->OnOrderBtnClickHandler(nullptr);
    screen->OnOrderBtnClickHandler(nullptr);
    return sent.size();
  };
  EXPECT_EQ(tap(), 1u);
  // After an error the reward is still there to fetch, so the next two taps send one more request.
  Answer(R"([{"code":501}])", 501);
  EXPECT_EQ(tap(), 2u);
  // Raised while the request is open, so the check below shows that the answer puts the hint out.
  Messenger::Broadcast("ButtonRedHint", {true});
  Answer(R"([{"orderId":1,"reward":{}}])");
  EXPECT_FALSE(hint->activeSelf());
  EXPECT_FALSE(orders->IsTrackRewardArrive);
  EXPECT_TRUE(OrderHandler::canTrackRewardRequest);
  EXPECT_EQ(sent, (std::vector<std::string>{"order.getReward", "order.getReward"}));
  // The order was built from the addresses of two rows on this stack, so the singleton must let go
  // of it before they vanish.
  orders->GamingOrderReward = nullptr;
  KelEngine::UI::UIModule::Instance()->Clear();
  OpenPanelManager::Instance()->Clear();
}

}  // namespace
