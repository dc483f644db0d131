#pragma once
#include "client/foundation/screens/IUiService.h"
#include "engine/render/Screen.h"

namespace Korvane::Client {

/// Covers the screen during a scene change, when the UI camera may be the only camera.
class LoadingOverlay : public UiBase {
public:
    BOOST_DESCRIBE_CLASS(LoadingOverlay, (UiBase), (), (), ())

private:
    void Created() override { uiService().SetCameraRenderType(Camera::RenderType::Base); }
    void Destroyed() override { uiService().SetCameraRenderType(Camera::RenderType::Overlay); }
    void Show(std::optional<UiTransitionMode> transitionMode, Callback onDone) override {
        Screen::Get().HoldPicture();
        UiBase::Show(transitionMode, std::move(onDone));
    }
    void Hide(std::optional<UiTransitionMode> transitionMode, Callback onDone) override {
        Screen::Get().HoldPicture();
        UiBase::Hide(transitionMode, std::move(onDone));
    }
};

} // namespace Korvane::Client
