#pragma once
#include <benchmark/benchmark.h>

/// Tells how often a benchmark asks for memory in one iteration, from here to the end of the scope.
class CountAllocations {
public:
    explicit CountAllocations(benchmark::State& state);
    ~CountAllocations();

private:
    benchmark::State& _state;
    std::size_t _before;
};
