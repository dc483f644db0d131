#pragma once
#include "client/presentation/fighters/CharacterView.h"
#include "engine/animation/timeline/Timeline.h"

namespace Korvane {
using namespace Engine;

/// Plays an ability's timeline on a character again and again, without a battle.
class GalleryShow : public Component {
public:
    Ref<Client::CharacterView> caster;
    Model::CharacterColor color = Model::CharacterColor::Blue;
    Client::TargetViews targets;              // the first is the selected one
    std::shared_ptr<const Timeline> timeline; // defaults to the attack
    BOOST_DESCRIBE_CLASS(GalleryShow, (Component), (caster, color, targets, timeline), (), ())

private:
    void Started() override { Start(Repeat()); }
    Routine Repeat();
};

} // namespace Korvane
