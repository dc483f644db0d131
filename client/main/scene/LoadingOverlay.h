#pragma once
#include "client/foundation/ui/IUiService.h"

namespace Korvane::Client {

/// Covers the way from one scene to another. There may be no camera but its own meanwhile.
class LoadingOverlay : public UiBase {
public:
    BOOST_DESCRIBE_CLASS(LoadingOverlay, (UiBase), (), (), ())

private:
    void Created() override { uiService().SetCameraRenderType(Camera::RenderType::Base); }
    void Destroyed() override { uiService().SetCameraRenderType(Camera::RenderType::Overlay); }
};

} // namespace Korvane::Client
