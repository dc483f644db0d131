#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/presentation/fighter_effects/RecolorableEffect.h"
#include "client/presentation/fighters/CharacterWeaponController.h"
#include "client/presentation/fighters/RotateTowardsCamera.h"
#include "client/presentation/heroes/ViewLoaders.h"
#include "engine/render/renderers/SpriteRenderers.h"
#include "engine/stage/Collider.h"
#include "engine/stage/Light.h"
#include "engine/stage/ParticleRenderer.h"
#include "tests/client/Game.h"
#include "tests/client/TempContent.h"
#include <glm/geometric.hpp>

namespace Korvane::Client {

struct CharacterViewTest : GameplayTest {
    const TempContent content;

    /// Loads a hero's view with these changes to its template.
    CharacterView& LoadWith(const std::string& overrides) {
        content.Write("bundles/test3d/ID_Character_Visual",
                      R"({ "use": "bundles/bram3d/ID_Character_Visual", )" + overrides + " }");
        Begin();
        return GetService<CharacterViewLoader>().Load("Test");
    }
    static const Material& MaterialOf(const CharacterView& view) {
        return *view.Components().SkinnedMeshRenderers.at(0)->materials.at(0);
    }
};

TEST_F(CharacterViewTest, ColourAndStealthReachOnlyItsOwnMaterialsAndEffects) {
    auto& view = LoadWith(R"("children": [ { "name": "Glow", "active": false, "Light": {}, "ParticleRenderer": {},
        "RecolorEffectLight": { "_colorData": { "Green": "#123456" } },
        "RecolorEffectByGradientMap": { "_gradientData": "resources/Settings/EffectGradients" } } ])");
    const auto& other = GetService<CharacterViewLoader>().Load("Test");
    view.SetColor(CharacterColor::Green);
    view.SetStealth(0.5f);

    EXPECT_EQ(*MaterialOf(view).floats.Get("_Element"), 3);
    EXPECT_EQ(MaterialOf(view).shader, "Korvane/Character Stealth");
    EXPECT_TRUE(MaterialOf(view).HasProperty("_Stealth") && MaterialOf(view).HasProperty("_Element"));
    EXPECT_EQ(MaterialOf(other).shader, "Korvane/Character Matcap");
    const auto& glow = *view.object().Find("Glow");
    EXPECT_EQ(glow.Get<Light>()->color.ToHex(), "123456FF");
    EXPECT_EQ(*glow.Get<Renderer>()->material().textures.Get("_Gradient"),
              Resources::Load<GradientMapSelectorData>("Settings/EffectGradients")->GreenGradient);
    view.SetStealth(0);
    EXPECT_EQ(MaterialOf(view).shader, "Korvane/Character Matcap");
}

TEST_F(CharacterViewTest, EffectTemplatesWithAComponentGetAPool) {
    content.Write("parts/Bare", "{}");
    LoadWith(
        R"("children": [ { "name": "Effects", "CharacterEffectManager": { "_effectsPrefabs": ["parts/combat/Dust", "parts/Bare"] } } ])");
    EXPECT_TRUE(GetService<IGameObjectPoolService>().GetObject<Component>("Dust"));
    EXPECT_FALSE(GetService<IGameObjectPoolService>().GetObject<Component>("Bare"));
}

TEST_F(CharacterViewTest, YawTowardsTheCameraIsWeakenedByTimelines) {
    auto& view = LoadWith(R"("CharacterView": { "_data": { "RotationOffset": 30 } })");
    const struct {
        bool active, flipped;
        float timelineWeight, yaw;
    } cases[] = {
        {true, false, 0, 30}, {true, true, 0, 330}, {true, false, 0.5f, 15}, {true, false, 1, 0}, {false, true, 0, 0}};
    for (const auto& [active, flipped, timelineWeight, yaw] : cases) {
        view.object().position.x = 2; // away from the look-at point
        view.SetRotationTowardsCamera(active, flipped);
        view.Components().RotateTowardsCamera->SetDisableByTimeline(timelineWeight);
        Frame();
        EXPECT_NEAR(view.CharacterRoot().angles.y, yaw, 0.01);
    }
}

TEST_F(CharacterViewTest, WeaponCanBeHiddenAndPulledOutOfTheHand) {
    auto& view = LoadWith(R"("name": "Test")");
    auto& weapons = *view.Components().WeaponController;
    const auto& carried = *view.object().Find("Carried");
    const vec3 inHand = carried.WorldPosition(), away(3, 4, 0);
    weapons.RightWeapon().WorldNode->SetWorldPosition(away);
    weapons.LerpTowardsWorld(true, 1);
    Frame();
    EXPECT_LT(glm::distance(carried.WorldPosition(), away), 0.01f);
    weapons.LerpTowardsWorld(true, 0);
    weapons.SetWeaponArtActive(false);
    Frame();
    EXPECT_LT(glm::distance(carried.WorldPosition(), inHand), 0.1f);
    EXPECT_FALSE(carried.active());
}

TEST_F(CharacterViewTest, HornIsHiddenInThisGameAndRotatorSpinsInGameTime) {
    const auto& view = LoadWith(R"("CharacterHornView": { "_horn": "Horn" },
        "children": [ { "name": "Horn" }, { "name": "Halo", "Rotator": { "speed": [0, 60, 0] } } ])");
    EXPECT_FALSE(view.object().Find("Horn")->active());
    world.timeScale = 0.5f;
    Wait(1);
    EXPECT_NEAR(view.object().Find("Halo")->angles.y, 30, 1.5);
}

TEST_F(CharacterViewTest, MirroringTurnsEffectsOrAsksThem) {
    auto& view = LoadWith(R"("children": [ { "name": "Plain", "angles": [0, 60, 0], "ParticleSystem": {} },
        { "name": "Custom", "ParticleSystem": {}, "ParticleRenderer": {},
          "RotateEffectWhenMirrored": { "_rotationMethod": "Rotate180AlongY", "_flipX": true } } ])");
    view.FlipParticleSystems();
    EXPECT_NEAR(view.object().Find("Plain")->Forward().z, 1, 0.001);
    EXPECT_NEAR(view.object().Find("Custom")->Forward().z, -1, 0.001);
    EXPECT_TRUE(view.object().Find("Custom")->Get<ParticleRenderer>()->flipX);
}

TEST_F(CharacterViewTest, AutoSetupMakesABareModelUsable) {
    content.Write("parts/Bare",
                  R"({ "CharacterView": { "_data": { "Height": 0 } }, "children": [ { "name": "Model", "children": [
        { "name": "Reference", "children": [ { "name": "Head", "Billboard": { "size": [1, 2.5] } } ] } ] } ] })");
    Begin();
    auto& view = *Copy(Content::Get().Template("parts/Bare")).Get<CharacterView>();
    view.AutoSetup();
    view.Initialize();
    view.SetLandingSkillPositions({1, 2, 3}, {4, 5, 6});
    view.TriggerAnimation("HurtTrigger");
    EXPECT_EQ(view.object().Find("Locators/TargetLocator")->WorldPosition(), vec3(4, 5, 6));
    EXPECT_EQ(view.ParticleHitPosition().name, "Head");
    EXPECT_EQ(view.CharacterRoot().name, "Reference");
    EXPECT_EQ(view.Data().Height, 2.5f);
    EXPECT_TRUE(view.object().GetInChildren<CapsuleCollider>());
}

} // namespace Korvane::Client
