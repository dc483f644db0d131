#include "client/services/roster/ICharacterService.h"
#include "client/tutorial/combat_state/FtueCombatStateFactory.h"
#include "client/tutorial/combat_state/FtueReadOnlyConfigHandler.h"
#include "client/tutorial/directors/FtueAbilityResultFactory.h"
#include "gateway/ApiGatewayClient.h"
#include "model/heroes/ProgressionConfigs.h"
#include "model/heroes/StatsCalculator.h"
#include "tests/client/Game.h"

namespace Korvane::Client {
using Model::Stat;

TEST(FtueConfigHandlerTest, KeepsChangesToItsOwnDocumentsOnly) {
    const FtueReadOnlyConfigHandler configs;
    configs.Get<Model::UnlockingConfig>()->Thresholds.emplace_back();
    EXPECT_EQ(configs.Get<Model::UnlockingConfig>()->Thresholds.size(), 1);
    EXPECT_TRUE(FtueReadOnlyConfigHandler().Get<Model::UnlockingConfig>()->Thresholds.empty());
    EXPECT_NE(configs.Get<Model::StatsCalculationConfig>(), configs.Get<Model::StatsCalculationConfig>());
    EXPECT_THROW(configs.Get<Model::LevelingConfig>("UnlockingConfig"), InvalidCastException);
}

struct ScriptedDataTest : ServicesTest {
    Sandbox::LocalGateway gateway;
    Game game{data, gateway};

    static FtueCharacterPtr Named(const std::string& name) {
        auto character = std::make_shared<FtueCharacter>();
        character->Id = AsGuid(name);
        return character;
    }
};

TEST_F(ScriptedDataTest, RepositoryAdapterKeepsTheOrderOfTheCache) {
    const CharacterRepositoryAdapter characters(GetService<ICharacterService>());
    const auto all = characters.GetAll();
    EXPECT_THAT(characters.GetRange({all[2]->Id, AsGuid("Nobody"), all[0]->Id}), testing::ElementsAre(all[0], all[2]));
}

TEST_F(ScriptedDataTest, ResultSortsTheAuthoredEffectsByStat) {
    FtueCombatStateFactory factory(GetService<Gateway::ApiGatewayClient>().Blueprints(),
                                   GetService<ICharacterService>(), Guid());
    auto heroes = factory.CreatePlayerCombatants({Named("Bram"), Named("Ismene")});
    const Combat::CombatantList all{&heroes[0], &heroes[1]};
    FtueClassicAbilityExecutionDirectorBlueprint blueprint;
    for (const auto [stat, delta] :
         {std::pair(Stat::Health, 5), {Stat::Health, 0}, {Stat::Attack, 5}, {Stat::Shield, 5}, {Stat::Speed, 5}})
        blueprint.FtueAbilityEffects.push_back({.StatType = stat, .Delta = delta, .CharacterTarget = Named("Ismene")});

    const auto result = FtueAbilityResultFactory::Create(blueprint, {heroes[0], nullptr, {&heroes[1]}}, all);
    EXPECT_EQ(result->SelectedTarget, &heroes[1]);
    std::vector<std::string_view> causes;
    for (const auto& change : result->HealthModifications) causes.push_back(change->EffectController);
    EXPECT_THAT(causes, testing::ElementsAre("Heal", "Damage", "ModifyStat"));
    EXPECT_EQ(result->ShieldModifications.size(), 1);
    ASSERT_EQ(result->StatusEffectsModified.size(), 1);
    EXPECT_EQ(result->StatusEffectsModified[0].Target, &heroes[1]);

    blueprint.FtueAbilityEffects[0].StatType = Stat(42);
    EXPECT_THROW(FtueAbilityResultFactory::Create(blueprint, {heroes[0]}, all), NotImplementedException);
}

} // namespace Korvane::Client
