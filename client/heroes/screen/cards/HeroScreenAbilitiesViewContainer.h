#pragma once
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
using namespace Engine;
class CardView;
class HeroScreenAbilityView;

/// The medal buttons, which choose the level that the cards and their descriptions show.
class HeroScreenAbilitiesViewContainer : public Component {
public:
    enum class FrameType { Bronze = 1, Silver, Gold, Ultimate };

    /// One card for each ability view, in their order. The last one is the ultimate, which keeps its frame.
    void Init(std::vector<Ref<CardView>> cards);
    void ShowBronzeFrames() const { ShowFrames(FrameType::Bronze, *_bronzeFrameButton); }
    void ShowSilverFrames() const { ShowFrames(FrameType::Silver, *_silverFrameButton); }
    void ShowGoldFrames() const { ShowFrames(FrameType::Gold, *_goldFrameButton); }
    BOOST_DESCRIBE_CLASS(HeroScreenAbilitiesViewContainer, (Component), (), (),
                         (_bronzeFrameButton, _silverFrameButton, _goldFrameButton, _heroScreenAbilityViews, _marker))

private:
    void Created() override;
    void ShowFrames(FrameType frame, const Button& button) const;

    Ref<Button> _bronzeFrameButton, _silverFrameButton, _goldFrameButton;
    std::vector<Ref<HeroScreenAbilityView>> _heroScreenAbilityViews;
    Ref<SceneObject> _marker;
    std::vector<Ref<CardView>> _cards;
};

} // namespace Korvane::Client
