#pragma once
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/Preparing.h"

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
        UiBase::Hide(transitionMode, std::move(onDone));
        PauseUntil(object().Get<TimelinePlayer>(), AllIsPrepared());
    }
};

} // namespace Korvane::Client
