#include "bench/Allocations.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/animation/tween/Tween.h"
#include "engine/assets/Content.h"
#include "engine/render/Screen.h"
#include "engine/render/renderers/SpriteRenderers.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include <benchmark/benchmark.h>

using namespace Engine;

namespace {

/// What a battle shows: 40 figures in the scene, 150 elements on a canvas, 60 of them texts.
struct Battle {
    World world;
    std::vector<Ref<SceneObject>> figures, elements;

    Battle() {
        Screen::Get().SetSize({1280, 720});
        auto& content = Content::Get();
        Copy(content.Template("parts/PreviewStage"));
        for (int i = 0; i < 40; ++i) {
            auto& figure = Copy(content.Template(i % 2 ? "gallery/cast/Fighter" : "gallery/cast/EnemyFighter"));
            figure.position = {i % 10 - 4.5f, 0, i / 10 * 1.5f};
            figure.Get<TimelinePlayer>()->Stop();
            figures.push_back(figure);
        }
        auto& canvas = SceneObject::Make("Canvas");
        canvas.Add<Canvas>();
        for (int i = 0; i < 30; ++i) {
            auto& panel = SceneObject::Make("Panel", canvas);
            panel.position = {(i % 6 - 2.5f) * 300, (i / 6 - 2) * 200, 0};
            panel.Add<Row>().spacing = 5;
            elements.push_back(panel);
            for (int k = 0; k < 2; ++k) elements.push_back(Copy(content.Template("parts/Button"), panel));
        }
        for (auto& element : elements) element->scale = vec3(0.4f);
    }
    void Animate() {
        for (int i = 0; i < 20; ++i)
            Tween::To(*figures[i], SubField{&Transform::position, &vec3::y}, 0.5f, 1,
                      {.loops = TweenOptions::Endless, .pingPong = true});
        for (int i = 20; i < 25; ++i) figures[i]->Get<TimelinePlayer>()->Play();
    }
    void Run(benchmark::State& state) {
        for (int i = 0; i < 10; ++i) world.Frame(1 / 30.);
        const CountAllocations count(state);
        for (auto _ : state) world.Frame(1 / 30.);
    }
};

void BattleAtRest(benchmark::State& state) { Battle().Run(state); }
BENCHMARK(BattleAtRest)->Unit(benchmark::kMicrosecond);

void BattleInMotion(benchmark::State& state) {
    Battle battle;
    battle.Animate();
    battle.Run(state);
}
BENCHMARK(BattleInMotion)->Unit(benchmark::kMicrosecond);

} // namespace
