#include "client/presentation/cards/CardCharacterPose.h"
#include "client/presentation/cards/CardViewPoolAdapter.h"
#include "client/presentation/heroes/CharacterCardLoader.h"
#include "engine/assets/Resources.h"
#include "tests/client/combat/hud/HandTest.h"

namespace Korvane::Client {

struct CardViewTest : BattlefieldTest {
    static auto CreatePool(std::span<const char* const> names) {
        CharacterModels heroes;
        for (const auto* name : names) heroes.push_back(App::Hero(name));
        return GetService<CardViewPoolAdapterFactory>().Create(Resources::Load<CardView>("UI/Cards/Card"), heroes);
    }
};

TEST_F(CardViewTest, EveryActiveAbilityOfAHeroHasItsOwnPose) {
    Begin();
    const auto pool = CreatePool(Heroes);
    std::set<const Texture*> poses;
    for (const auto* name : Heroes)
        for (const auto& id : App::Hero(name)->Blueprint->ActiveAbilityIds)
            poses.insert(pool->GetCharacterPose(id).Base.get());
    EXPECT_EQ(poses.size(), 48u);
}

TEST_F(CardViewTest, ReusedViewShowsOnlyItsNewCard) {
    Begin();
    const auto pool = CreatePool(std::span(Heroes).first(2));
    auto& parent = SceneObject::Make("Cards");
    auto& card = pool->Get(AsGuid("Bram/Everything Soup"), AbilitySubType::Defensive, true, parent);
    card.DisableCardState();
    card.DisplayCardAdvantage();
    card.MoveToUnselectedPosition();
    Wait(0.1);
    pool->Return(card);
    EXPECT_THROW(pool->Return(card), KeyNotFoundException);
    EXPECT_THROW(pool->Get(AsGuid("Mogga/Warm Soup"), {}, false, parent), NullReferenceException);

    const auto thwack = AsGuid("Fenna/Solid Thwack");
    ASSERT_EQ(&pool->Get(thwack, AbilitySubType::Attack, false, parent), &card);
    Wait(0.5);
    for (const auto* part : {"Lock", "Advantage", "Ultimate", "Shine"})
        EXPECT_FALSE(card.object().Find(part)->active()) << part;
    EXPECT_EQ(card.object().Find("Body")->position, vec3(0));
    EXPECT_EQ(card.object().GetInChildren<GraphicGroup>()->overlayColor.a, 0);
    EXPECT_EQ(card.object().GetInChildren<RawImage>()->material->textures["_ColorMap"],
              pool->GetCharacterPose(thwack).Colors[0]);
}

TEST_F(CardViewTest, BakedPoseReplacesThePosedMeshes) {
    Begin();
    auto& page = Copy(*Content::Get().Find<SceneObject>("gallery/battle/BakedPose"));
    const auto flag = page.Find("Weapon")->Get<MeshRenderer>()->mesh;
    Wait(1.1);
    EXPECT_FALSE(page.Find("Weapon"));
    const auto baked = page.Find("StaticWeapon")->Get<MeshRenderer>();
    EXPECT_EQ(baked->mesh->vertices, flag->poses[0]);
    EXPECT_EQ(baked->sortingLayer, "Cards");
    EXPECT_EQ(baked->materials.at(0)->shader, "Hidden/Character Card");
}

} // namespace Korvane::Client
