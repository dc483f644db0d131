#pragma once
#include "engine/math/Math.h"
#include <optional>
#include <string>

namespace Korvane {

struct ShowOptions {
    std::string path;    // of a template or scene in `content/`
    std::string picture; // a PNG file to draw it into; empty: it is shown in a window
    std::optional<Engine::vec2> size;
    double time = 1;    // of the picture, in seconds; by default intro animations have finished
    int frames = 1;     // more than one make a contact sheet
    double every = 0.1; // seconds between them
};

/// Shows a template or scene alone. A scene with a debug context provider is played instead: the game starts in it,
/// with a temporary player on a local gateway.
void Show(const ShowOptions& options);

} // namespace Korvane
