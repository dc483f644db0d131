#include "app/Show.h"
#include "app/Gallery.h"
#include "app/LocalGatewayOptions.h"
#include "client/platform/VantorSettings.h"
#include "client/platform/vantor/Dialogs.h"
#include "client/start/CoreInstaller.h"
#include "client/start/DebugStart.h"
#include "common/container/Container.h"
#include "engine/assets/Content.h"
#include "engine/audio/SoundDevice.h"
#include "engine/audio/SoundEngine.h"
#include "engine/clocks/Timekeeper.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"
#include "engine/render/Screen.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Atmosphere.h"
#include "engine/ui/Canvas.h"
#include "tools/Register.h"
#include <thread>

namespace Korvane {

using namespace Engine;

/// Creates a stage with a camera for a world object, or a canvas for a UI object. A page with a camera of its
/// own needs neither, and nor does an island, whose camera is not active yet.
static SceneObject& CreateParentFor(const SceneObject& original) {
    if (original.GetInChildren<Camera>(true)) return World::Get().ActiveScene();
    if (original.GetInChildren<Renderer>(true)) return Copy(Content::Get().Template("parts/PreviewStage"));
    auto& canvas = SceneObject::Make("Canvas");
    canvas.Add<Canvas>();
    return canvas;
}

/// A local gateway with a new player, whose client files lie in a temporary folder.
class DebugSession {
public:
    DebugSession() {
        create_directories(_folder);
        Folders::SetData(_folder);
        Client::MarkTutorialDone();
        Client::Vantor::TosDialog::Accept("en-US");
        Client::ConnectTo(_gateway.Address(), _gateway.PlatformAddress(), _gateway.Secret());
    }
    ~DebugSession() {
        std::error_code ignored;
        remove_all(_folder, ignored);
    }

private:
    const std::filesystem::path _folder = std::filesystem::temp_directory_path() / Common::Guid::New().ToString();
    Sandbox::LocalGateway _gateway{LocalGatewayOptions()};
};

/// The running game also waits for workers and for the wall clock, so its frames must take real time.
static void RunFrame(World& world, double seconds, bool inRealTime) {
    if (inRealTime) std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
    world.Frame(seconds);
}

static void WaitForScene(World& world, const std::string& scene) {
    constexpr double TimeoutSeconds = 60;
    while (!world.FindScene(scene)) {
        if (world.realTime > TimeoutSeconds) throw Common::Exception("The game did not reach the scene " + scene + ".");
        RunFrame(world, 1 / 30., true);
    }
}

static void SavePicture(World& world, const ShowOptions& options, bool inRealTime) {
    const auto wait = [&](double seconds) {
        for (const double end = world.realTime + seconds - 1e-6; world.realTime < end;)
            RunFrame(world, std::min(1 / 30., seconds), inRealTime);
    };
    std::vector<Texture> frames;
    for (int i = 0; i < options.frames; ++i) {
        wait(i == 0 ? std::max(options.time, 2 / 30.) : options.every); // a scene takes two frames to stand
        frames.push_back(Screen::Get().Capture());
    }
    SavePng(frames.size() == 1 ? frames[0] : ContactSheet(frames), options.picture);
}

static void LoadAlone(World& world, const std::string& path) {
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
        auto& copy = Copy(original, CreateParentFor(original));
        if (!copy.GetInChildren<Camera>())
            if (const auto camera = copy.GetInChildren<Camera>(true)) camera->object().SetActive(true);
    }
}

void Show(const ShowOptions& options) {
    const auto& path = options.path;
    std::optional<DebugSession> session; // must outlive the world
    World world;
    RegisterGallery();
    Tools::RegisterTools();
    Client::RegisterClient();
    auto& screen = Screen::Get();
    screen.SetMinimumAspectRatio(Client::MinimumAspectRatio);
    if (options.picture.empty()) {
        screen.OpenWindow("Korvane: " + path, options.size.value_or(vec2(1280, 720)));
        SoundEngine::Get().SetDevice(SoundDevice::Open());
    } else if (options.size) {
        screen.SetSize(*options.size);
    }
    const auto provider = path.starts_with("scenes/")
                              ? Content::Get().Template(path).GetInChildren<Client::DebugSceneContextProviderBase>()
                              : Ref<Client::DebugSceneContextProviderBase>();
    if (provider) {
        const auto scene = path.substr(path.rfind('/') + 1);
        session.emplace();
        world.Singleton<Client::DebugStart>() = {scene, provider};
        Client::StartGame();
        if (!options.picture.empty()) WaitForScene(world, scene);
    } else {
        LoadAlone(world, path);
    }
    options.picture.empty() ? screen.Run(world) : SavePicture(world, options, session.has_value());
}

} // namespace Korvane
