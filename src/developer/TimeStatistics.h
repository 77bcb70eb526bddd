#pragma once

#include <string>

#include "items/town/TextUtility.h"
#include "platform/base/Clock.h"
#include "platform/base/DateTime.h"
#include "platform/base/Value.h"

// A stopwatch. It adds up the time between `Enter` and `Exit`, and writes it to the log. Each kind has one
// instance. Only for scripts.
//   LoadStatistics::Instance()->Enter();
template <class T>
class TimeStatistics {
 public:
  double time = 0;  // in milliseconds
  int count = 0;

  static T* Instance()
  {
    static T m_instance;
    return &m_instance;
  }
  virtual ~TimeStatistics() = default;

  void Enter()
  {
    if (std::exchange(isEnter, true)) return;
    startTime = Clock::Now();
  }
  virtual void Exit()
  {
    if (!std::exchange(isEnter, false)) return;
    constexpr double ticksPerMillisecond = DateTime::ticksPerSecond / 1000.0;
    time += static_cast<double>(Clock::Now() - startTime) / ticksPerMillisecond;
    count++;
  }
  virtual void Output() { Write("", time, "    count:"); }
  virtual void Reset()
  {
    isEnter = false;
    time = count = 0;
  }

 protected:
  void Write(const std::string& label, double number, const std::string& unit) const
  {
    TextUtility::DebugColor(label + Value(number).ToText() + unit + std::to_string(count));
  }

 private:
  DateTime startTime;
  bool isEnter = false;
};

// The kinds of stopwatches, each with the text in the log before the seconds and the text after them.
#define STATISTICS(Name, label, unit)                               \
  class Name : public TimeStatistics<Name> {                        \
   public:                                                          \
    void Output() override { Write(label, time / 1000, "s" unit); } \
  };
STATISTICS(ThingCtrllerStatistics, "控制物体耗时：", "  ")
STATISTICS(LoadStatistics, "加载耗时：", "  ")
STATISTICS(putThingStatistics, "加载前判断消耗：", "  ")
STATISTICS(InstanceStatistics, "实例化耗时：", "   ")
STATISTICS(IsAvailableStatistics, "判断矩形区域耗时：", "   ")
#undef STATISTICS
