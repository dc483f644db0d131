#include "app/Show.h"
#include "app/Gallery.h"
#include "client/start/CoreInstaller.h"
#include "common/container/Container.h"
#include "engine/assets/Content.h"
#include "engine/clocks/Timekeeper.h"
#include "engine/frame/World.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/render/Screen.h"
#include "engine/scene/Atmosphere.h"
#include "engine/ui/Canvas.h"
#include "tools/Register.h"

namespace Korvane {

using namespace Engine;

/// Creates a stage with a camera for a world object, or a canvas for a UI object. A page with a camera of its
/// own needs neither.
static SceneObject& CreateParentFor(const SceneObject& original) {
    if (original.GetInChildren<Camera>()) return World::Get().ActiveScene();
    if (original.GetInChildren<Renderer>(true)) return Copy(Content::Get().Template("parts/PreviewStage"));
    auto& canvas = SceneObject::Make("Canvas");
    canvas.Add<Canvas>();
    return canvas;
}

static void SavePicture(World& world, const ShowOptions& options) {
    const auto wait = [&](double seconds) {
        for (const double end = world.realTime + seconds - 1e-6; world.realTime < end;)
            world.Frame(std::min(1 / 30., seconds));
    };
    std::vector<Texture> frames;
    for (int i = 0; i < options.frames; ++i) {
        wait(i == 0 ? std::max(options.time, 2 / 30.) : options.every); // a scene takes two frames to stand
        frames.push_back(Screen::Get().Capture());
    }
    SavePng(frames.size() == 1 ? frames[0] : ContactSheet(frames), options.picture);
}

void Show(const ShowOptions& options) {
    const auto& path = options.path;
    World world;
    RegisterGallery();
    Tools::RegisterTools();
    Client::RegisterClient();
    auto& screen = Screen::Get();
    screen.SetMinimumAspectRatio(Client::MinimumAspectRatio);
    if (options.picture.empty())
        screen.OpenWindow("Korvane: " + path, options.size.value_or(vec2(1280, 720)));
    else if (options.size)
        screen.SetSize(*options.size);
    auto& content = Content::Get();
    auto& services = world.Singleton<Container>();
    Client::InstallCore(services);
    services.SetAsGlobal();
    services.Get<Timekeeper>();
    if (path.starts_with("scenes/") || content.Template(path).Get<Atmosphere>()) {
        const auto name = path.rfind('/') + 1;
        content.OpenBundle(path.substr(0, name - 1));
        world.LoadScene(path.substr(name));
    } else {
        const auto& original = content.Template(path);
        Copy(original, CreateParentFor(original), false, &services);
    }
    options.picture.empty() ? screen.Run(world) : SavePicture(world, options);
}

} // namespace Korvane
