/*
 * Measures how long the container takes to resolve a shared service through its interface, and to
 * build a new object with three dependencies. Each benchmark fills its container before the timed
 * loop.
 */
#include "common/container/Container.h"
#include <benchmark/benchmark.h>

using namespace Common;

namespace {
struct IService {
    virtual ~IService() = default;
};
template <int number> struct ServiceNumber : IService {};
struct Presenter {
    // Needs two services by their own type and one by its interface, so one GetNew involves three
    // further lookups.
    Presenter(ServiceNumber<1>&, ServiceNumber<2>&, IService&) {}
};

/// A container with as many services as the app has.
struct FullContainer : Container {
    FullContainer() {
        Bind<IService>().To<ServiceNumber<0>>().AsSingle();
        Bind<Presenter>().AsTransient();
        // Expands to one binding for each number from 0 to 249.
        [this]<int... i>(std::integer_sequence<int, i...>) {
            (Bind<ServiceNumber<i>>().AsSingle(), ...);
        }(std::make_integer_sequence<int, 250>());
    }
};
} // namespace

/// Budget: 100 ns.
static void ResolveSingleton(benchmark::State& state) {
    FullContainer container;
    for (auto _ : state) benchmark::DoNotOptimize(&container.Get<IService>());
}
BENCHMARK(ResolveSingleton);

static void ResolveTransient(benchmark::State& state) {
    FullContainer container;
    for (auto _ : state) benchmark::DoNotOptimize(container.GetNew<Presenter>());
}
BENCHMARK(ResolveTransient);
