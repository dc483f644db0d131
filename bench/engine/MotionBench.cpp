#include "bench/Allocations.h"
#include "engine/animation/animator/Animator.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/animation/tween/Tween.h"
#include "engine/frame/World.h"
#include "engine/stage/ParticleSystem.h"
#include "engine/stage/VirtualCamera.h"

using namespace Engine;

namespace {

/// Keys on ten fields of ten objects below.
std::shared_ptr<const Timeline> Wave() {
    auto track = std::make_shared<Track>();
    for (int i = 0; i < 10; ++i)
        track->fields.push_back({"Part" + std::to_string(i),
                                 i % 2 ? "position" : "scale",
                                 {{{0, {0, 0, 0}}, {0.5, {1, 1, 1}, Ease::InOutSine}, {1, {0, 0, 0}}}}});
    auto timeline = std::make_shared<Timeline>();
    timeline->tracks.push_back(track);
    timeline->Loaded();
    return timeline;
}

/// A battle's animation load: eight animators, five timelines, twenty tweens, a camera and a particle system.
void BattleAnimation(benchmark::State& state) {
    World world;
    const auto wave = Wave();
    auto controller = std::make_shared<AnimatorController>();
    controller->states["Idle"] = {.animation = wave, .loops = true};
    const auto figure = [] -> SceneObject& {
        auto& made = SceneObject::Make("Figure");
        for (int i = 0; i < 10; ++i) SceneObject::Make("Part" + std::to_string(i), made);
        return made;
    };
    for (int i = 0; i < 8; ++i) figure().Add<Animator>().controller = controller;
    for (int i = 0; i < 5; ++i) {
        auto& player = figure().Add<TimelinePlayer>();
        player.wrap = TimelinePlayer::Wrap::Loop;
        player.Play(wave);
    }
    for (int i = 0; i < 20; ++i)
        Tween::To(SceneObject::Make("Text"), &Transform::position, vec3(1), 1, {.loops = TweenOptions::Endless});
    auto& camera = SceneObject::Make("Camera");
    camera.Add<Camera>();
    camera.Add<CameraBrain>();
    SceneObject::Make("View").Add<VirtualCamera>();
    auto& sparks = SceneObject::Make("Sparks").Add<ParticleSystem>();
    sparks.loops = true;
    sparks.rate = 50;
    for (int i = 0; i < 200; ++i) world.Frame(0.033);
    const CountAllocations count(state);
    for (auto _ : state) {
        world.Frame(0.033);
        benchmark::DoNotOptimize(sparks.Particles().size());
    }
}
BENCHMARK(BattleAnimation)->Unit(benchmark::kMicrosecond);

} // namespace
