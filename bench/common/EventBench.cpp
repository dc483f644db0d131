#include "common/events/Event.h"
#include <benchmark/benchmark.h>

using namespace Common;

/// Raises an event. One item is one subscriber; its budget is 10 ns.
static void RaiseEvent(benchmark::State& state) {
    Event<int> event;
    int sum = 0;
    std::vector<Subscription> subscriptions;
    for (int i = 0; i < state.range(); ++i) subscriptions.push_back(event.Subscribe([&sum](int by) { sum += by; }));
    for (auto _ : state) event(1);
    benchmark::DoNotOptimize(sum);
    state.SetItemsProcessed(state.iterations() * state.range());
}
BENCHMARK(RaiseEvent)->Arg(1)->Arg(10)->Arg(100);
