// Purchases for real money, with all their possible results.

#include <httplib.h>

#include "accounts/DIDAZIziz.h"
#include "engine/messages/GlobalBubble.h"
#include "gallery/Finger.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Json.h"
#include "platform/scene/Scene.h"
#include "sdk/PracticeKit.h"
#include "sdk/PracticeServer.h"
#include "tests/play/game/Connect.h"
#include "tests/play/game/Play.h"

namespace {

using namespace Ids;

const std::string question = "UI Root/KitScreen/Questions/Pay/Frame/";
constexpr int handful = 60;  // gems in the smallest product

class PaymentStory : public Play {
 protected:
  PaymentStory()
  {
    DIDAZIziz::NotifyGameContent = [this](const std::string&, bool isPaid, int code, const std::string&) {
      if (isPaid) UserDataManager::Instance()->AddCurrency(gems, handful, false);
      codes.push_back(code);
    };
  }
  ~PaymentStory() override { DIDAZIziz::NotifyGameContent = store; }
  Player::Result Buy()
  {
    if (!DIDAZIziz::Instance()->Pay_Buy("gems_1")) return testing::AssertionFailure() << "nothing is sold";
    return game.Tap(question + "Yes");
  }
  bool Ends()
  {
    return game.Until([] { return !DIDAZIziz::Instance()->IsPaying(); });
  }

  // Whether the game says that the payment is taking a while.
  static bool IsLate() { return GlobalBubble::I->Dialog->object()->activeInScene(); }

  const decltype(DIDAZIziz::NotifyGameContent) store = DIDAZIziz::NotifyGameContent;
  std::vector<int> codes;  // the codes that the store gets
};

TEST_F(PaymentStory, AsksAndSells)
{
  ASSERT_TRUE(game.LogIn("Robin", Start()));
  const int before = Gems();
  ASSERT_TRUE(DIDAZIziz::Instance()->Pay_Buy("gems_1"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("payment"));
  ASSERT_TRUE(game.Tap(question + "Yes"));
  ASSERT_TRUE(Ends());
  EXPECT_EQ(codes, std::vector{0});
  EXPECT_EQ(Gems(), before + handful);
  EXPECT_TRUE(game.Tap("UI Root/GameMainUI/TopLeftAnchor/Face")) << "the cover is gone";
}

TEST_F(PaymentStory, TakesARefusalAndAChangeOfMind)
{
  ASSERT_TRUE(game.LogIn("Robin", Start()));
  const int before = Gems();
  ASSERT_TRUE(DIDAZIziz::Instance()->Pay_Buy("gems_1"));
  ASSERT_TRUE(game.Tap(question + "No"));
  ASSERT_TRUE(Ends());
  EXPECT_TRUE(codes.empty());
  PracticeKit::faults["pay"] = {.code = 7};
  ASSERT_TRUE(Buy());
  ASSERT_TRUE(Ends());
  EXPECT_EQ(codes, std::vector{7});
  for (const int unreported : {605, 834}) {
    PracticeKit::faults["pay"] = {.code = unreported};
    ASSERT_TRUE(Buy());
    EXPECT_TRUE(Ends()) << unreported;
  }
  EXPECT_EQ(codes, std::vector{7});
  EXPECT_EQ(Gems(), before);
  EXPECT_TRUE(game.Tap("UI Root/GameMainUI/TopLeftAnchor/Face")) << "the cover is gone";
}

TEST_F(PaymentStory, PaysOnceForAnAnswerThatComesTwice)
{
  ASSERT_TRUE(game.LogIn("Robin", Start()));
  const int before = Gems();
  PracticeKit::faults["pay"] = {.answers = 2};
  ASSERT_TRUE(Buy());
  ASSERT_TRUE(Ends());
  game.Rest(1);
  EXPECT_EQ(Gems(), before + handful);
}

// The kit of another maker may give its orders no ids.
TEST_F(PaymentStory, PaysEachOrderWithoutAnId)
{
  for (const char* order :
       {R"({"code":0,"game_product_id":"gems_1"})", R"({"code":0,"game_product_id":"gems_1"})",
        R"({"code":0,"game_product_id":"gems_1","qb_order_id":"known"})",
        R"({"code":0,"game_product_id":"gems_1","qb_order_id":"known"})"}) {
    DIDAZIziz::Instance()->PayHandler(order);
  }
  EXPECT_EQ(codes.size(), 3u);
}

TEST_F(PaymentStory, TakesAnAnswerWithoutACodeForAFailure)
{
  for (const char* order : {R"({"game_product_id":"gems_1","qb_order_id":"a"})",
                            R"({"code":"","game_product_id":"gems_1","qb_order_id":"b"})",
                            R"({"code":null,"game_product_id":"gems_1","qb_order_id":"c"})", "{}"}) {
    DIDAZIziz::Instance()->PayHandler(order);
    EXPECT_TRUE(codes.empty()) << order;
  }
}

// The player must log in again while the question is open.
TEST_F(PaymentStory, LeavesTheLoginFree)
{
  ASSERT_TRUE(game.LogIn("Robin", Start()));
  ASSERT_TRUE(DIDAZIziz::Instance()->Pay_Buy("gems_1"));
  game.Rest(1);
  ASSERT_TRUE(Scene::Find(question + "Yes")->activeInScene());
  ASSERT_TRUE(game.Leave());
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("payment login"));
  EXPECT_TRUE(Finger::Find(*Scene::Find("UI Root/LoginPanelNoSDK/Frame/Start")).point);
  EXPECT_FALSE(Scene::Find(question + "Yes")->activeInScene());
}

// The town is loaded before the answer to the payment comes. It already contains the gems, so the answer must
// not add them again.
TEST_F(PaymentStory, ForgetsAnAnswerThatTheTownHasOvertaken)
{
  ASSERT_TRUE(game.LogIn("Robin", Start()));
  const int before = Gems();
  PracticeKit::faults["pay"] = {.delay = 30};
  ASSERT_TRUE(Buy());
  game.Rest(2);
  EXPECT_EQ(Gems(), before);
  game.exceptions = {""};
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(Gems(), before + handful);
  game.Rest(40);
  EXPECT_EQ(Gems(), before + handful);
}

TEST_F(PaymentStory, FindsAnOrderThatWasNeverAnswered)
{
  ASSERT_TRUE(game.LogIn("Robin", Start()));
  const int before = Gems();
  PracticeKit::faults["pay"] = {.answers = 0};
  ASSERT_TRUE(Buy());
  game.Rest(1);
  EXPECT_FALSE(game.Tap("UI Root/GameMainUI/TopLeftAnchor/Face"));
  game.Pass(130);
  ASSERT_TRUE(game.Until(&IsLate));
  EXPECT_TRUE(game.Until([&] { return Gems() == before + handful; })) << "it comes with the next news";
  EXPECT_FALSE(IsLate());
  DIDAZIziz::Instance()->CheckOrder();
  game.Rest(1);
  EXPECT_EQ(Gems(), before + handful);
}

// The player thinks for minutes about whether to pay. Only after that can the payment be late.
TEST_F(PaymentStory, CallsNoQuestionLate)
{
  ASSERT_TRUE(game.LogIn("Robin", Start()));
  PracticeKit::faults["pay"] = {.answers = 0};
  for (const char* answer : {"No", "Yes"}) {
    ASSERT_TRUE(DIDAZIziz::Instance()->Pay_Buy("gems_1"));
    game.Pass(130);
    game.Rest(2);
    EXPECT_FALSE(IsLate());
    ASSERT_TRUE(game.Tap(question + answer));
    game.Pass(115);
    game.Rest(2);
    EXPECT_FALSE(IsLate());
  }
  game.Pass(5);
  EXPECT_TRUE(game.Until(&IsLate));
  game.Rest(40);  // the gems come with the next news
}

// The player has paid, and the connection breaks while the server tells the order.
TEST_F(PaymentStory, FindsAnOrderWhoseAnswerIsLost)
{
  ASSERT_TRUE(game.LogIn("Robin", Start()));
  const int before = Gems();
  PracticeKit::faults["pay"] = {.delay = 3};
  ASSERT_TRUE(Buy());
  game.Rest(1);
  // The game's question, but the answer doesn't reach it.
  const Json question = Json::Object({{"session", PracticeServer::session}});
  ASSERT_TRUE(Connect(server.address()).Post("/accounts/orders", question.ToText(), "application/json"));
  EXPECT_TRUE(game.Until([&] { return Gems() == before + handful; }));
}

// The connection is lost while a payment is being confirmed. The town that is loaded then has the gems.
TEST_F(PaymentStory, EndsWithTheNextLogin)
{
  ASSERT_TRUE(game.LogIn("Robin", Start()));
  const int before = Gems();
  PracticeKit::faults["pay"] = {.answers = 0};
  ASSERT_TRUE(Buy());
  game.Rest(1);
  game.exceptions = {""};
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(Gems(), before + handful);
  game.Pass(130);
  game.Rest(2);
  EXPECT_FALSE(IsLate()) << "nothing is on its way any more";
}

// After a failed payment the game looks for open orders now and then.
TEST_F(PaymentStory, WaitsWithOldOrdersWhileThePlayerDecides)
{
  ASSERT_TRUE(game.LogIn("Robin", Start()));
  PracticeKit::faults["pay"] = {.code = 7};
  ASSERT_TRUE(Buy());
  ASSERT_TRUE(Ends());
  ASSERT_TRUE(DIDAZIziz::Instance()->Pay_Buy("gems_1"));
  game.Rest(60);
  EXPECT_TRUE(DIDAZIziz::Instance()->IsPaying());
  EXPECT_TRUE(game.Tap(question + "No"));
}

// The player has paid, but the game ends before the answer comes.
TEST_F(PaymentStory, FindsTheGemsAfterARestart)
{
  ASSERT_TRUE(game.LogIn("Robin", Start()));
  const int before = Gems();
  PracticeKit::faults["pay"] = {.answers = 0};
  ASSERT_TRUE(Buy());
  game.Rest(1);
  game.Restart();
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(Gems(), before + handful);
  PracticeKit::faults["pay"] = {.code = 7};  // after this code the game asks for unfinished orders
  ASSERT_TRUE(Buy());
  ASSERT_TRUE(Ends());
  DIDAZIziz::Instance()->CheckOrder();
  game.Rest(1);
  EXPECT_EQ(Gems(), before + handful);
}

}  // namespace
