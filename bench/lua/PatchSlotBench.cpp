#include <benchmark/benchmark.h>

#include "platform/lua/LuaEnv.h"
#include "platform/lua/PatchSlot.h"

namespace {

struct Counter {
  int count = 0;
  [[gnu::noinline]] void Add(int n) { count += n; }
  [[gnu::noinline]] void AddPatched(int n);
};

// The weaver writes the same code.
PatchSlot slot("Counter", "AddPatched", 0);
void Counter::AddPatched(int n)
{
  if (slot) {
    const auto own = [](Counter& self, int& n) { self.Counter::AddPatched(n); };
    if (slot.Call<void>(own, *this, n)) return;
  }
  count += n;
}

template <void (Counter::*add)(int)>
void CallMethod(benchmark::State& state)
{
  Counter counter;
  for (auto _ : state) {
    (counter.*add)(1);
    benchmark::DoNotOptimize(counter);
  }
}
// The difference between these two is what an empty slot costs. It may be 1 ns.
BENCHMARK(CallMethod<&Counter::Add>)->Name("method without a slot");
BENCHMARK(CallMethod<&Counter::AddPatched>)->Name("method with an empty slot");

void CallScript(benchmark::State& state)
{
  LuaEnv lua;
  lua.Run("patch('Counter', 'AddPatched', function(self, n) end)", "bench");
  Counter counter;
  for (auto _ : state) counter.AddPatched(1);
}
BENCHMARK(CallScript)->Name("method replaced by a script");

}  // namespace
