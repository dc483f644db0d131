#include "common/container/Container.h"
#include <benchmark/benchmark.h>

using namespace Common;

namespace {
struct IService {
    virtual ~IService() = default;
};
template <int number> struct ServiceNumber : IService {};
struct Presenter {
    Presenter(ServiceNumber<1>&, ServiceNumber<2>&, IService&) {}
};

/// As many services as the app has.
struct Full : Container {
    Full() {
        Bind<IService>().To<ServiceNumber<0>>().AsSingle();
        Bind<Presenter>().AsTransient();
        [this]<int... i>(std::integer_sequence<int, i...>) {
            (Bind<ServiceNumber<i>>().AsSingle(), ...);
        }(std::make_integer_sequence<int, 250>());
    }
};
} // namespace

/// To stay within 100 ns.
static void GetAService(benchmark::State& state) {
    Full container;
    for (auto _ : state) benchmark::DoNotOptimize(&container.Get<IService>());
}
BENCHMARK(GetAService);

static void MakeAPresenter(benchmark::State& state) {
    Full container;
    for (auto _ : state) benchmark::DoNotOptimize(container.GetNew<Presenter>());
}
BENCHMARK(MakeAPresenter);
