#include <benchmark/benchmark.h>

#include "engine/core/Log.h"

int main(int argc, char** argv) {
    benchmark::Initialize(&argc, argv);
    if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
    engine::Log::SetMinimum(engine::LogLevel::Error);
    benchmark::RunSpecifiedBenchmarks();
    benchmark::Shutdown();
}
