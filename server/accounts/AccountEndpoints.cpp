/*
 * Answers JSON questions that are posted under /accounts/. Open registers the route, and Answer
 * picks a function by the last part of the path and runs it on the world while holding a lock, so
 * that questions here take turns. Whatever exception of the standard kind or refusal occurs, the
 * caller still gets a JSON answer with a code.
 */
#include "server/accounts/AccountEndpoints.h"

#include <httplib.h>

#include "platform/base/Log.h"
#include "server/accounts/PlayerNames.h"
#include "server/accounts/Purchases.h"
#include "server/accounts/ServiceAccounts.h"
#include "server/net/Refused.h"

void AccountEndpoints::Open(httplib::Server& server)
{
  // The handler keeps this pointer, so the object must live as long as the server takes requests.
  server.Post("/accounts/([a-z]+)", [this](const auto& request, auto& response) {
    const auto question = Json::Parse(request.body);
    // A body that can't be parsed goes on as an empty Json, and the chosen function has to deal
    // with it.
    response.set_content(Answer(request.matches[1], question.value_or(Json())).ToText(), "application/json");
  });
}

// A question that fails changes nothing. Questions contain secrets, so they are never written to the log.
Json AccountEndpoints::Answer(const std::string& endpoint, const Json& question)
{
  static const std::map<std::string, Json (*)(World&, const Json&)> answers{
      {"login", ServiceAccounts::LogIn},
      {"link", ServiceAccounts::Link},
      {"friends", ServiceAccounts::FindFriends},
      {"pay", Purchases::Pay},
      {"orders", Purchases::Tell},
      {"last", PlayerNames::TellLast},
  };
  constexpr int failed = 1;
  Json answer;
  try {
    const std::lock_guard lock(oneByOne_);
    // An unknown name makes at() throw, which ends below as code 1.
    world_.Alone([&] { answer = answers.at(endpoint)(world_, question); });
  } catch (const Refused& refused) {
    // A refusal passes its own code on and isn't logged, unlike other failures.
    answer = Json::Object({{"code", refused.code}, {"msg", "refused"}});
  } catch (const std::exception& error) {
    Log::Write(Log::Level::Error, "accounts/" + endpoint + ": " + error.what());
    answer = Json::Object({{"code", failed}, {"msg", "failed"}});
  }
  return answer;
}
