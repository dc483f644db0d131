/*
 * Replaces the global `operator new` and `operator delete` to count calls per thread and the bytes
 * in use over all threads.
 */
#include "bench/Allocations.h"
#include <atomic>
#include <cstdlib>
#include <malloc.h>
#include <new>

static thread_local std::size_t allocations = 0;
static std::atomic<std::size_t> bytes = 0;

void* operator new(std::size_t size) {
    ++allocations;
    void* const memory = std::malloc(size);
    if (!memory) throw std::bad_alloc();
    // The usable size, which may exceed the requested one, can be asked for again in `delete`, so
    // both change the total by the same amount.
    bytes.fetch_add(malloc_usable_size(memory), std::memory_order_relaxed);
    return memory;
}
void operator delete(void* memory) noexcept {
    bytes.fetch_sub(malloc_usable_size(memory), std::memory_order_relaxed);
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept { operator delete(memory); }

std::size_t AllocationCount() { return allocations; }
std::size_t AllocatedBytes() { return bytes; }

CountAllocations::CountAllocations(benchmark::State& state) : _state(state), _before(allocations) {}
CountAllocations::~CountAllocations() {
    // The right side of an assignment is evaluated first, so an allocation for the new counter is
    // not included.
    _state.counters["allocations"] =
        benchmark::Counter(double(allocations - _before), benchmark::Counter::kAvgIterations);
}
