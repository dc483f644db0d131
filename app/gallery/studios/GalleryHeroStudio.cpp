#include "app/gallery/studios/GalleryHeroStudio.h"
#include "client/presentation/fighters/CharacterView.h"
#include "client/presentation/studio/PhotoStudio.h"
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"
#include "engine/ui/controls/Button.h"

namespace Korvane {
using namespace Client;

void GalleryHeroStudio::Started() {
    _presenter->Initialize(PhotoStudioType::Hero);
    _effect = _presenter->View().PhotoStudio()->object().GetInChildren<LevelUpEffect>(true);
    Listen(_next->Clicked, [this] { ShowNextHero(); });
    Listen(_levelUp->Clicked, [this] { Upgrade(LevelUpEffect::Type::LevelUp); });
    Listen(_promote->Clicked, [this] { Upgrade(LevelUpEffect::Type::StarUp); });
    ShowNextHero();
}

void GalleryHeroStudio::ShowNextHero() {
    const auto& [id, color] = _heroes.at(_nextHero++ % _heroes.size());
    _effect->SetColor(color);
    _presenter->Set(id, color);
}

void GalleryHeroStudio::Upgrade(LevelUpEffect::Type type) const {
    _presenter->CharacterView()->TriggerAnimation("LevelUpTrigger");
    _effect->LevelUp(type);
}

} // namespace Korvane
