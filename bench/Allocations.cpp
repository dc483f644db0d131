#include "bench/Allocations.h"
#include <cstdlib>
#include <new>

static thread_local std::size_t allocations = 0;

void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

std::size_t AllocationCount() { return allocations; }

CountAllocations::CountAllocations(benchmark::State& state) : _state(state), _before(allocations) {}
CountAllocations::~CountAllocations() {
    _state.counters["allocations"] =
        benchmark::Counter(double(allocations - _before), benchmark::Counter::kAvgIterations);
}
