// A town out of the server's reply: at most 1.5 times what the JSON library takes to read that.
#include <benchmark/benchmark.h>

#include <nlohmann/json.hpp>

#include "net/GameInitAck.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "tests/config/FilledTable.h"

namespace {

// A reply of about 1 MB, with as many entries in each of the town's lists.
const std::string& Reply()
{
  static const std::string text = [] {
    constexpr int entries = 230;
    GameInitData town;
    int next = 1;
    for (const Field& field : GameInitData::StaticType().fields) {
      const bool isMap = field.type->kind == Type::Kind::Map;
      for (int i = 0; i < (isMap ? entries : 1); i++) Fill(*field.type, field.In(&town), next);
    }
    return RecordJson::Write(TypeOf<GameInitData>(), &town).ToText();
  }();
  return text;
}

void ParseReply(benchmark::State& state)
{
  for (auto _ : state) benchmark::DoNotOptimize(nlohmann::json::parse(Reply()));
  state.SetBytesProcessed(state.iterations() * Reply().size());
}
BENCHMARK(ParseReply)->Unit(benchmark::kMillisecond);

void ReadReply(benchmark::State& state)
{
  for (auto _ : state) benchmark::DoNotOptimize(GameInitAck::FromReply(*Json::Parse(Reply())));
  state.SetBytesProcessed(state.iterations() * Reply().size());
}
BENCHMARK(ReadReply)->Unit(benchmark::kMillisecond);

}  // namespace
