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

namespace Korvane {

using namespace Engine;

/// Creates a stage with a camera for a world object, or a canvas for a UI object.
static SceneObject& CreateParentFor(const SceneObject& original) {
    if (original.GetInChildren<Renderer>(true)) return Copy(Content::Get().Template("parts/PreviewStage"));
    auto& canvas = SceneObject::Make("Canvas");
    canvas.Add<Canvas>();
    return canvas;
}

void Show(const std::string& path, const std::string& picture) {
    World world;
    RegisterGallery();
    Client::RegisterClient();
    auto& screen = Screen::Get();
    if (picture.empty()) screen.OpenWindow("Korvane: " + path, {1280, 720});
    auto& content = Content::Get();
    if (path.starts_with("scenes/") || content.Template(path).Get<Atmosphere>()) {
        const auto name = path.rfind('/') + 1;
        content.OpenBundle(path.substr(0, name - 1));
        world.LoadScene(path.substr(name));
    } else {
        const auto& original = content.Template(path);
        auto& services = world.Singleton<Container>();
        Client::InstallCore(services);
        services.SetAsGlobal();
        services.Get<Timekeeper>();
        Copy(original, CreateParentFor(original), false, &services);
    }
    if (picture.empty()) return screen.Run(world);
    for (int frame = 0; frame < 30; ++frame) world.Frame(1 / 30.); // let intro animations finish
    screen.Save(picture);
}

} // namespace Korvane
