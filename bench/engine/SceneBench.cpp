#include "bench/Allocations.h"
#include "engine/assets/Types.h"
#include "engine/frame/World.h"
#include <benchmark/benchmark.h>

using namespace Engine;

namespace {

class SampleComponent : public Component {
public:
    std::string text = "a text that needs memory of its own";
    Ref<SampleComponent> next;
    float value = 0;
    BOOST_DESCRIBE_CLASS(SampleComponent, (Component), (text, next, value), (), ())

private:
    void Updated() override { value += 1; }
};

/// Builds `count` objects, ten per parent, each with two components.
std::unique_ptr<SceneObject> Build(int count) {
    ComponentTypes::Add<SampleComponent>();
    auto root = std::make_unique<SceneObject>("Root");
    std::vector<SceneObject*> all{root.get()};
    while (int(all.size()) < count)
        all.push_back(&all[all.size() / 10]->AddChild(std::make_unique<SceneObject>("Child")));
    for (auto* object : all) {
        auto& first = object->Add<SampleComponent>();
        object->Add<SampleComponent>().next = first;
    }
    return root;
}

void CopyTemplate(benchmark::State& state) {
    World world;
    const auto original = Build(100);
    for (auto _ : state) {
        Copy(*original).Destroy();
        state.PauseTiming();
        world.Frame(0.01);
        state.ResumeTiming();
    }
}
BENCHMARK(CopyTemplate)->Unit(benchmark::kMicrosecond);

void IdleFrame(benchmark::State& state) {
    World world;
    world.ActiveScene().AddChild(Build(500));
    world.Frame(0.01);
    world.Frame(0.01);
    const CountAllocations count(state);
    for (auto _ : state) world.Frame(0.01);
}
BENCHMARK(IdleFrame)->Unit(benchmark::kMicrosecond);

void PlaceRectangles(benchmark::State& state) {
    World world;
    auto& root = world.ActiveScene().AddChild(Build(500));
    const std::function<void(const SceneObject&, const Placement&)> place = [&](const SceneObject& object,
                                                                                const Placement& parent) {
        const auto placed = object.PlacementIn(parent);
        benchmark::DoNotOptimize(placed);
        for (const auto& child : object.children()) place(child, placed);
    };
    for (auto _ : state) place(root, {});
}
BENCHMARK(PlaceRectangles)->Unit(benchmark::kMicrosecond);

} // namespace
