#pragma once
#include <benchmark/benchmark.h>

/// How often the calling thread has called `operator new`.
std::size_t AllocationCount();

/// Reports the allocations per benchmark iteration, from construction to the end of the scope.
class CountAllocations {
public:
    explicit CountAllocations(benchmark::State& state);
    ~CountAllocations();

private:
    benchmark::State& _state;
    std::size_t _before;
};
