#include "tests/play/game/PlayTime.h"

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

// Waits until the server has worked on all requests. Otherwise a busy machine would take up the game's time.
// Only the answers that a play delays come in later frames.
void PlayTime::AwaitAnswers() const
{
  using namespace std::chrono;
  constexpr seconds longest(60);  // only a server that hangs needs so long
  const auto end = steady_clock::now() + longest;
  do {
    WebRequest::PollUntil(server_.isPrompt() ? end : steady_clock::now() + milliseconds(2), true);
  } while (WebRequest::CountRunning() > 0 && steady_clock::now() < end &&
           WebRequest::CountRunning() > server_.CountHeld());
}

void PlayTime::BeginFrame()
{
  server_.Pass(1.0 / 16);  // this number is exact as a binary fraction
  Application::isSeen = Clock::frame % 64 == 0;
  AwaitAnswers();
}
