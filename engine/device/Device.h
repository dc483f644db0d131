#pragma once
#include <boost/describe.hpp>
#include <functional>
#include <string>

namespace Engine {

/// Build metadata from `content/build.json`, overridden by the `build.json` next to the executable.
struct BuildInfo {
    std::string version;
    std::string package;                                    // the app's identifier in stores
    std::string buildId, buildDate, revision, buildMachine; // empty without the generated file

    static BuildInfo Load();
    BOOST_DESCRIBE_CLASS(BuildInfo, (), (version, package, buildId, buildDate, revision, buildMachine), (), ())
};

/// Information about the device and the build.
struct Device : BuildInfo {
    std::string id;   // of this installation, the same in every run
    std::string kind; // "Desktop" or "Handheld"
    std::string model, platform;
    std::string locale; // such as "en-US"
    int memoryMegabytes = 0;

    static const Device& Get();
    /// Whether this is a phone or a tablet, which has no mouse.
    static bool IsHandheld();

    /// Opens a URL in the browser or the store. Returns false if nothing can handle it.
    static bool OpenUrl(const std::string& address);
    /// Replaces the system's handler of `OpenUrl` for the current world.
    static void SetUrlOpener(std::function<bool(const std::string& address)> opener);
    /// Installs a terminate handler that writes the error message to the data folder.
    static void ReportCrashes();
};

struct DeviceSettings {
    int frameRate = 60;
    bool allowsSleep = true; // the display may turn off when idle
    // Budgets of texture uploads. They are only stored: OpenGL ES has no such setting.
    int uploadMilliseconds = 2; // per frame
    int uploadMegabytes = 4;    // buffer size
    static DeviceSettings& Get();
};

} // namespace Engine
