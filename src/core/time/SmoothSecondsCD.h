#pragma once

// A countdown that a widget reads in each frame, for a bar that moves smoothly. It is negative after its end.
class SmoothSecondsCD {
 public:
  void Init(int totalCDTime) { total_ = static_cast<float>(totalCDTime); }
  void Start(int leftCDTime);
  float leftCD() const;
  float leftCDPercent() const { return total_ <= 0 ? 0 : leftCD() / total_; }

 private:
  float total_ = 0;
  double end_ = 0;
};
