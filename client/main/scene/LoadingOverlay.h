#pragma once
#include "client/foundation/screens/IUiService.h"

namespace Korvane::Client {

/// Covers the screen during a scene change, when the UI camera may be the only camera.
class LoadingOverlay : public UiBase {
public:
    BOOST_DESCRIBE_CLASS(LoadingOverlay, (UiBase), (), (), ())

private:
    void Created() override { uiService().SetCameraRenderType(Camera::RenderType::Base); }
    void Destroyed() override { uiService().SetCameraRenderType(Camera::RenderType::Overlay); }
};

} // namespace Korvane::Client
