/*
 * Turns the command line into one of four actions: play, show a template, pack the bundles or
 * print the usage. Exact argument lists are compared first, and whatever is left has to parse as
 * pairs of option and value for showing. The exit code is 0 on success, 1 when an exception ends
 * the action and 2 when the arguments are wrong.
 */
#include "app/PackBundles.h"
#include "app/Play.h"
#include "app/Show.h"
#include <cstdio>
#include <exception>
#include <optional>
#include <sstream>
#include <string>
#include <vector>

static const char* usage =
    "korvane [--headless]\n"
    "korvane --show TEMPLATE [--size WxH] [--picture FILE [--time SECONDS] [--frames N] [--every SECONDS]]\n"
    "korvane --pack\n"
    "  --headless  plays without a display, until the process is ended\n"
    "  --show      a template or scene of content/ alone, such as parts/Dialog or gallery/Parts\n"
    "  --size      of the window or picture in pixels, such as 1024x768\n"
    "  --picture   draws it into a PNG file and opens no window\n"
    "  --time      at which the picture is taken\n"
    "  --frames    draws that many into the file, --every so many seconds\n"
    "  --pack      writes each bundle of content/ as an archive into AssetBundles/\n";

/// Absent if the arguments are wrong.
static std::optional<Korvane::ShowOptions> ReadShowOptions(const std::vector<std::string>& arguments) {
    Korvane::ShowOptions options;
    // Every option here takes a value, so an odd count means that one is missing. The check also
    // keeps `i + 1` below in range.
    if (arguments.size() % 2 != 0) return {};
    for (std::size_t i = 0; i < arguments.size(); i += 2) {
        const auto &name = arguments[i], &text = arguments[i + 1];
        std::istringstream value(text);
        const auto read = [&]<class T>(T& number, T min, T max) {
            return value >> number && number >= min && number <= max;
        };
        // Paths are taken whole, without the stream, which would stop at a space.
        if (name == "--show" || name == "--picture") {
            (name == "--show" ? options.path : options.picture) = text;
            continue;
        }
        int width = 0, height = 0;
        // For "1024x768" the first read stops at the x, `get` consumes it, and the second read
        // takes 768. An unknown option ends as false in the last comparison.
        const bool valid = name == "--size"     ? read(width, 1, 8192) && value.get() == 'x' && read(height, 1, 8192)
                           : name == "--time"   ? read(options.time, 0., 3600.)
                           : name == "--frames" ? read(options.frames, 1, 100)
                                                : name == "--every" && read(options.every, 0.001, 3600.);
        // The text must have been read to its end, so "10s" is refused as a time.
        if (!valid || !value.eof()) return {};
        if (width > 0) options.size = {width, height};
    }
    return options.path.empty() ? std::nullopt : std::optional(options);
}

int main(int count, char** values) {
    const std::vector<std::string> arguments(values + 1, values + count);
    const bool headless = arguments == std::vector<std::string>{"--headless"};
    try {
        if (arguments.empty() || headless)
            Korvane::Play(headless);
        else if (arguments == std::vector<std::string>{"--pack"})
            Korvane::PackBundles();
        else if (arguments == std::vector<std::string>{"--help"})
            std::fputs(usage, stdout);
        else if (const auto options = ReadShowOptions(arguments))
            Korvane::Show(*options);
        else
            return std::fputs(usage, stderr), 2;
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "%s\n", failure.what());
        return 1;
    }
}
