/*
 * Posts a question as JSON and waits for the answer without blocking: Await checks the request
 * and, if it isn't done, plans another check.
 */
#include "sdk/PracticeServer.h"

#include "platform/device/WebRequest.h"
#include "platform/outside/Outside.h"

namespace {

using Answered = std::function<void(const Json&)>;

void Await(const std::shared_ptr<WebRequest>& request, const Answered& answered)
{
  Outside::Later(0, [=] {
    if (!request->done()) return Await(request, answered);
    // A failed request and unreadable JSON both become none, so callers need one check.
    answered(request->error().empty() ? Json::Parse(request->text()).value_or(Json()) : Json());
  });
}

}  // namespace

void PracticeServer::Ask(const std::string& what, const Json& question, const Answered& answered)
{
  Await(WebRequest::Post(address + "/" + what, question.ToText(), {{"Content-Type", "application/json"}}),
        answered);
}
