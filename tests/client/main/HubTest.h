#pragma once
#include "client/foundation/screens/IUiService.h"
#include "engine/ui/Graphic.h"
#include "tests/client/Game.h"

namespace Korvane::Client {
using Sandbox::NewPlayer;

struct HubTest : GameplayTest {
    static IUiService& ui() { return GetService<IUiService>(); }

    /// The text of the label at a path below an open screen.
    static std::string TextOf(UiId screen, std::string_view path) {
        return ui().GetById(screen)->object().Find(path)->Get<Label>()->text;
    }
    static std::string HudText(std::string_view path) { return TextOf(UiId::MainScreen, path); }
    /// Breakfast, Buttons and Sunbeads, as the counters show them.
    static std::vector<std::string> Counters() {
        return {HudText("Energy/Amount"), HudText("SoftCurrency/Amount"), HudText("HardCurrency/Amount")};
    }

    /// Two taps on one spot, at a finger's pace.
    void DoubleTapSlowly(std::string_view what) {
        const vec2 position = TapPoint(what);
        for (const double pause : {0.15, 1.}) {
            TapAt(position);
            Wait(pause);
        }
    }
    /// Two taps, as fast as the input takes them.
    void DoubleTap(std::string_view what) {
        const vec2 position = TapPoint(what);
        for (const auto phase : {Touch::Phase::Began, Touch::Phase::Ended, Touch::Phase::Began, Touch::Phase::Ended})
            Input::Get().Report({0, phase, position});
        Wait(0.7);
    }
};

} // namespace Korvane::Client
