/*
 * Checks when delegates are equal, what they do once their target is gone, and how an Event copes
 * with changes to its handlers. Counter supplies a tracked target whose calls can be counted.
 */
#include "platform/base/Delegate.h"

#include <gtest/gtest.h>

#include <optional>

#include "platform/base/Event.h"

namespace {

struct Counter : Tracked {
  int count = 0;
  void Add(int n) { count += n; }
  virtual int Kind() { return 1; }
  // Lets a test end the tracked life while the memory is still valid.
  void End() { EndLife(); }
};
struct SpecialCounter : Counter {
  int Kind() override { return 2; }
};

TEST(Delegate, EqualsByTargetAndMethod)
{
  SpecialCounter a, b;
  using Add = Delegate<void(int)>;
  EXPECT_EQ(Add(&a, &Counter::Add), Add(&a, &SpecialCounter::Add));
  EXPECT_FALSE(Add(&a, &Counter::Add) == Add(&b, &Counter::Add));
  using Kind = Delegate<int()>;
  // The same object seen through its base type must still compare equal, and the call goes to the
  // override, hence 2.
  EXPECT_EQ(Kind(&a, &Counter::Kind), Kind(static_cast<Counter*>(&a), &Counter::Kind));
  EXPECT_EQ(Kind(&a, &Counter::Kind)(), 2);
  const Add function = [](int) {};
  // A function without a target equals its copies, but not another function that does the same.
  const Add copy = function;
  EXPECT_EQ(function, copy);
  EXPECT_FALSE(function == Add([](int) {}));
}

TEST(Delegate, DoesNothingOnceItsTargetIsGone)
{
  Counter counter;
  const Delegate<int()> kind(&counter, &Counter::Kind);
  // A lambda can have a target too: once that is gone it isn't called, and the result is 0 instead
  // of 7.
  const Delegate<int()> owned(&counter, [] { return 7; });
  counter.End();
  EXPECT_FALSE(kind);
  EXPECT_EQ(kind(), 0);
  EXPECT_EQ(owned(), 0);
}

// A new window may get the memory of the one before it.
TEST(Event, TellsANewObjectFromADestroyedOneAtTheSamePlace)
{
  Event<int> event;
  std::optional<Counter> counter(std::in_place);
  event += {&*counter, &Counter::Add};
  // Destroys the Counter and makes a new one in the same storage, so a comparison by address alone
  // would take it for the old one.
  counter.emplace();
  EXPECT_FALSE(event.Has({&*counter, &Counter::Add}));
}

TEST(Event, BearsChangesWhileItFires)
{
  Event<int> event;
  std::string order;
  Delegate<void(int)> second = [&](int) { order += "2"; };
  event += [&](int) {
    order += "1";
    event -= second;
    event += [&](int) { order += "3"; };
  };
  event += second;
  event(0);
  EXPECT_EQ(order, "12");  // the callback that was removed is still called this time, the new one isn't
  // Calls the first handler and the "3" added last time; the further "3" added now must wait
  // again.
  event(0);
  EXPECT_EQ(order, "1213");
}

TEST(Event, TakesOutTheLastOfEqualHandlers)
{
  Counter a, b;
  Event<int> event;
  event += {&a, &Counter::Add};
  event += {&b, &Counter::Add};
  event += {&a, &Counter::Add};
  // Takes out one of the two equal handlers, so the next call raises a by one, not by two or zero.
  event -= {&a, &Counter::Add};
  event(1);
  EXPECT_EQ(a.count, 1);
  // Adds nothing, as an equal handler is there already; otherwise a would reach 3.
  event.AddOnce({&a, &Counter::Add});
  event(1);
  EXPECT_EQ(a.count, 2);
  // Assignment drops all former handlers, so from here on b alone is counted.
  event = {&b, &Counter::Add};
  event(1);
  EXPECT_EQ(a.count, 2);
  EXPECT_EQ(b.count, 3);
}

}  // namespace
