#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/heroes/collection/HeroCollectionListItemAssets.h"
#include "client/services/roster/CharacterModel.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
class PhotoStudioCharacterViewPresenter;

struct NewHeroState : UiState {
    std::shared_ptr<CharacterModel> Hero;
};

/// Celebrates a hero who has just been unlocked: the hero leaps out of a picture frame. A tap closes it at any time.
class NewHeroDialog : public UiBaseOf<NewHeroState> {
public:
    void Terminate() override;
    BOOST_DESCRIBE_CLASS(NewHeroDialog, (UiBaseOf<NewHeroState>), (), (),
                         (_characterViewPresenter, _art, _frame, _ground, _heroName, _description, _closeButton,
                          _arrival, _leapTime))

private:
    void InitializeInternal() override;
    Routine ShowHero();

    Ref<PhotoStudioCharacterViewPresenter> _characterViewPresenter;
    std::shared_ptr<const HeroCollectionListItemAssets> _art;
    Ref<Image> _frame, _ground;
    Ref<Label> _heroName, _description;
    Ref<Button> _closeButton;
    Ref<TimelinePlayer> _arrival;
    double _leapTime = 0; // when the hero leaves the frame, in seconds of that timeline
};

} // namespace Korvane::Client
