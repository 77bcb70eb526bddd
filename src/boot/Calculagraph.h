#pragma once

#include "platform/base/Event.h"
#include "platform/base/Ref.h"
#include "platform/base/Routine.h"
#include "platform/base/Value.h"

namespace Kel {

// Reports when it wasn't reset for too long. It checks this once a second.
class Calculagraph : public Tracked {
 public:
  explicit Calculagraph(Value userdata = {}) : _userdata(std::move(userdata)) {}

  Event<Value> TimeOver;  // the argument is the user data; the timer has stopped before

  int Timeout() const { return _timeout; }
  void SetTimeout(int seconds);  // ignores values below 1
  bool HasStarted() const { return _hasStarted; }

  void Start();
  void Reset();
  void Stop() { _hasStarted = false; }
  bool checkTimeout() const;

 private:
  static Routine WaitCall(Ref<Calculagraph> self, int run);

  double _startTime = 0;
  int _timeout = 10;
  bool _hasStarted = false;
  int run_ = 0;  // number of the start; a new start ends the old routine
  Value _userdata;
};

}  // namespace Kel
