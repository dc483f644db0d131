#include "app/Play.h"
#include "app/Show.h"
#include <cstdio>
#include <exception>
#include <map>
#include <string>
#include <vector>

static const char* usage =
    "korvane [--headless]\n"
    "korvane --show TEMPLATE [--picture FILE]\n"
    "  --headless  plays without a display, until the process is ended\n"
    "  --show      a template or scene of content/ alone, such as parts/Dialog or scenes/Gallery\n"
    "  --picture   draws it into a PNG file and opens no window\n";

int main(int count, char** values) {
    const std::vector<std::string> arguments(values + 1, values + count);
    const bool headless = arguments == std::vector<std::string>{"--headless"};
    std::map<std::string, std::string> options;
    for (std::size_t i = 0; !headless && i < arguments.size(); i += 2) {
        const bool known = arguments[i] == "--show" || arguments[i] == "--picture";
        if (!known || i + 1 == arguments.size()) return std::fputs(usage, stderr), 2;
        options[arguments[i]] = arguments[i + 1];
    }
    if (options.contains("--picture") && !options.contains("--show")) return std::fputs(usage, stderr), 2;
    try {
        if (options.empty())
            Korvane::Play(headless);
        else
            Korvane::Show(options["--show"], options["--picture"]);
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "%s\n", failure.what());
        return 1;
    }
}
