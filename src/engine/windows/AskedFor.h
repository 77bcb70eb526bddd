#pragma once

// Tells whether the player has asked for what the game does now. A window that he awaits takes his taps at
// once. One that comes by itself doesn't, as his next tap may be meant for something else.
//
// Right after a tap, the game does what he has asked for. What ends later, such as a request or the loading
// of a window, stores the moment from `Now`. While it ends, an object of this class makes `Now` return that
// moment again.
class AskedFor {
 public:
  static constexpr double never = -1;
  static double Now();                   // `Clock::realTime` of his tap; `never` if the game acts by itself
  static bool IsAwaited(double moment);  // he has asked for it then, and has touched nothing since

  explicit AskedFor(double moment);
  ~AskedFor();
  AskedFor(const AskedFor&) = delete;
  AskedFor& operator=(const AskedFor&) = delete;

 private:
  const AskedFor* const outer_;
  const double moment_;
};
