/*
 * Fills one team slot from a hero and decides which marks it shows. Set writes the texts, stars
 * and colours directly, while the portrait loads in a coroutine that it does not await. Initialize
 * must run first, since Set uses the colours and the loading callback stored there. The marks
 * depend on the hero, the swap lock and the selection type together.
 */
#include "client/map/preparation/team/HeroTeamSlotView.h"
#include "client/foundation/settings/ColorSettings.h"
#include "client/foundation/text/Presentation.h"
#include "client/presentation/heroes/CharacterExtensions.h"

namespace Korvane::Client {

void HeroTeamSlotView::Initialize(std::shared_ptr<const ColorSettings> colorSettings, std::function<void()> clicked,
                                  std::function<void(CharacterLoadingState)> characterLoadingHandle) {
    _colorSettings = std::move(colorSettings);
    _characterLoadingHandle = std::move(characterLoadingHandle);
    Listen(_button->Clicked, std::move(clicked));
    _characterViewPresenter->Initialize(PhotoStudioType::Portrait);
    _stars->Initialize(_colorSettings);
    for (auto* part :
         {&_colorIcon->object(), &_stars->object(), &*_powerContainer, &*_requirementRoot, &*_teamContainer})
        part->SetActive(false);
    SetSwapVisuals({});
}

void HeroTeamSlotView::Terminate() {
    EndCoroutines();
    _characterViewPresenter->Terminate();
}

// ---- the hero

void HeroTeamSlotView::Set(std::shared_ptr<CharacterModel> hero) {
    // Stored first, because SetSwapVisuals reads it to decide whether the slot is dimmed.
    _character = std::move(hero);
    SetSwapVisuals({});
    if (!_character) return;
    const auto& combatant = *_character->PlayerCombatant.Value();
    SetViewModel(_character->Blueprint->AssetId, combatant.Color);
    SetStars(combatant.Stars);
    SetPower(combatant.Power);
    SetColors(combatant.Color);
    SetTeam(GetTeamTag(*_character));
    _nameText->text = GetFirstName(*_character->Blueprint);
}

// Loads run one after another: if B is set while A is loading, B waits, so A's late result cannot
// replace B's portrait. The id is taken by value because it must outlive that wait.
Task<> HeroTeamSlotView::SetViewModel(std::string characterAssetId, CharacterColor color) {
    _characterLoadingHandle(CharacterLoadingState::NotStarted);
    while (IsLoading()) co_await *_loadingTask;
    _characterLoadingHandle(CharacterLoadingState::Loading);
    _loadingTask = LoadPortrait(std::move(characterAssetId), color);
    co_await *_loadingTask;
    _characterLoadingHandle(CharacterLoadingState::Completed);
}

Task<> HeroTeamSlotView::LoadPortrait(std::string characterAssetId, CharacterColor color) {
    // Exceptions of the load end here, so after a failure SetViewModel still reports Completed and
    // a waiting load still gets its turn.
    try {
        co_await _characterViewPresenter->SetAsync(characterAssetId, color);
    } catch (...) {
        LogFailure("[HeroTeamSlotView] The portrait of " + characterAssetId, std::current_exception());
        _characterViewPresenter->Show(false); // or it would still show the previous hero
    }
}

void HeroTeamSlotView::SetStars(int stars) const {
    _stars->object().SetActive(true);
    _stars->SetProgress(stars);
}

void HeroTeamSlotView::SetPower(FixedPoint power) const {
    _powerContainer->SetActive(true);
    _powerText->text = ToPresentation(power);
}

void HeroTeamSlotView::SetColors(CharacterColor color) const {
    // Null when the settings have no palette for the colour: the icon is then hidden and the
    // gradients keep their last colour.
    const auto* palette = (*_colorSettings)[color];
    _colorIcon->object().SetActive(palette);
    if (!palette) return;
    _backgroundGradient->color = _foregroundGradient->color = palette->GraphicsColor;
    _colorIcon->sprite = palette->Icon;
}

void HeroTeamSlotView::SetTeam(const std::string& teamName) const {
    _teamContainer->SetActive(true);
    _teamText->text = teamName;
}

// ---- marks

void HeroTeamSlotView::SetRequiredBanner(bool active, bool showLock, const std::string& text) const {
    _requirementRoot->SetActive(active);
    _requiredBanner->text = text;
    _requirementLock->SetActive(showLock);
}

// The lock is read only here, so a change through SetSwapLock shows at the next call. An empty
// `type` equals no overlay's type and so turns all of them off; an empty, unlocked slot is dimmed
// whatever the type.
void HeroTeamSlotView::SetSwapVisuals(std::optional<BattleSelectionType> type) const {
    for (const auto& overlay : _swapOverlays)
        overlay.Overlay->SetActive(!_isSwapLocked && _character && type == overlay.BattleSelectionType);
    SetUnavailable(!_isSwapLocked && !_character);
}

void HeroTeamSlotView::SetUnavailable(bool value) const {
    object().alpha = value ? 0.5f : 1;
    _unavailableOverlay->SetActive(value);
    _backgroundGradient->object().SetActive(!value);
    _foregroundGradient->object().SetActive(!value);
}

} // namespace Korvane::Client
