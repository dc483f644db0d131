#pragma once
#include <boost/describe.hpp>
#include <string>

namespace Engine {

/// What the app says of itself in `content/build.json`, and its build in a file of that name beside the program.
struct BuildInfo {
    std::string version, buildId;
    std::string package;                           // the app's identifier in stores
    std::string buildDate, revision, buildMachine; // empty where no build has left its file

    static BuildInfo Load();
    BOOST_DESCRIBE_CLASS(BuildInfo, (), (version, buildId, package, buildDate, revision, buildMachine), (), ())
};

/// What the machine and this build say of themselves.
struct Device : BuildInfo {
    std::string id;   // of this installation, the same in every run
    std::string kind; // "Desktop" or "Handheld"
    std::string model, platform;
    std::string locale; // such as "en-US"
    int memory = 0;     // in megabytes

    static const Device& Get();

    /// Opens an address in the browser, or a store's page. False: nothing here can.
    static bool Open(const std::string& address);
    /// From now on, a failure that ends the app leaves its text in the data folder.
    static void ReportCrashes();
};

/// What matters to a device with a battery and little memory. A desktop only keeps it.
struct DeviceSettings {
    int frameRate = 60;
    bool sleeps = true;         // when nobody touches it
    int uploadMilliseconds = 2; // of a frame, for new textures
    int uploadMegabytes = 4;    // at a time
    static DeviceSettings& Get();
};

} // namespace Engine
