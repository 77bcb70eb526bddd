/*
 * Plays the account and payment kit inside the game. Do picks a flow by the method name; the flow
 * may ask the player through KitScreen and the server through PracticeServer, and its answer goes
 * as JSON to the "quorbelsdk" object. Most answers pass through TellGame, which applies the
 * faults, and then Send. The service in use is kept in the preferences, where SignIn sets it and
 * logout resets it to 0.
 */
#include "sdk/PracticeKit.h"

#include "platform/base/Clock.h"
#include "platform/base/Json.h"
#include "platform/base/Secret.h"
#include "platform/device/Preferences.h"
#include "platform/scene/Scene.h"
#include "sdk/KitScreen.h"
#include "sdk/PracticeServer.h"

namespace {

constexpr int intoGame = 5;  // the kind of login that enters the game; a smaller one changes the account
// Setting for the service by which the player signs in; 0 for none.
constexpr const char* usedService = "practice.service";

using Make = std::function<Json()>;  // makes the content of an answer; none for no answer

Json Refusal(int code, const char* why)
{
  return Json::Object({{"code", code}, {"msg", why}});
}

void Send(const std::string& receiver, const Json& members)
{
  // These are defaults that the members replace, so an answer without a "code" counts as 0. A
  // cancelled login becomes msg "cancelled", code 2, timestamp 0.
  Json answer = Json::Object({{"msg", ""}, {"code", 0}, {"timestamp", 0}});
  for (const auto& [name, member] : members.members()) answer[name] = member;
  if (const auto game = Scene::Find("quorbelsdk")) game->Send(receiver, answer.ToText());
}

// Sends the answer to the game, changed by what `faults` says about this method.
void TellGame(std::string_view method, const char* receiver, const Json& members)
{
  // The fault is read now, so removing it during the delay doesn't change this answer.
  const auto fault = PracticeKit::FaultOf(method);
  const Json told = fault.code == 0 ? members : Refusal(fault.code, "refused");
  // With 2 answers the same message is sent twice, each after the same delay; with 0 nothing is
  // sent.
  for (int i = 0; i < fault.answers; i++) {
    Outside::Later(fault.delay, [=, name = std::string(receiver)] { Send(name, told); });
  }
}

// Signs in by this service. Later logins use the same service.
void SignIn(std::string_view method, int service, int operation)
{
  // The method is copied into a string because the view may no longer be valid when the server
  // answers.
  const auto tell = [=, method = std::string(method)](const Json& account) {
    if (account.isNone())
      return TellGame(method, "_loginCallBack", Refusal(PracticeKit::Failed, "no network"));
    Json told = account;
    // Tells the game what the login is for: "login" gives 5, while loginFacebook gives its service
    // number 2.
    told["operation_type"] = operation;
    // Stored only once an account has arrived, so a login without network keeps the earlier
    // service.
    Preferences::SetInt(usedService, service);
    TellGame(method, "_loginCallBack", told);
  };
  if (!PracticeServer::address.empty())
    return PracticeServer::Ask("login",
                               Json::Object({{"person", PracticeKit::Person()}, {"service", service}}), tell);
  Outside::Later(0, [=] {
    // The same secret serves as id and token, so without a server this device gets the same
    // account each time.
    tell(Json::Object({{"sdk_id", PracticeKit::Person()}, {"token", PracticeKit::Person()}}));
  });
}

void ChooseAccount()
{
  KitScreen::Ask("Switch", [](int service) {
    // The number of the button is both the service and the operation.
    if (service > 0) return SignIn("switchAccount", service, service);
    TellGame("switchAccount", "_loginCallBack", Refusal(PracticeKit::Cancelled, "cancelled"));
  });
}

void LinkAccount()
{
  constexpr const char* method = "bindAccount";
  constexpr const char* receiver = "_modifyUserInfoCallBack";
  KitScreen::Ask("Link", [](int service) {
    if (service == 0) return TellGame(method, receiver, Refusal(PracticeKit::Cancelled, "cancelled"));
    const Json link = Json::Object({{"person", PracticeKit::Person()},
                                    {"used", Preferences::GetInt(usedService)},
                                    {"service", service}});
    PracticeServer::Ask("link", link, [](const Json& answer) {
      TellGame(method, receiver, answer.isNone() ? Refusal(PracticeKit::Failed, "no network") : answer);
    });
  });
}

// Asks for the paid orders that didn't come with the town. The game ignores those that it was told before.
void TellOrders(const std::string& session, const std::function<void(const Json& orders)>& told)
{
  PracticeServer::Ask("orders", Json::Object({{"session", session}}), [=](const Json& orders) {
    // The session may change while the request runs. Orders of the earlier session are then
    // dropped, and `told` isn't called.
    if (PracticeServer::session == session) told(orders);
  });
}

// Buys in two steps when there is a server: "pay" places the order, then TellOrders fetches the
// paid orders, and these are what the game receives.
void Sell(const std::string& product)
{
  constexpr const char* method = "pay";
  constexpr const char* receiver = "_payCallBack";
  const auto fault = PracticeKit::FaultOf(method);
  // The session is copied before any request, so that TellOrders can notice a change in between.
  const std::string session = PracticeServer::session, order = "practice-" + Secret::New(8);
  // Leaves before any order is placed. The empty members don't matter, as TellGame puts the
  // refusal in their place.
  if (fault.code != 0) return TellGame(method, receiver, {});
  if (PracticeServer::address.empty()) {
    return TellGame(method, receiver, Json::Object({{"game_product_id", product}, {"qb_order_id", order}}));
  }
  const Json question = Json::Object({{"session", session}, {"product", product}, {"order", order}});
  PracticeServer::Ask("pay", question, [=](const Json& answer) {
    // Only code 0 goes on to the orders. A refusal from the server is passed on as it is.
    if (answer["code"] != 0) {
      return TellGame(method, receiver,
                      answer.isNone() ? Refusal(PracticeKit::Failed, "no network") : answer);
    }
    // The order is already placed here, but the game isn't told of it.
    if (fault.answers == 0) return;
    Outside::Later(fault.delay, [=] {
      TellOrders(session, [=](const Json& orders) {
        for (const Json& paid : orders["orders"].list()) {
          // Uses Send because delay and count are already applied here. With 2 answers, TellGame
          // would repeat each of the two and send four.
          for (int i = 0; i < fault.answers; i++) Send(receiver, paid);
        }
      });
    });
  });
}

void Pay(const std::string& product)
{
  KitScreen::Ask("Pay", [product](int choice) {
    if (choice > 0) return Sell(product);
    TellGame("pay", "_payCallBack", Refusal(PracticeKit::PaymentCancelled, "cancelled"));
  });
}

void FindOrders()
{
  TellOrders(PracticeServer::session, [](const Json& answer) {
    constexpr const char* receiver = "_payCallBack";
    // Without an answer the game hears nothing, not even that there is no open order.
    if (answer.isNone()) return;
    for (const Json& paid : answer["orders"].list()) Send(receiver, paid);
    // Closes the list even when orders were sent: two paid orders make three messages, the last
    // with code 834.
    Send(receiver, Refusal(PracticeKit::NoOpenOrder, "no open order"));
  });
}

}  // namespace

PracticeKit::Fault PracticeKit::FaultOf(std::string_view method)
{
  const auto fault = faults.find(std::string(method));
  return fault == faults.end() ? Fault() : fault->second;
}

std::string PracticeKit::Person()
{
  constexpr const char* key = "practice.person";
  // Made on the first call and then kept. If the preference is lost, this device counts as a new
  // person.
  if (!Preferences::Has(key)) Preferences::SetText(key, Secret::New());
  return Preferences::GetText(key);
}

Value PracticeKit::Do(std::string_view method, const Args& arguments, const Outside::Answer&)
{
  if (method == "initSdk") TellGame(method, "_initSdkCallBack", {});
  // Repeats the service of the last sign-in, or 0 after a logout.
  if (method == "login") SignIn(method, Preferences::GetInt(usedService), intoGame);
  if (method == "loginFacebook") SignIn(method, facebook, facebook);
  if (method == "switchAccount") ChooseAccount();
  if (method == "bindAccount") LinkAccount();
  // Argument 0 is the Android activity, so the product id is at 1.
  if (method == "pay") Pay(arguments.at(1).As<std::string>());
  if (method == "checkOrder") FindOrders();
  if (method == "logout") Preferences::SetInt(usedService, 0);
  // Only logout reports its result directly. A method that matches no line above does nothing and
  // returns false.
  return method == "logout";
}

bool PracticeKit::IsSignedInBy(int service)
{
  return Preferences::GetInt(usedService) == service;
}
