#include "client/combat/hud/bars/StatusEffectsSettings.h"
#include "client/presentation/heroes/AbilityIconsLoader.h"
#include "client/presentation/heroes/CharacterCardLoader.h"
#include "client/presentation/heroes/CharacterExtensions.h"
#include "client/presentation/heroes/IconLoaders.h"
#include "client/presentation/heroes/ViewLoaders.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "client/services/roster/ICharacterService.h"
#include "engine/render/renderers/Renderer.h"
#include "sandbox/GameData.h"
#include "tests/client/Game.h"
#include "tests/client/TempContent.h"

namespace Korvane::Client {
using testing::ElementsAre, testing::HasSubstr;

struct CharacterAssetsTest : GameplayTest {
    static bool IsMagenta(const std::shared_ptr<const Sprite>& icon) {
        return icon->layers.at(0).top == Color(1, 0, 1);
    }
};

TEST_F(CharacterAssetsTest, EveryCharacterAndStatusEffectOfTheGameDataHasItsAssets) {
    Begin();
    const auto data = Sandbox::LoadGameData("sandbox/data");
    for (const auto& character : data->Characters.GetAll()) {
        const auto& id = character->AssetId;
        SCOPED_TRACE(id);
        const auto& view = GetService<CharacterViewLoader>().Load(id);
        const auto& timelines = *view.Components().TimelineChooser; // the first ability is the attack
        EXPECT_TRUE(timelines.AttackTimeline());
        EXPECT_EQ(timelines.AbilityTimelines().size() + 1, character->ActiveAbilityIds.size());
        EXPECT_TRUE(Await(GetService<ICharacterIconLoader>().LoadAsync(id)));
        EXPECT_TRUE(GetService<CharacterAvatarIconLoader>().Load(id));
        for (const auto type : {AbilityType::Active, AbilityType::Landing})
            EXPECT_TRUE(
                std::ranges::none_of(GetService<AbilityIconsLoader>().LoadAbilityIcons(*character, type), IsMagenta));
        if (character->HeroAttributes) EXPECT_EQ(LandingAbilityTextureLoader().LoadPortraitTexture(id)->width(), 0);
    }
    for (const auto& effect : StatusEffectsSettingsLoader().Load()->StatusEffects)
        EXPECT_EQ(GetService<IStatusEffectsIconLoader>().Load(effect.AssetId), effect.Icon) << effect.AssetId;
}

TEST_F(CharacterAssetsTest, EachAbilityGetsExactlyOneIconAndTheLastOneAPose) {
    const TempContent content;
    content.Write("bundles/test2d/AbilityIcons", R"({ "type": "AbilityIconsCollection",
        "Actives": ["battle/abilities/boo", "battle/abilities/oops"], "Landings": ["battle/abilities/boo"] })");
    content.Write("bundles/test2d/Cards",
                  R"({ "type": "CardIconsCollection", "Cards": [{ "name": "First" }, { "name": "Last" }] })");
    Begin();
    Character character;
    character.AssetId = "Test";
    character.ActiveAbilityIds.resize(3);
    const auto& icons = GetService<AbilityIconsLoader>();
    const auto actives = Await(icons.LoadAbilityIconsAsync(character, AbilityType::Active));
    ASSERT_EQ(actives.size(), 3u);
    EXPECT_EQ(actives[1]->name, "oops");
    EXPECT_TRUE(IsMagenta(actives[2]));
    EXPECT_TRUE(icons.LoadLandingAbilityIcon(character).empty());
    EXPECT_THROW(icons.LoadAbilityIcons(character, AbilityType::Special), ArgumentOutOfRangeException);

    const auto& cards = GetService<ICharacterCardLoader>();
    EXPECT_EQ(cards.Load("Test", 2)->name, "Last");
    EXPECT_FALSE(cards.Load("Test", 0) || Await(cards.LoadAsync("Test", 3)) || cards.Load("DustBunny", 1));
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("for 0 ability"), HasSubstr("for 3 ability"),
                                             HasSubstr("Not found poses for in the bundle dustbunny2d")));
}

TEST_F(CharacterAssetsTest, ViewLoadersSwapShadersAndReportMissingViews) {
    Begin();
    const auto shaderOf = [](const CharacterView& view) {
        return view.Components().SkinnedMeshRenderers.at(0)->materials.at(0)->shader;
    };
    HdrCharacterViewLoader hdr(GetService<CharacterViewLoaderSettings>());
    EXPECT_EQ(shaderOf(*Await(hdr.LoadAsync("Ismene"))), "Korvane/Character Matcap HDR");
    auto& loader = GetService<CharacterViewLoader>();
    EXPECT_EQ(shaderOf(loader.Load("Ismene")), "Korvane/Character Matcap");
    EXPECT_THROW(loader.Load(""), ArgumentException);
    EXPECT_THROW(MerchantViewLoader().Load("DustBunny"), NullReferenceException);
}

TEST_F(CharacterAssetsTest, SharedAbilityHasTheColourOfEachOfItsHeroes) {
    Begin();
    const auto& colors = GetService<HeroColorProvider>();
    EXPECT_EQ(colors.GetHeroColor(AsGuid("Fenna/Solid Thwack")), CharacterColor::Red);
    EXPECT_EQ(colors.GetHeroColor(AsGuid("Hedda/Solid Thwack")), CharacterColor::Purple); // not owned
    GetService<ICharacterService>().GetByCharacterId(AsGuid("Mogga"))->PlayerCombatant.Value()->Color =
        CharacterColor::Yellow;
    EXPECT_EQ(colors.GetHeroColor(AsGuid("Mogga/Good Morning!")), CharacterColor::Yellow);
    EXPECT_THROW(colors.GetHeroColor(AsGuid("Nibble")), InvalidOperationException);
}

} // namespace Korvane::Client
