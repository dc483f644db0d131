#pragma once
#include "client/foundation/state/ServiceBase.h"
#include "client/services/dungeons/EntryRequirementsValidator.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
class ICharacterService;
class TeamService;

struct DungeonModel {
    std::shared_ptr<const Dungeon> Blueprint;
    EntryRequirementsModels Requirements; // never empty

    /// Refers to the team that was validated last.
    bool CanEnter() const;
    int CalculateCost(int numBattles) const { return numBattles * Blueprint->Cost.ResourceAmount; }
};

class DungeonService : public ServiceBase<Dungeon, std::string, DungeonModel> {
public:
    DungeonService(const Gateway::ApiGatewayClient& gateway, IPlayerProfileService& profile);

    const Client::EntryRequirementsValidator EntryRequirementsValidator;

    /// Validates the player's team against every dungeon. Heroes change, so call it whenever the map is built.
    void ValidateRequirements(const TeamService& teams) const;
    void ValidateRequirements(const DungeonModel& dungeon, const CharacterModels& heroes) const {
        EntryRequirementsValidator.ValidateRequirements(dungeon.Requirements, heroes);
    }
    const DungeonRewards& GetRewardsMultiplayerDungeon(const std::string& dungeonId) const {
        return Get(dungeonId)->Blueprint->Rewards;
    }

private:
    Task<> CacheModelsAsync(Task<Items> items) override;
    const Gateway::ApiGatewayClient& _gateway;
};

// ---- dungeon queries for the UI

/// The boss of its last wave, else the first enemy there.
std::shared_ptr<CharacterModel> GetDungeonEnemyRepresentative(const DungeonModel& dungeon,
                                                              const ICharacterService& characters);
CharacterColor GetDungeonEnemyRepresentativeColor(const DungeonModel& dungeon, const ICharacterService& characters);

enum class DungeonRequirementTagType { Unknown, SpecificHero, Race, Color, Team };
DungeonRequirementTagType GetTagType(std::string_view tag);
/// "Orc" for "Race_Orc". A text that is no tag of a known type stays as it is.
std::string GetTagDisplayName(const std::string& tag);

/// A hero with a tag that a dungeon requires.
struct DungeonRequiredHeroResult {
    std::shared_ptr<Client::CharacterModel> CharacterModel;
    std::string TagName;
    DungeonRequirementTagType TagType{};
    std::shared_ptr<EntryRequirementsModel> RequirementModel;
};
/// A hero appears once per matching tag.
std::vector<DungeonRequiredHeroResult> GetRequirementMatchingHeroes(const DungeonModel& dungeon,
                                                                    const ICharacterService& characters);

} // namespace Korvane::Client
