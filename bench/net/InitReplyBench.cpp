// A town out of the server's reply: at most 1.5 times what `ParseReply` takes.
#include <benchmark/benchmark.h>

#include "bench/net/Reply.h"
#include "net/GameInitAck.h"
#include "platform/base/Json.h"

namespace {

void ReadReply(benchmark::State& state)
{
  for (auto _ : state) benchmark::DoNotOptimize(GameInitAck::FromReply(*Json::Parse(Reply())));
  state.SetBytesProcessed(state.iterations() * Reply().size());
}
BENCHMARK(ReadReply)->Unit(benchmark::kMillisecond);

}  // namespace
