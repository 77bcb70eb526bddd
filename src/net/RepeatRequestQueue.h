#pragma once

#include "net/RequestQueue.h"

// Sends a batch again when its exchange failed. All batches together have a limited number of such tries.
// When it is used up, all waiting requests fail, and the player can connect again.
class RepeatRequestQueue : public RequestQueue {
 public:
  void TimeOutHandler() override;
  bool IsRepeat() const;
  void RepeatSend();
  void ResetRepeatCount() { curRepeatCount = 0; }

 private:
  int curRepeatCount = 0;
};
