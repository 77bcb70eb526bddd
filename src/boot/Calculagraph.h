#pragma once

#include "platform/base/Event.h"
#include "platform/base/Ref.h"
#include "platform/base/Routine.h"
#include "platform/base/Value.h"

namespace Kel {

// Barks when nobody has reset it for too long. It looks once a second.
class Calculagraph : public Tracked {
 public:
  explicit Calculagraph(Value userdata = {}) : _userdata(std::move(userdata)) {}

  Event<Value> TimeOver;  // told the user data; the timer has stopped by then

  int Timeout() const { return _timeout; }
  void SetTimeout(int seconds);  // less than one changes nothing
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
  int _run = 0;  // tells a watch that a later start has replaced
  Value _userdata;
};

}  // namespace Kel
