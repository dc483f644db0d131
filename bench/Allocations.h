#pragma once
#include <benchmark/benchmark.h>

/// How often the calling thread has called `operator new`.
std::size_t AllocationCount();
/// What all threads have allocated with `operator new` and not yet freed. Libraries written in C, such as the graphics
/// driver, are not counted.
std::size_t AllocatedBytes();

/// Reports the allocations per benchmark iteration, from construction to the end of the scope.
class CountAllocations {
public:
    explicit CountAllocations(benchmark::State& state);
    ~CountAllocations();

private:
    benchmark::State& _state;
    std::size_t _before;
};
