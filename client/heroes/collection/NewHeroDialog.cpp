/*
 * Fills a dialog with the unlocked hero's art, name and description, then lets the `ShowHero`
 * coroutine load the model and play the arrival. The close button is registered before the
 * coroutine starts, so the dialog can be closed while the model is loading.
 */
#include "client/heroes/collection/NewHeroDialog.h"
#include "client/presentation/fighters/CharacterView.h"
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"

namespace Korvane::Client {

void NewHeroDialog::InitializeInternal() {
    const auto& hero = *State().Hero->Blueprint;
    _frame->sprite = _art->GetRarityBorder(hero.HeroAttributes->Rarity);
    _ground->sprite = _art->GetItemBackground(hero.BaseColor);
    _heroName->text = hero.Name;
    _description->text = hero.Description;
    auto& width = _description->object().size.x;
    width = _description->PreferredSize(width).x; // so that the plate is as wide as the lines
    _characterViewPresenter->Initialize(PhotoStudioType::Hero);
    RegisterCloseButton(*_closeButton);
    Start(ShowHero());
}

void NewHeroDialog::Terminate() {
    // The coroutine has to stop first, or it could resume after a wait and use a presenter that is
    // already terminated.
    StopAll();
    _characterViewPresenter->Terminate();
    UiBase::Terminate();
}

Routine NewHeroDialog::ShowHero() {
    const auto& hero = *State().Hero->Blueprint;
    const bool isLoaded = co_await TryAwait(_characterViewPresenter->SetAsync(hero.AssetId, hero.BaseColor),
                                            "[NewHeroDialog] The hero's model could not be loaded");
    // The arrival plays even if loading failed, but the victory animation needs the character view
    // and is skipped then.
    _characterViewPresenter->Show(isLoaded);
    _arrival->Play();
    co_await Seconds{_leapTime};
    if (isLoaded) _characterViewPresenter->CharacterView()->TriggerAnimation("VictoryTrigger");
}

} // namespace Korvane::Client
