#pragma once
#include "engine/ui/controls/ScrollView.h"

namespace Korvane::Client {
using namespace Engine;

/// Scrolls a repeating background more slowly than the list in front of it.
class MainSceneBackgroundController : public Component {
    void Created() override;

    Ref<RawImage> _image;
    Ref<ScrollView> _scrollRect; // without it or its content, the background stands still
    Ref<SceneObject> _contentRect;
    BOOST_DESCRIBE_CLASS(MainSceneBackgroundController, (Component), (), (), (_image, _scrollRect, _contentRect))
};

/// While a list scrolls, keeps a container in it as much wider than its child as it was at first.
class ScrollViewElementContainerScaler : public Component {
    void Created() override;

    Ref<ScrollView> _scrollRect;
    Ref<SceneObject> _scrollRectContent, _parent, _child;
    BOOST_DESCRIBE_CLASS(ScrollViewElementContainerScaler, (Component), (), (),
                         (_scrollRect, _scrollRectContent, _parent, _child))
};

} // namespace Korvane::Client
