#include "platform/outside/Outside.h"

#include <map>
#include <vector>

#include "platform/base/Clock.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Scene.h"

namespace {

struct Waiting {
  double time;
  std::function<void()> action;
};

std::map<std::string, Outside::Service>& Services()
{
  static std::map<std::string, Outside::Service> services;
  return services;
}

std::vector<Waiting>& Actions()
{
  static std::vector<Waiting> actions;
  return actions;
}

void RunActions()
{
  // The queue is taken out first, as an action may call Later while the loop runs. What it adds
  // waits for the next run, even with 0 seconds.
  auto all = std::move(Actions());
  Actions().clear();
  for (Waiting& waiting : all) {
    if (waiting.time <= Clock::realTime) {
      Guard(nullptr, waiting.action);
    } else {
      Actions().push_back(std::move(waiting));
    }
  }
}

}  // namespace

Value Outside::Call(const std::string& service, std::string_view method, const Args& arguments,
                    const Answer& answer)
{
  const auto standIn = Services().find(service);
  return standIn == Services().end() ? Value() : standIn->second(method, arguments, answer);
}

void Outside::Provide(const std::string& service, Service standIn)
{
  Services()[service] = std::move(standIn);
}

void Outside::Later(float seconds, std::function<void()> action)
{
  // The initializer of a static runs once, so only the first call adds the step.
  [[maybe_unused]] static const bool isWatched = (Scene::AddStep(Scene::Phase::Begin, RunActions), true);
  Actions().push_back({Clock::realTime + seconds, std::move(action)});
}

void Outside::Clear()
{
  Actions().clear();
}
