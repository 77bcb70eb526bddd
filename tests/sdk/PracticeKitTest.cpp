/*
 * Calls login and pay by the kit's service name and checks the messages that come back to a
 * component of the object "quorbelsdk". The fixture takes the server's address away during the
 * test, and a test clock brings the delayed answers.
 */
#include "sdk/PracticeKit.h"

#include <gtest/gtest.h>

#include <utility>

#include "platform/base/Json.h"
#include "platform/base/Reflection.h"
#include "platform/outside/Outside.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"
#include "sdk/PracticeServer.h"
#include "tests/TestTime.h"

namespace {

class Receiver : public Component {
  REFLECTED
 public:
  std::vector<std::string> loggedIn, paid;
  void _loginCallBack(std::string text) { loggedIn.push_back(text); }
  void _payCallBack(std::string text) { paid.push_back(text); }
};
REFLECT(Receiver, Component, _loginCallBack, _payCallBack)

// Without a server, as the kit then answers by itself.
class PracticeKitTest : public testing::Test {
 protected:
  ~PracticeKitTest() override { PracticeServer::address = address_; }
  // The address is swapped out before the test body runs, and the destructor puts it back for
  // later tests.
  const std::string address_ = std::exchange(PracticeServer::address, "");
};

}  // namespace

TEST_F(PracticeKitTest, AnswersLoginAndPurchaseByMessages)
{
  TestTime time;
  const std::string kit = "com.quorbel.sdk.unity.QbSDKUnityBridge";
  const auto object = Object::New("quorbelsdk");
  const auto receiver = object->Add<Receiver>();
  // An inactive object must get the answers too.
  object->SetActive(false);
  Outside::Call(kit, "login", {Value()});
  Outside::Call(kit, "pay", {Value(), "gems_1", 1});
  // The answers must not arrive within the calls themselves, only once time has passed.
  EXPECT_TRUE(receiver->loggedIn.empty());
  time.Pass(0.5);
  ASSERT_EQ(receiver->loggedIn.size(), 1u);
  EXPECT_EQ((*Json::Parse(receiver->loggedIn[0]))["operation_type"], 5);
  ASSERT_EQ(receiver->paid.size(), 1u);
  EXPECT_EQ((*Json::Parse(receiver->paid[0]))["game_product_id"], "gems_1");
  Scene::Clear();
}
