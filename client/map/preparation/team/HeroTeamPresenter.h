#pragma once
#include "client/map/preparation/team/HeroTeamSlotView.h"
#include "client/services/dungeons/DungeonService.h"

namespace Korvane::Client {
class TeamModel;

using RequiredHeroes = std::vector<DungeonRequiredHeroResult>;
/// The first requirement that names the hero; null if there is none.
const DungeonRequiredHeroResult* FindRequirement(const RequiredHeroes& results,
                                                 const std::shared_ptr<CharacterModel>& hero);

/// The row of a team's slots. When heroes change places their slots move with them, so no portrait is loaded again.
class HeroTeamPresenter : public Component {
public:
    /// `isFullyLoaded` is told whether no portrait is loading, whenever a slot's load begins or ends.
    void Initialize(std::function<void(int slotIndex)> slotClicked, std::function<void(bool)> isFullyLoaded);
    void Terminate();

    /// Fills the slots from the left. Those that are left over stay as they are.
    void ShowHeroes(const CharacterModels& heroes) const;
    /// Shows the team and follows its changes.
    void SetTeam(TeamModel& team);
    /// Gives each slot the banner of the requirement that its hero meets.
    void SetRequired(const RequiredHeroes& results) const;

    /// Marks the other slots.
    void SetSelectedSlot(int slotIndex, BattleSelectionType type) const;
    void ClearSelection() const;
    /// In world space.
    vec3 GetItemPosition(int slotIndex) const { return _slotViews.at(slotIndex)->object().WorldPosition(); }

    BOOST_DESCRIBE_CLASS(HeroTeamPresenter, (Component), (), (), (_slotViews))

private:
    void HandleSwappedCharacters(const CharacterModels& current);

    std::vector<Ref<HeroTeamSlotView>> _slotViews; // in team order
    Subscription _charactersChanged;
};

} // namespace Korvane::Client
