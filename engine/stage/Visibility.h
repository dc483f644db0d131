#pragma once
#include "engine/scene/SceneObject.h"

namespace Engine {

class Renderer;

/// Reports when a renderer enters the view of any camera, and when it has left them all. It goes by the renderer's
/// bounds, so it works whether or not frames are drawn. A renderer counts as visible until it is found not to be.
class Visibility : public Component {
public:
    Event<> BecameVisible, BecameInvisible;

    /// The component that watches this renderer; it is added to the renderer's object on first use.
    static Visibility& Of(Renderer& renderer);

private:
    void LateUpdated() override;
    void Disabled() override { SetVisible(false); }
    void SetVisible(bool visible);

    Ref<Renderer> _renderer;
    bool _visible = true;
};

} // namespace Engine
