// Measures how long a JSON library takes to read the server's reply.
#include <benchmark/benchmark.h>

#include <nlohmann/json.hpp>

#include "bench/net/Reply.h"

namespace {

void ParseReply(benchmark::State& state)
{
  for (auto _ : state) benchmark::DoNotOptimize(nlohmann::json::parse(Reply()));
  state.SetBytesProcessed(state.iterations() * Reply().size());
}
BENCHMARK(ParseReply)->Unit(benchmark::kMillisecond);

}  // namespace
