/*
 * Finds the room's characters and environments by menu name and packs them for the UI and the
 * teams. Both lookups share one linear search, whose results point into the asset's own vectors,
 * so changing those vectors invalidates them.
 */
#include "tools/test_room/TestRoomData.h"
#include <algorithm>

namespace Korvane::Tools {

static const TestRoomData::AssetData* FindByMenuName(const std::vector<TestRoomData::AssetData>& entries,
                                                     std::string_view menuName) {
    // The match is exact, including case, and the first entry wins if a name occurs twice.
    const auto found = std::ranges::find(entries, menuName, &TestRoomData::AssetData::MenuName);
    return found == entries.end() ? nullptr : &*found;
}

TestRoomData::UIContext TestRoomData::GetUIContext() const {
    // The animation lists are bound by reference, whereas the environment names below are copied.
    UIContext context{.CombatAnimations = _combatAnimations, .StandAnimations = _standAnimations};
    for (const auto& character : _characters) context.Characters.push_back(&character);
    for (const auto& environment : _environments) context.EnvironmentNames.push_back(environment.MenuName);
    return context;
}

TestRoomData::TeamContext TestRoomData::GetTeamContext() const {
    const auto lookUp = [this](const std::vector<std::string>& menuNames) {
        std::vector<CharacterEntry> entries;
        // An unknown name still adds a null, which keeps the places: known, unknown, known leaves
        // the last one third.
        for (const auto& menuName : menuNames) entries.push_back(GetCharacterAssetByMenuName(menuName));
        return entries;
    };
    return {lookUp(_startPlayerCharacters), lookUp(_startEnemyCharacters)};
}

CharacterEntry TestRoomData::GetCharacterAssetByMenuName(std::string_view menuName) const {
    return FindByMenuName(_characters, menuName);
}

std::optional<std::string> TestRoomData::GetEnvironmentAssetNameByMenuName(std::string_view menuName) const {
    const auto* environment = FindByMenuName(_environments, menuName);
    return environment ? std::optional(environment->AssetName) : std::nullopt;
}

} // namespace Korvane::Tools
