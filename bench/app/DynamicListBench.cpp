#include "app/Gallery.h"
#include "app/gallery/GalleryWidgets.h"
#include "client/start/CoreInstaller.h"
#include "common/container/Container.h"
#include "engine/assets/Content.h"
#include "engine/frame/World.h"
#include "engine/ui/Canvas.h"
#include <benchmark/benchmark.h>

using namespace Korvane;
using namespace Engine;

/// A frame of the gallery's list of 10,000 rows, scrolled from end to end at five rows a frame, without drawing.
static void ScrollDynamicList(benchmark::State& state) {
    World world;
    RegisterGallery();
    Client::RegisterClient();
    auto& services = world.Singleton<Container>();
    Client::InstallCore(services);
    services.SetAsGlobal();
    auto& canvas = SceneObject::Make("Canvas");
    canvas.Add<Canvas>();
    const auto list = Copy(Content::Get().Template("gallery/Widgets"), canvas).GetInChildren<GalleryList>();
    world.Frame(0.033);
    for (int frame = 0; auto _ : state) {
        list->SetScrollPosition(1 - float(++frame) / state.max_iterations, false);
        world.Frame(0.033);
    }
}
BENCHMARK(ScrollDynamicList)->Iterations(2'000)->Unit(benchmark::kMillisecond);
