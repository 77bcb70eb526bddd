/*
 * Turns typed calls into calls of the outside service "social" by method name: state is read from
 * the returned value, while later replies arrive through a callback that splits them into error
 * and result.
 */
#include "sdk/SocialNetwork.h"

#include "platform/outside/Outside.h"

namespace {

Value Call(const char* method, const Args& arguments = {}, const Outside::Answer& answer = {})
{
  return Outside::Call("social", method, arguments, answer);
}

Outside::Answer Parts(const SocialNetwork::Answer& answer)
{
  return [answer](const Value& value) {
    Args parts = value.As<Args>();
    // A shorter reply gets empty parts, so that both can be read; further parts are dropped.
    parts.resize(2);
    answer(parts[0].As<std::string>(), parts[1].As<std::string>());
  };
}

}  // namespace

bool SocialNetwork::isInitialized()
{
  return Call("isInitialized").As<bool>();
}

bool SocialNetwork::isLoggedIn()
{
  return Call("isLoggedIn").As<bool>();
}

void SocialNetwork::LogOut()
{
  Call("logOut");
}

void SocialNetwork::Activate(const Delegate<void()>& done)
{
  // Holds its own copy of `done`, as the kit may finish starting after `Activate` has returned.
  const auto tell = [done] {
    Call("ActivateApp");
    done();
  };
  if (isInitialized()) return tell();
  Call("Init", {}, [tell](const Value&) { tell(); });
}

// No callback is passed, so a restart doesn't report "ActivateApp" again.
void SocialNetwork::Restart()
{
  if (isInitialized()) Call("Init");
}

void SocialNetwork::RefreshToken(const Answer& answer)
{
  Call("refreshToken", {}, Parts(answer));
}

void SocialNetwork::Query(const std::string& query, const Answer& answer)
{
  Call("api", {query, "GET"}, Parts(answer));
}

void SocialNetwork::Invite(const std::string& appLink, const std::string& picture)
{
  Call("appInvite", {appLink, picture});
}
