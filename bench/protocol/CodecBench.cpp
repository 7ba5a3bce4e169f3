// Measures saving and loading whole master tables, for which the client uses the codec most: at each start, it loads
// all tables, and saves them again to compute a checksum.
//
//   cmake --preset release && cmake --build --preset release --target bench_protocol
//   build/release/bench/protocol/bench_protocol
#include <benchmark/benchmark.h>

#include "client/protocol/Fields.hpp"
#include "client/protocol/Message.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/Serializer.hpp"

namespace talvora::XDR {
namespace {

constexpr int kRows = 2000;

// Returns a table with realistic rows: mostly small numbers, and names of about ten letters.
std::unique_ptr<IMessage> MakeTable(const std::string& className) {
  auto table = FindMessageType(className)->Create();
  const Field rows = GetFields(*table).front();
  for (int i = 0; i < kRows; ++i) {
    int column = 0;
    for (Field field : GetFields(rows.Append().Record())) {
      ++column;
      field.SetText(field.Type().Kind == FieldKind::String ? std::string(column % 13, 'a')
                                                           : std::to_string(i + column));
    }
  }
  return table;
}

void Save(benchmark::State& state, const std::string& className) {
  const auto table = MakeTable(className);
  Writer writer;
  for (auto _ : state) {
    writer.Clear();
    table->Save(writer);
    benchmark::DoNotOptimize(writer.Bytes().data());
  }
  state.SetBytesProcessed(state.iterations() * table->GetLength());
}

void Load(benchmark::State& state, const std::string& className) {
  Writer writer;
  MakeTable(className)->Save(writer);
  const auto table = FindMessageType(className)->Create();
  for (auto _ : state) {
    Reader reader(writer.Bytes());
    table->Load(reader);
  }
  state.SetBytesProcessed(state.iterations() * writer.Bytes().size());
}

BENCHMARK_CAPTURE(Save, Piggies, "Master_PiggyDatas");
BENCHMARK_CAPTURE(Save, Buildings, "Master_Buildings");
BENCHMARK_CAPTURE(Save, Units, "Master_Units");
BENCHMARK_CAPTURE(Save, PlayerLevels, "Master_PlayerLevels");
BENCHMARK_CAPTURE(Load, Piggies, "Master_PiggyDatas");
BENCHMARK_CAPTURE(Load, Buildings, "Master_Buildings");
BENCHMARK_CAPTURE(Load, Units, "Master_Units");
BENCHMARK_CAPTURE(Load, PlayerLevels, "Master_PlayerLevels");

}  // namespace
}  // namespace talvora::XDR
