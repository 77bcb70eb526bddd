#pragma once

// A countdown that a widget reads in each frame, for a bar that moves smoothly. It is negative after its end.
class SmoothSecondsCD {
 public:
  void Init(int totalCDTime) { m_TotalCDTime = static_cast<float>(totalCDTime); }
  void Start(int leftCDTime);
  float leftCD() const;
  float leftCDPercent() const { return m_TotalCDTime <= 0 ? 0 : leftCD() / m_TotalCDTime; }

 private:
  float m_TotalCDTime = 0;
  double m_EndTime = 0;
};
