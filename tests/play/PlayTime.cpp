#include "tests/play/PlayTime.h"

#include "platform/device/Application.h"
#include "platform/device/WebRequest.h"

PlayTime::~PlayTime()
{
  Application::isSeen = true;
  Clock::UseSystem();
}

std::int64_t PlayTime::UtcTicks()
{
  constexpr std::int64_t ticksTo1970 = 621'355'968'000'000'000;
  return ticksTo1970 + static_cast<std::int64_t>(server_.time() * 1e7);
}

void PlayTime::BeginFrame()
{
  using namespace std::chrono_literals;
  server_.Pass(1.0 / 16);  // this number is exact as a binary fraction
  Application::isSeen = Clock::frame % 64 == 0;
  // A delayed answer comes at its time, so don't wait long for it.
  const auto patience = server_.isPrompt() ? 10s : 3ms;
  WebRequest::PollUntil(std::chrono::steady_clock::now() + patience, true);
}
