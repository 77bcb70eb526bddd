#pragma once

#include "net/RequestQueue.h"

// Sends a batch again when its exchange failed. The number of such tries is shared by all batches; when it is
// used up, all that waits fails and the player is offered to connect anew.
class RepeatRequestQueue : public RequestQueue {
 public:
  void TimeOutHandler() override;
  bool IsRepeat() const;
  void RepeatSend();
  void ResetRepeatCount() { curRepeatCount = 0; }

 private:
  int curRepeatCount = 0;
};
