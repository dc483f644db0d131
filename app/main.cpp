#include "app/Show.h"
#include <cstdio>
#include <exception>
#include <span>

static const char* usage =
    "korvane [--show TEMPLATE [--picture FILE]]\n"
    "  --show      a template or scene of content/ alone, such as parts/Dialog or scenes/Gallery\n"
    "  --picture   draws it into a PNG file and opens no window\n";

int main(int count, char** values) {
    std::string path = "scenes/Gallery", picture;
    const std::span arguments(values + 1, count - 1);
    for (std::size_t i = 0; i < arguments.size(); i += 2) {
        const std::string name = arguments[i];
        auto* to = name == "--show" ? &path : name == "--picture" ? &picture : nullptr;
        if (!to || i + 1 == arguments.size()) return std::fputs(usage, stderr), 2;
        *to = arguments[i + 1];
    }
    try {
        Korvane::Show(path, picture);
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "%s\n", failure.what());
        return 1;
    }
}
