/*
 * Keeps a row of slot views in step with a team's heroes. On a change the views are first
 * reordered to follow heroes that moved, then only slots whose hero still differs are filled anew.
 * A view's index in `_slotViews` is thus its current place in the team, while its banner and swap
 * lock travel with it until SetRequired runs again. Initialize must come before a hero is shown,
 * because the views need the colours and callbacks it hands them.
 */
#include "client/map/preparation/team/HeroTeamPresenter.h"
#include "client/foundation/settings/ColorSettings.h"
#include "client/services/roster/TeamService.h"
#include "common/lists/Lists.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

// The result points into `results`, so it is valid only while that vector is alive and unchanged.
const DungeonRequiredHeroResult* FindRequirement(const RequiredHeroes& results,
                                                 const std::shared_ptr<CharacterModel>& hero) {
    const auto found = std::ranges::find(results, hero, &DungeonRequiredHeroResult::CharacterModel);
    return found == results.end() ? nullptr : &*found;
}

static std::string GetRequirementTitle(DungeonRequirementTagType tagType, const std::string& tagName) {
    switch (tagType) {
    case DungeonRequirementTagType::Unknown:
        return "";
    case DungeonRequirementTagType::SpecificHero:
        return "Required Hero";
    case DungeonRequirementTagType::Race:
    case DungeonRequirementTagType::Color:
    case DungeonRequirementTagType::Team:
        return GetTagDisplayName(tagName) + " required";
    }
    throw NotImplementedException("Doesn't have matching requirement string for type");
}

/// Exchanges two slots of the row; each slides from its old place to the new one.
static void SwapPlaces(SceneObject& first, SceneObject& second) {
    // Positions are offsets from the layout place. With places 0 and 100 and no offsets the
    // distance is 100: `first` gets offset -100 and place 100, so it still appears at 0 until the
    // tween takes the offset back to 0.
    const float distance = second.layoutPosition.x - first.layoutPosition.x;
    first.position.x -= distance;
    second.position.x += distance;
    std::swap(first.layoutPosition, second.layoutPosition);
    for (auto* slot : {&first, &second}) {
        KillTweens(*slot);
        Tween::To(*slot, SubField{&Transform::position, &vec3::x}, 0, 0.25, {.ease = Ease::OutCubic});
    }
}

void HeroTeamPresenter::Initialize(std::function<void(int)> slotClicked, std::function<void(bool)> isFullyLoaded) {
    const auto reportLoading = [this, isFullyLoaded](CharacterLoadingState) {
        isFullyLoaded(std::ranges::none_of(_slotViews, [](const auto& view) { return view->IsLoading(); }));
    };
    const auto colorSettings = ColorSettingsLoader().Load();
    // The index is looked up at the click and not stored, because swaps move the views within
    // `_slotViews`.
    for (const auto& view : _slotViews)
        view->Initialize(colorSettings, [=, this] { slotClicked(IndexOf(_slotViews, view)); }, reportLoading);
}

void HeroTeamPresenter::Terminate() {
    _charactersChanged.End();
    for (const auto& view : _slotViews) view->Terminate();
}

void HeroTeamPresenter::SetTeam(TeamModel& team) {
    _charactersChanged = team.CharactersChanged.Subscribe([this](auto&, const auto& current) {
        // Must run before ShowHeroes, which would otherwise find a different hero in each moved
        // slot and load the portraits again.
        HandleSwappedCharacters(current);
        ShowHeroes(current);
    });
    ShowHeroes(team.Characters());
}

void HeroTeamPresenter::HandleSwappedCharacters(const CharacterModels& current) {
    // When A, B, C becomes B, A, C, hero B is found in slot 1 at i = 0 and the two views swap; the
    // other places then match. Only later slots are searched, since the earlier ones are settled.
    for (std::size_t i = 0; i < current.size(); ++i)
        for (auto j = i + 1; j < _slotViews.size(); ++j)
            if (current[i] && _slotViews[j]->Character() == current[i]) {
                SwapPlaces(_slotViews[i]->object(), _slotViews[j]->object());
                std::swap(_slotViews[i], _slotViews[j]);
                break;
            }
}

void HeroTeamPresenter::ShowHeroes(const CharacterModels& heroes) const {
    for (std::size_t i = 0; i < _slotViews.size(); ++i) {
        auto& view = *_slotViews[i];
        view.object().SetSiblingIndex(i);
        if (i < heroes.size() && heroes[i] != view.Character()) view.Set(heroes[i]);
    }
}

void HeroTeamPresenter::SetRequired(const RequiredHeroes& results) const {
    for (const auto& view : _slotViews) {
        const auto* result = FindRequirement(results, view->Character());
        const auto tagType = result ? result->TagType : DungeonRequirementTagType::Unknown;
        const bool isSpecific = tagType == DungeonRequirementTagType::SpecificHero;
        view->SetRequiredBanner(tagType != DungeonRequirementTagType::Unknown, isSpecific,
                                GetRequirementTitle(tagType, result ? result->TagName : ""));
        view->SetSwapLock(isSpecific);
    }
}

void HeroTeamPresenter::SetSelectedSlot(int slotIndex, BattleSelectionType type) const {
    // The selected slot keeps the marks it has, so those of an earlier selection need
    // ClearSelection first.
    for (int i = 0; i < std::ssize(_slotViews); ++i)
        if (i != slotIndex) _slotViews[i]->SetSwapVisuals(type);
}

void HeroTeamPresenter::ClearSelection() const {
    for (const auto& view : _slotViews) view->SetSwapVisuals({});
}

} // namespace Korvane::Client
