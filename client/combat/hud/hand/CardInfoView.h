#pragma once
#include "engine/animation/tween/Tween.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

/// The bubble with the name and the description of a held card. Its parent has the cards' coordinates.
class CardInfoView : public Component {
public:
    void Set(std::string title, std::string description);
    /// Opens it over the card, or as near to it as fits on the screen.
    void Show(vec2 cardPosition);
    void Hide();
    BOOST_DESCRIBE_CLASS(CardInfoView, (Component), (), (), (_title, _description, _container))

private:
    void KeepOnScreen();
    void StartTween(float start, float end, Callback onEnd = {});

    Ref<Label> _title, _description;
    Ref<SceneObject> _container;
    Tween _tweener;
    bool _isShown = false;
};

} // namespace Korvane::Client
