#include "engine/device/Device.h"
#include "common/data/Files.h"
#include "common/numbers/Guid.h"
#include "engine/assets/Content.h"
#include "engine/device/Folders.h"
#include "engine/device/Preferences.h"
#include "engine/frame/World.h"
#include <SDL2/SDL_cpuinfo.h>
#include <SDL2/SDL_filesystem.h>
#include <SDL2/SDL_locale.h>
#include <SDL2/SDL_misc.h>
#include <SDL2/SDL_platform.h>
#include <SDL2/SDL_stdinc.h>
#include <sys/utsname.h>

namespace Engine {

BuildInfo BuildInfo::Load() {
    auto build = Content::Get().Read<BuildInfo>("build");
    const std::unique_ptr<char, void (*)(void*)> program(SDL_GetBasePath(), SDL_free);
    if (const auto text = program ? ReadFile(std::filesystem::path(program.get()) / "build.json") : std::nullopt)
        ReadJson(json::parse(*text), build, JsonLocation{.strict = false});
    return build;
}

static std::string Locale() {
    const std::unique_ptr<SDL_Locale, void (*)(void*)> preferred(SDL_GetPreferredLocales(), SDL_free);
    if (!preferred || !preferred->language) return "en-US";
    return preferred->country ? std::string(preferred->language) + "-" + preferred->country : preferred->language;
}

static std::string InstallationId() {
    static constexpr const char* key = "InstallationId";
    if (!Preferences::Has(key)) Preferences::Set(key, Guid::New().ToString());
    return Preferences::Text(key);
}

const Device& Device::Get() {
    struct DetectedDevice : Device {
        DetectedDevice() {
            static_cast<BuildInfo&>(*this) = BuildInfo::Load();
            utsname system{};
            uname(&system);
            id = InstallationId();
            kind = IsHandheld() ? "Handheld" : "Desktop";
            model = system.machine;
            platform = SDL_GetPlatform();
            locale = Locale();
            memoryMegabytes = SDL_GetSystemRAM();
        }
    };
    return World::Get().Singleton<DetectedDevice>();
}

bool Device::IsHandheld() {
    const std::string_view platform = SDL_GetPlatform();
    return platform == "Android" || platform == "iOS";
}

struct UrlOpener {
    std::function<bool(const std::string&)> open = [](const auto& address) {
        return SDL_OpenURL(address.c_str()) == 0;
    };
};

bool Device::OpenUrl(const std::string& address) { return World::Get().Singleton<UrlOpener>().open(address); }

void Device::SetUrlOpener(std::function<bool(const std::string&)> opener) {
    World::Get().Singleton<UrlOpener>().open = std::move(opener);
}

void Device::ReportCrashes() {
    static std::filesystem::path file;
    file = Folders::Data() / "crash.txt";
    std::set_terminate([] {
        CatchAndLog("the crash report", [] {
            std::string text = "The app ended without a failure to tell.";
            try {
                if (const auto failure = std::current_exception()) std::rethrow_exception(failure);
            } catch (const std::exception& error) {
                text = error.what();
            } catch (...) {
            }
            ReplaceFile(file, text + "\n");
        });
        std::abort();
    });
}

DeviceSettings& DeviceSettings::Get() { return World::Get().Singleton<DeviceSettings>(); }

} // namespace Engine
