#pragma once

// A countdown that a widget reads each frame, for a smooth bar. Below zero once its end has passed.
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
