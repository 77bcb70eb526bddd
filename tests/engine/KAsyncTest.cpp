/*
 * Runs KAsync chains against a clock that the tests move on with time.Pass, and compares the order
 * in which their steps leave words in a shared log. Steps that can run at once do so while the
 * chain is being built, and the others need frames, seconds, a condition or a thread. The later
 * tests cover chains that stop halfway: after an error, after all threads are stopped and after
 * the program has quit.
 */
#include "engine/tools/KAsync.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/tools/KAsyncManager.h"
#include "platform/base/Log.h"
#include "tests/TestTime.h"

using KelEngine::KAsync;

namespace {

class KAsyncTest : public testing::Test {
 protected:
  // The body runs before the members are destroyed, so the clock and the log still exist while the
  // scene is cleared.
  ~KAsyncTest() override { Scene::Clear(); }

  KAsync::Action Note(const std::string& what)
  {
    return [this, what] { log += what + " "; };
  }
  // Runs frames until the chain has finished. Threads need real time.
  void Until(const KAsync& chain)
  {
    // This loops forever if a step never ends, so tests whose chain stays unfinished wait for
    // something else.
    while (!chain.IsFinished()) {
      time.Pass(0.1);
      std::this_thread::yield();
    }
  }

  TestTime time;
  std::string log;
};

TEST_F(KAsyncTest, TakesOneStepAfterTheOther)
{
  KAsync::Action goOn;
  auto chain = KAsync::Start(Note("begin"));
  EXPECT_TRUE(chain.IsFinished());
  // A finished chain can be extended. Of the two frames, the first leaves the log as it was and
  // the second adds "frames"; only then does the second begin to count, so 0.8 more is too little.
  chain.WaitForFrames(2).Then(Note("frames")).WaitForSeconds(1).Then(Note("second"));
  chain.Then([&](const KAsync::Action& next) { goOn = next; }).WaitForEndOfFrame().Then(Note("end"));
  const Routine finish = chain.WaitFinish();
  time.Pass(0.1);
  EXPECT_EQ(log, "begin ");
  time.Pass(0.1);
  EXPECT_EQ(log, "begin frames ");
  time.Pass(0.8);
  EXPECT_EQ(log, "begin frames ");
  time.Pass(60);
  EXPECT_EQ(log, "begin frames second ");  // the second step hasn't reported its end
  EXPECT_FALSE(chain.IsFinished() || finish.done());
  // The step with a parameter ends only when its callback is called, however much time passes
  // before.
  goOn();
  time.Pass(0.2);
  EXPECT_EQ(log, "begin frames second end ");
  EXPECT_TRUE(chain.IsFinished() && finish.done());
  chain.Then(Note("more"));
  EXPECT_EQ(log, "begin frames second end more ");
}

TEST_F(KAsyncTest, WaitsForConditionsWithinATime)
{
  bool isSo = true;
  const Delegate<bool()> condition = [&] { return isSo; };
  KAsync::Start().When(condition, 5).Then(Note("at once"));
  EXPECT_EQ(log, "at once ");
  isSo = false;
  // Both chains wait for the same false condition. After 1.2 seconds the limit of 1 has passed,
  // and "late" is logged although the condition never held; the limit of 5 still leaves time for
  // the change.
  KAsync::Start().Until(condition, 5).Then(Note("changed"));
  KAsync::Start().When(condition, 1).Then(Note("late"));
  time.Pass(0.8);
  EXPECT_EQ(log, "at once ");
  time.Pass(0.4);
  EXPECT_EQ(log, "at once late ");
  isSo = true;
  time.Pass(0.1);
  EXPECT_EQ(log, "at once late changed ");
}

TEST_F(KAsyncTest, WaitsForThreads)
{
  const auto main = std::this_thread::get_id();
  std::thread::id worker, caller;
  int sum = 0;
  const auto chain = KAsync::Start()
                         .Thread([&] {
                           worker = std::this_thread::get_id();
                           KAsync::AddMainThreadCall([&] { caller = std::this_thread::get_id(); });
                         })
                         .Thread(
                             [&](const Value& param, const std::function<void()>& next) {
                               // This form gets 41 as its parameter and lasts until next is
                               // called, which makes the sum 42.
                               sum = param.As<int>() + 1;
                               next();
                             },
                             41)
                         .WaitForFrames(1)
                         .Then(Note("done"));
  Until(chain);
  EXPECT_NE(worker, main);
  EXPECT_EQ(caller, main);
  EXPECT_EQ(sum, 42);
  EXPECT_EQ(log, "done ");
}

TEST_F(KAsyncTest, EndsWithAnErrorInAThread)
{
  const auto chain = KAsync::Start().Thread([] { throw std::runtime_error("no wool"); }).Then(Note("never"));
  // The error keeps the chain from ever finishing, so the log line is the sign to wait for.
  while (Log::lines().empty() || !Log::lines().back().text.ends_with("no wool")) {
    time.Pass(0.1);
    std::this_thread::yield();
  }
  EXPECT_FALSE(chain.IsFinished());
  EXPECT_EQ(log, "");
}

TEST_F(KAsyncTest, GoesNoFurtherOnceThreadsAreStopped)
{
  std::atomic<bool> mayEnd = false, hasEnded = false;
  KAsync::Start()
      .Thread([&] {
        while (!mayEnd) std::this_thread::yield();
        hasEnded = true;
      })
      .Then(Note("never"));
  KelEngine::KAsyncManager::Instance()->StopAllThreads();
  // The thread uses local variables by reference, so the test must not return before hasEnded is
  // set.
  mayEnd = true;
  while (!hasEnded) std::this_thread::yield();
  time.Pass(1);
  EXPECT_EQ(log, "");
}

TEST_F(KAsyncTest, BeginsNothingWhenTheProgramEnds)
{
  KelEngine::KAsyncManager::Instance();
  Scene::Quit();
  KAsync::Start().Then(Note("plain")).WaitForFrames(1).Then(Note("waiting"));
  time.Pass(1);
  EXPECT_EQ(log, "plain ");
  // The flag is static and would hold up the chains of later tests.
  KelEngine::KBehaviour::IsApplicationQuited = false;
}

}  // namespace
