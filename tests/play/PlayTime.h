#pragma once

#include "platform/base/Clock.h"
#include "tests/play/Server.h"

// The time of a play, which is that of its server too. A frame lasts a sixteenth of a second, however long it
// really takes: what a player sees doesn't depend on how busy the machine is, and nobody waits for
// animations. What the server is asked in one frame it has answered in the next.
// Drawing takes far longer than all the rest, and nobody looks: few frames are drawn.
class PlayTime : public TimeSource {
 public:
  explicit PlayTime(const Server& server) : server_(server) { Clock::Use(*this); }
  ~PlayTime() override;
  double Seconds() override { return server_.time(); }
  std::int64_t UtcTicks() override;
  void BeginFrame() override;

 private:
  const Server& server_;
};
