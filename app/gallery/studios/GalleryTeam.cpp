/*
 * Gives the team rows under its object fixed sample characters when the component starts, with
 * models built in memory.
 */
#include "app/gallery/studios/GalleryTeam.h"
#include "client/services/roster/CharacterModel.h"

namespace Korvane {
using namespace Client;

void GalleryTeam::Started() {
    static constexpr struct {
        const char* assetId;
        CharacterColor color;
        int stars, combatRating;
    } Team[] = {{"Bram", CharacterColor::Blue, 3, 1240},
                {"Fenna", CharacterColor::Red, 5, 2815},
                {"Mogga", CharacterColor::Green, 7, 10460}};
    const auto rows = object().GetAllInChildren<LeaderboardPublicPlayerProfileTeamCharacter>();
    // The shorter of the two counts limits the loop: with five rows the last two stay as they are,
    // and with two rows Mogga is left out.
    for (std::size_t i = 0; i < std::min(rows.size(), std::size(Team)); ++i) {
        const auto blueprint = std::make_shared<Character>();
        const auto combatant = std::make_shared<PlayerCombatant>();
        blueprint->AssetId = Team[i].assetId;
        combatant->Color = Team[i].color;
        rows[i]->Init(CharacterModel(blueprint, combatant), Team[i].stars, Team[i].combatRating);
    }
}

} // namespace Korvane
