#pragma once
#include "client/foundation/input/InputBlock.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/Preparing.h"
#include "engine/render/Screen.h"

namespace Korvane::Client {

/// Covers the screen during a scene change, when the UI camera may be the only camera. It appears and disappears only
/// when what is then seen can be drawn with all its parts; meanwhile it goes on moving.
class LoadingOverlay : public UiBase {
public:
    BOOST_DESCRIBE_CLASS(LoadingOverlay, (UiBase), (), (), ())

private:
    void Created() override { uiService().SetCameraRenderType(Camera::RenderType::Base); }
    void Destroyed() override { uiService().SetCameraRenderType(Camera::RenderType::Overlay); }
    void Show(std::optional<UiTransitionMode> transitionMode, Callback onDone) override {
        UiBase::Show(transitionMode, std::move(onDone));
        PauseUntilPrepared(object(), *object().Get<TimelinePlayer>());
    }
    void Hide(std::optional<UiTransitionMode> transitionMode, Callback onDone) override {
        constexpr double Limit = 10; // seconds; only a very busy machine needs more than one
        object().Add<InputBlock>();  // it has left the UI stack
        UiBase::Hide(transitionMode, std::move(onDone));
        PauseUntil(object().Get<TimelinePlayer>(), [end = World::Get().realTime + Limit] {
            auto& screen = Screen::Get();
            screen.PreloadTextures();
            const auto missing = screen.statistics();
            return missing.missingRasters + missing.coarseRasters == 0 || World::Get().realTime >= end;
        });
    }
};

} // namespace Korvane::Client
