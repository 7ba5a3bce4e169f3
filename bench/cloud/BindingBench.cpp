/*
 * Measures what it costs to cross into the cloud's library, once with a bare call and once with a
 * text map that is converted to the library's dictionary and back.
 */
#include <benchmark/benchmark.h>

#include "client/sdk/cloud/identity/Module.hpp"

namespace talvora::Zumbra {
namespace {

// The path is set before the library is set up. Each benchmark calls this itself, since a filter
// may run it alone.
void OpenLibrary() {
  ZUMBRASDKPINVOKE::SetLibraryPath(ZUMBRASDKPINVOKE::GetDefaultLibraryPath());
  ZUMBRASDK::SetUp();
}

// Measures a call to the cloud's library, including the lock that each call acquires.
void CallThroughBinding(benchmark::State& state) {
  OpenLibrary();
  const Version version;
  for (auto _ : state) benchmark::DoNotOptimize(version.GetMajor());
}
BENCHMARK(CallThroughBinding);

void ConvertMapThereAndBack(benchmark::State& state) {
  OpenLibrary();
  TextMap map;
  for (int i = 0; i < state.range(); ++i) map["key " + std::to_string(i)] = "value " + std::to_string(i);
  for (auto _ : state) benchmark::DoNotOptimize(SwigTypeExtensions::ToDictionary(SwigTypeExtensions::ToSwigDict(map)));
}
BENCHMARK(ConvertMapThereAndBack)->Arg(1000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace talvora::Zumbra
