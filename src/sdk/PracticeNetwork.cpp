/*
 * Answers calls to the social network in place of its library. Do returns the two state questions
 * directly and gives the rest to the callback through Reply, as an error text and a result.
 * Whether somebody is logged in comes from PracticeKit, and people come from the practice server
 * through Query.
 */
#include "sdk/PracticeNetwork.h"

#include "platform/base/Json.h"
#include "sdk/PracticeKit.h"
#include "sdk/PracticeServer.h"

namespace {

Json WithPicture(const Json& person)
{
  // Nests the picture as picture.data.url.
  return Json::Object({{"id", person["id"]},
                       {"name", person["name"]},
                       {"picture", Json::Object({{"data", Json::Object({{"url", ""}})}})}});
}

// Answers an error text, "" for none, and a result.
void Reply(std::string_view method, const Outside::Answer& answer, const std::string& error,
           const std::string& result)
{
  const auto fault = PracticeKit::FaultOf(method);
  for (int i = 0; i < fault.answers; i++) {
    // The result is passed even beside "refused", so a receiver must check the error first.
    Outside::Later(fault.delay, [=] { answer(Args{fault.code == 0 ? error : "refused", result}); });
  }
}

void Query(const std::string& query, const Outside::Answer& answer)
{
  const Json question = Json::Object({{"person", PracticeKit::Person()}});
  PracticeServer::Ask("friends", question, [=](const Json& known) {
    if (known.isNone()) return Reply("api", answer, "no network", "");
    // One server answer holds both the player and the friends. A query that doesn't start with
    // "/me/friends" gets the player.
    if (!query.starts_with("/me/friends")) return Reply("api", answer, "", WithPicture(known).ToText());
    Json friends = Json::List();
    for (const Json& person : known["friends"].list()) friends.list().push_back(WithPicture(person));
    Reply("api", answer, "", Json::Object({{"data", friends}}).ToText());
  });
}

}  // namespace

Value PracticeNetwork::Do(std::string_view method, const Args& arguments, const Outside::Answer& answer)
{
  const bool isLoggedIn = PracticeKit::IsSignedInBy(PracticeKit::facebook);
  if (method == "isInitialized") return true;
  if (method == "isLoggedIn") return isLoggedIn;
  // The methods below can only answer through the callback.
  if (!answer) return {};
  if (method == "api" && isLoggedIn) {
    Query(arguments.at(0).As<std::string>(), answer);
  } else {
    // Also takes "api" when nobody is logged in.
    Reply(method, answer, isLoggedIn ? "" : "nobody is logged in", isLoggedIn ? "practice" : "");
  }
  return {};
}
