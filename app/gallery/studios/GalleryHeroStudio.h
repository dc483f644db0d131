#pragma once
#include "client/presentation/studio/hero/LevelUpEffect.h"

namespace Engine {
class Button;
}

namespace Korvane::Client {
class PhotoStudioCharacterViewPresenter;
}

namespace Korvane {
using namespace Engine;

/// Drives the Hero studio as the hero screen does, with a button for each thing that can happen to a hero.
class GalleryHeroStudio : public Component {
public:
    struct Hero {
        std::string id;
        Model::CharacterColor color{};
        BOOST_DESCRIBE_CLASS(Hero, (), (id, color), (), ())
    };
    BOOST_DESCRIBE_CLASS(GalleryHeroStudio, (Component), (), (), (_presenter, _next, _levelUp, _promote, _heroes))

private:
    void Started() override;
    void ShowNextHero();
    void Upgrade(Client::LevelUpEffect::Type type) const;

    Ref<Client::PhotoStudioCharacterViewPresenter> _presenter;
    Ref<Button> _next, _levelUp, _promote;
    std::vector<Hero> _heroes;
    std::size_t _nextHero = 0;
    Ref<Client::LevelUpEffect> _effect;
};

} // namespace Korvane
