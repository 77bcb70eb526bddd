// Makes a town from the server's reply. This may take 1.5 times as long as `ParseReply`.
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
