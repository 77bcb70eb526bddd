/*
 * Drives heartbeats, timers, countdowns and deferred calls with a test clock, so that hours pass
 * at once and the frame length can be chosen. Callbacks run while `time.Pass` goes from frame to
 * frame, and write into `beats` and `told` or into local counters, which are then compared.
 * Further tests cover the real system clock and the conversion between server seconds and dates.
 */
#include <gtest/gtest.h>

#include <ctime>
#include <limits>

#include "core/time/DateTimeExtend.h"
#include "core/time/Defer.h"
#include "core/time/HeartBeat.h"
#include "core/time/ServerTime.h"
#include "core/time/SmoothSecondsCD.h"
#include "core/time/TimerManager.h"
#include "core/time/TimerWrap.h"
#include "tests/TestTime.h"

using Heartbeat::HeartBeat;

namespace {

class TimersTest : public testing::Test {
 protected:
  // The callbacks refer to `beats` and `told`. Members are destroyed after this body, so the
  // timers go while both still exist.
  ~TimersTest() override
  {
    TimerWrap::Instance()->DestroyAllTimer();
    Scene::Clear();
  }

  // Adds its count to `beats`.
  Heartbeat::HeartBeatDelegate Beat()
  {
    return [this](int count, const Args&) { beats.push_back(count); };
  }
  // All countdowns made here share the name "tea". The mark tells apart the listeners of one
  // countdown.
  std::shared_ptr<TimerWrapData> Listen(int seconds, const std::string& mark = "")
  {
    return TimerWrap::Instance()->ListenToTimer(
        "tea", [=, this](int left, const std::string& text, const Args&) { told += mark + text + " "; },
        [=, this](const Args&) { told += mark + "end "; }, seconds, false);
  }

  TestTime time;
  std::vector<int> beats;
  std::string told;
};

TEST_F(TimersTest, CountToMomentsThatCannotBeTrue)
{
  constexpr int now = 1'700'000'000, lowest = std::numeric_limits<int>::min();
  ServerTime::Instance()->SetServerSecond(now);
  EXPECT_EQ(ServerTime::Until(now + 60), 60);
  EXPECT_EQ(ServerTime::Until(now - 60), -60);
  // The plain difference is -3,847,483,648, which no int can hold. The two checks want a result
  // between -1,297,483,648 and -900,000,000.
  EXPECT_LT(ServerTime::Until(lowest), -900'000'000);
  // Callers still calculate with the result, so it must not overflow.
  EXPECT_GT(ServerTime::Until(lowest) - now / 2, lowest);
  ServerTime::Instance()->SetServerSecond(std::numeric_limits<int>::max());
  EXPECT_GT(ServerTime::Now() + 86400, now);
}

TEST_F(TimersTest, BeatOnTheFirstFrameAfterEachInterval)
{
  HeartBeat::Instance()->RegistFunByTime(1, -1, Beat());
  // The frames end at 0.6, 1.2, 1.8 and 2.4 seconds. The beats fall on 1.2 and 2.4, the first
  // frames after one and two seconds.
  time.Pass(2.4, 0.6);
  EXPECT_EQ(beats, (std::vector<int>{1, 1}));
  // A long frame gives one call whose count is the number of intervals passed, not ninety calls.
  time.Pass(90, 90);  // as if the device had slept
  EXPECT_EQ(beats, (std::vector<int>{1, 1, 90}));
}

TEST_F(TimersTest, BeatAnewWhenRegisteredAgainAndUntilCancelled)
{
  const auto beat = Beat();
  HeartBeat::Instance()->RegistFunByTime(1, 1, beat);
  time.Pass(0.5);
  // The same delegate starts its interval anew: after another 0.8 seconds it has not beaten,
  // though 1.3 have passed in total.
  HeartBeat::Instance()->RegistFunByTime(1, 1, beat);
  time.Pass(0.8);
  EXPECT_TRUE(beats.empty());
  time.Pass(2.5);
  EXPECT_EQ(beats.size(), 3u);  // the number of calls doesn't end it
  // Counts frames instead of seconds: 0.4 seconds are four frames of 0.1, which make two beats.
  HeartBeat::Instance()->RegistFunByFrame(2, -1, beat);
  time.Pass(0.4);
  EXPECT_EQ(beats.size(), 5u);
  HeartBeat::Instance()->Cancel(beat);
  time.Pass(5);
  EXPECT_EQ(beats.size(), 5u);
  // An interval of zero beats in each frame, so three frames raise the count from 5 to 8.
  HeartBeat::Instance()->RegistFunByTime(0, -1, beat);
  time.Pass(0.3);
  EXPECT_EQ(beats.size(), 8u);
}

TEST_F(TimersTest, GoOnWhenOneCallbackFails)
{
  // The failing callbacks are registered before the sound ones, so an exception that ended the
  // round would silence those behind them.
  HeartBeat::Instance()->RegistFunByTime(1, -1, [](int, const Args&) { throw std::runtime_error("no"); });
  HeartBeat::Instance()->RegistFunByTime(1, -1, Beat());
  int runs = 0;
  const auto broken = Timer::Make(
      1, [](Timer*) { throw std::runtime_error("no"); }, true, false);
  const auto sound = Timer::Make(
      2, [&](Timer*) { runs++; }, true, false);
  time.Pass(4.5);
  EXPECT_EQ(beats.size(), 4u);
  EXPECT_EQ(runs, 2);
}

// The calendar may be set back, by hand or at the end of summer time. Timers must not wait until it is at the
// old time again.
TEST_F(TimersTest, DoNotFollowTheCalendar)
{
  // Shifts only the calendar. The seconds that the clock counts go on as in TestTime.
  struct Wandering : TestTime {
    std::int64_t UtcTicks() override { return TestTime::UtcTicks() - back; }
    std::int64_t back = 0;
  } wandering;
  HeartBeat::Instance()->RegistFunByTime(1, -1, Beat());
  int runs = 0;
  const auto timer = Timer::Make(
      1, [&](Timer*) { runs++; }, true, false);
  ServerTime::Instance()->SetServerSecond(5000);
  // First the calendar is an hour late, then an hour early. Only 3.5 + 2 = 5.5 seconds really
  // pass, hence five runs and a server time near 5005.
  wandering.back = 3600 * DateTime::ticksPerSecond;
  wandering.Pass(3.5);
  wandering.back = -3600 * DateTime::ticksPerSecond;
  wandering.Pass(2);
  EXPECT_GE(beats.size(), 4u);
  EXPECT_EQ(runs, 5);
  EXPECT_NEAR(ServerTime::Now(), 5005, 1);
}

TEST(SystemClock, NeverGoesBack)
{
  Clock::UseSystem();
  double last = Clock::source().Seconds();
  for (int i = 0; i < 1000; i++) {
    const double now = Clock::source().Seconds();
    ASSERT_GE(now, last);
    last = now;
  }
  // The time since the machine was started, including sleep, and not the calendar.
  timespec running;
  clock_gettime(CLOCK_BOOTTIME, &running);
  // `tv_nsec` is left out, which alone can make a difference of almost one second.
  EXPECT_NEAR(last, static_cast<double>(running.tv_sec), 2);
}

TEST_F(TimersTest, KeepTheirPhaseAndOrder)
{
  std::string order;
  std::vector<std::shared_ptr<Timer>> timers;
  // With `true` as last argument a timer runs once. The timer of 4 seconds is made last but must
  // fire between 2 and 5, so the due time decides and not the order of creation.
  for (const int seconds : {1, 2, 3, 5, 6, 4}) {
    timers.push_back(Timer::Make(
        static_cast<float>(seconds), [&order, seconds](Timer*) { order += std::to_string(seconds); }, true,
        true));
  }
  timers[2]->Stop();
  // A stopped timer does not come back by Start, so the 3 is missing below.
  timers[2]->Start();
  time.Pass(7);
  EXPECT_EQ(order, "12456");

  int runs = 0;
  const auto periodic = Timer::Make(
      1, [&](Timer*) { runs++; }, true, false);
  // Five calls are due after this single frame, but it makes only one. The four frames of the next
  // 0.4 seconds make the others.
  time.Pass(5.5, 5.5);
  EXPECT_EQ(runs, 1);
  time.Pass(0.4);
  EXPECT_EQ(runs, 5);  // one call in each frame until none is missing
  periodic->Stop();
  // A timer of zero seconds calls back inside Make, before any frame.
  Timer::Make(
      0, [&](Timer*) { runs = 100; }, true, false);
  EXPECT_EQ(runs, 100);
}

TEST_F(TimersTest, CountDownTogetherUnderOneName)
{
  Listen(3, "a");
  time.Pass(1.05);
  // Joins the running countdown, whose time counts. The 50 is ignored, and both listeners end
  // together after three seconds.
  Listen(50, "b");
  time.Pass(5);
  EXPECT_EQ(told, "a2s a1s b1s aend bend ");
  EXPECT_FALSE(TimerWrap::Instance()->HaveTimer("tea"));

  told.clear();
  // Even a countdown of zero seconds tells its end later and not within this call.
  Listen(0);
  EXPECT_EQ(told, "");
  time.Pass(1.2);
  EXPECT_EQ(told, "end ");
  Listen(5);
  // Destroying a countdown does not call its end callback.
  TimerWrap::Instance()->DestroyTimer("tea");
  time.Pass(9);
  EXPECT_EQ(told, "end ");
}

TEST_F(TimersTest, CountDownHoursInTimeAtEachFrameRate)
{
  // Frames of 1/7 or 1/60 second have no exact binary value. Their errors must not add up over an
  // hour so far that the end leaves the two seconds tested here.
  for (const double rate : {7.0, 16.0, 60.0}) {
    told.clear();
    Listen(3600);
    time.Pass(3599, 1 / rate);
    EXPECT_EQ(told.find("end"), std::string::npos) << rate;
    time.Pass(2, 1 / rate);
    EXPECT_TRUE(told.ends_with(" end ")) << rate;
  }
}

TEST_F(TimersTest, MayBeDestroyedByTheirFirstWord)
{
  int calls = 0;
  TimerWrap::Instance()->ListenToTimer(
      "tea",
      [&](int, const std::string&, const Args&) {
        calls++;
        // The timer is destroyed from within its own callback, so it has to survive that call and
        // stay silent afterwards.
        TimerWrap::Instance()->DestroyTimer("tea");
      },
      {}, 5);
  time.Pass(3);
  EXPECT_EQ(calls, 1);
}

// A script may replace `Destroy` by a function that fails.
TEST_F(TimersTest, EndWhenTheyAreFreed)
{
  auto timer = std::make_shared<TimerWrapData>();
  timer->TimerSecondLeft = 9;
  timer->UpdateFunction += [&](int, const std::string&, const Args&) { told += "still there"; };
  timer->StartTimer(false);
  // This was the only owner outside the timer system. A running countdown must not keep its data
  // alive or call into freed data.
  timer.reset();
  time.Pass(3);
  EXPECT_EQ(told, "");
}

TEST_F(TimersTest, DeferByFramesAndSeconds)
{
  std::string done;
  // Zero frames means at once, while zero seconds means the next frame.
  Defer::Frames(0, [&] { done += "now "; });
  Defer::Frames(2, [&] { done += "second "; });
  Defer::Seconds(0, [&] { done += "next "; });
  EXPECT_EQ(done, "now ");
  time.Pass(0.1);
  EXPECT_EQ(done, "now next ");
  time.Pass(0.1);
  EXPECT_EQ(done, "now next second ");
}

TEST_F(TimersTest, FillASmoothBar)
{
  SmoothSecondsCD bar;
  EXPECT_EQ(bar.leftCDPercent(), 0);
  bar.Init(100);
  bar.Start(40);
  EXPECT_NEAR(bar.leftCDPercent(), 0.4f, 1e-4f);
  time.Pass(50, 1);
  // The rest is not held at zero: 40 - 50 = -10.
  EXPECT_NEAR(bar.leftCD(), -10, 0.01f);
}

TEST(DateTimeExtend, ReadsTheClockOfTheServer)
{
  ServerTime::Instance()->SettimezoneOffset(28800);
  EXPECT_EQ(DateTimeExtend::ToDateTimeFrom1970(0, false), DateTime(1970, 1, 1, 8));
  EXPECT_EQ(DateTimeExtend::To1970Time(DateTime(1970, 1, 1, 8), false), 0);
  ServerTime::Instance()->SettimezoneOffset(0);
  // The moment is 01:46:40 on that day, so midnight is 6400 seconds earlier, at 999,993,600.
  const DateTime midnight = DateTimeExtend::Get0ClockTime(1'000'000'000, false);
  EXPECT_EQ(midnight, DateTime(2001, 9, 9));
  EXPECT_EQ(DateTimeExtend::To1970Time(midnight, false), 999'993'600);
  // With `true` only the way there and back is checked, not a fixed date.
  const auto there = DateTimeExtend::ToDateTimeFrom1970(1'700'000'000, true);
  EXPECT_EQ(DateTimeExtend::To1970Time(there, true), 1'700'000'000);
}

}  // namespace
