#pragma once

#include "platform/base/Clock.h"
#include "tests/play/game/Server.h"

// The clock of a play, for the game and its server. A frame always counts as 1/16 second, however long it
// really takes. So the result doesn't depend on the speed of the machine, and animations need no waiting.
// Requests of one frame are answered before the next, unless a play delays their answers.
// Only a few frames are drawn, as drawing takes most of the time.
class PlayTime : public TimeSource {
 public:
  explicit PlayTime(const Server& server) : server_(server) { Clock::Use(*this); }
  ~PlayTime() override;
  double Seconds() override { return Server::steadyTime(); }
  std::int64_t UtcTicks() override;
  void BeginFrame() override;

 private:
  void AwaitAnswers() const;

  const Server& server_;
};
