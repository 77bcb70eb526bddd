// Tests which calls and arguments the kits on phones get.

#include "platform/scene/Scene.h"
#include "sdk/QbDataAnalyticsSDK.h"
#include "sdk/QbSDK.h"
#include "sdk/QbSdkAndroidImpl.h"
#include "sdk/QbSdkDataAnaticdSdkAndroidImpl.h"
#include "sdk/ZEVediziZizare.h"
#include "tests/sdk/Kit.h"

namespace {

using Calls = std::vector<std::string>;

// The static methods of QbSDK are called, and the kit's record is compared in the order of the
// calls. Messages to the object "quorbelsdk" then play the part of the kit's answers.
TEST(SdkBridges, CallTheAccountKit)
{
  Kit kit(QbSdkAndroidImpl::className);
  kit.answer = true;
  QbSDK::setServer(QbServerType::QbOverseasServer);
  QbSDK::initSDK("cp", "key", 7);
  QbSDK::setLogState(true);
  QbSDK::pay("gems_1", QbPayType::GooglePay);
  QbSDK::registerPush(QbPushMode::QbPushModeProduction);
  EXPECT_TRUE(QbSDK::logout());
  // "-" is the activity.
  EXPECT_EQ(kit.calls, (Calls{"setServer: -, 4", "initSdk: -, cp, key, 7", "setLogState: true",
                              "pay: -, gems_1, 1", "registerPush: -, 2", "logout: -"}));

  std::string paid;
  const auto object = Scene::Find("quorbelsdk");
  ASSERT_TRUE(object);
  // No callback is set yet, so this message must pass without harm.
  object->Send("_payCallBack", "nobody listens");
  QbSDK::SetPayCallBack([&](const std::string& text) { paid = text; });
  object->Send("_payCallBack", "{}");
  EXPECT_EQ(paid, "{}");
  // The instance behind the static methods is the component that sits on this object.
  EXPECT_EQ(QbSDK::getInstance(), object->Get<AbsQbSdk>().get());
  Scene::Clear();
}

// The letters show the type of a number: 1'700'000'000 must arrive as "1700000000L" and 0.99 as
// "0.99D", so passing another number type fails the test.
TEST(SdkBridges, CallTheAnalyticsKit)
{
  Kit kit(QbSdkDataAnaticdSdkAndroidImpl::className);
  QbDataAnalyticsSDK::setUserInfo("100001", 1'700'000'000);
  QbDataAnalyticsSDK::logRecharge(1, 2, 3, 4, "order", "gems_1", 0.99, 1);
  // The counts are numbers here, but the kit gets them as strings within one JSON text. An empty
  // map must become "{}".
  QbDataAnalyticsSDK::logUserItemInfo(1, 2, 3, 4, {{"apple", 3}, {"pear", 5}});
  QbDataAnalyticsSDK::logResourceInput(1, 2, 3, 4, {}, "mail");
  QbDataAnalyticsSDK::logInstall();
  EXPECT_EQ(kit.calls,
            (Calls{"setUserInfo: 100001, 1700000000L", "logRecharge: 1, 2, 3, 4, order, gems_1, 0.99D, 1",
                   R"(logUserItemInfo: 1, 2, 3, 4, {"apple":"3","pear":"5"})",
                   "logResourceInput: 1, 2, 3, 4, {}, mail", "logInstall"}));
  Scene::Clear();
}

TEST(SdkBridges, TellOfTurningPoints)
{
  Kit attribution("attribution"), social("social");
  social.answer = true;
  ZEVediziZizare::LogRegister();
  ZEVediziZizare::LogGameLoggedIn();
  // Only level 10 may be reported. The levels on both sides of it show that it is an exact match
  // and not a lower or upper limit.
  for (const int level : {9, 10, 11}) ZEVediziZizare::LogLevelUp(level);
  ZEVediziZizare::LogPurchase("USD", "0.5", "gems_1");
  // An amount that is not a number still goes to the attribution service as text. The social
  // service takes a float, so only the first purchase appears there, as "0.5F".
  ZEVediziZizare::LogPurchase("USD", "a lot", "gems_1");
  EXPECT_EQ(attribution.calls,
            (Calls{"trackEvent: af_complete_registration, []", "trackEvent: af_login, []",
                   "trackEvent: af_level__achieved, [af_level 10]",
                   "trackEvent: af_purchase, [af_revenue 0.5 af_content_id gems_1 af_currency USD]",
                   "trackEvent: af_purchase, [af_revenue a lot af_content_id gems_1 af_currency USD]"}));
  // How often the code asks this doesn't matter here, so the questions are left out of the
  // comparison.
  std::erase(social.calls, "isInitialized");
  EXPECT_EQ(social.calls,
            (Calls{"logAppEvent: fb_mobile_complete_registration, [fb_registration_method Quorbel SDK]",
                   "logAppEvent: Login", "logAppEvent: LevelUp, [level 10]",
                   "logPurchase: 0.5F, USD, [fb_content_id gems_1]"}));

  attribution.Take();
  social.Take();
  // Now the social service says that it isn't initialized, and attribution is switched off. The
  // one question may be asked, but no event may follow.
  social.answer = false;
  ZEVediziZizare::enableAttribution = false;
  ZEVediziZizare::Init();
  ZEVediziZizare::LogTutorialComplete();
  // The switch is static, so it must be set back for other tests.
  ZEVediziZizare::enableAttribution = true;
  EXPECT_TRUE(attribution.calls.empty());
  EXPECT_EQ(social.calls, Calls{"isInitialized"});
}

}  // namespace
