#include "client/combat/hud/bars/CharacterBar.h"
#include "client/combat/hud/bars/CombatText.h"
#include "client/combat/hud/bars/SegmentGenerator.h"
#include "client/combat/hud/overlays/LandingAbilityOverlay.h"
#include "client/foundation/messages/TinyMessengerService.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/screens/IUiService.h"
#include "engine/assets/Content.h"
#include "engine/ui/controls/Button.h"
#include "tests/client/Game.h"

namespace Korvane::Client {
using testing::ElementsAre;

static std::vector<int> TicksOf(const SegmentGenerator& generator, float value, float perSegment = 250) {
    Texture strip(100, 1);
    generator.GenerateTexture(value, strip, perSegment);
    std::vector<int> ticks;
    for (int x = 0; x < 100; ++x)
        if (strip.Pixel(x, 0).r > 0) ticks.push_back(x);
    return ticks;
}

TEST(SegmentGenerator, PlacesTicksBetweenTheMargins) {
    const std::pair<float, std::vector<int>> cases[] = {
        {0, {}},
        {400, {}},
        {401, {50}},
        {3500, {12, 25, 37, 50, 62, 75, 87}},
        {20001, {7, 14, 21, 28, 35, 42, 50, 57, 64, 71, 78, 85, 92}},
        {2e8f, {}},
    };
    for (const auto& [health, ticks] : cases) EXPECT_EQ(TicksOf(HealthSegmentGenerator(), health), ticks) << health;
    EXPECT_THAT(TicksOf(SegmentGenerator(), 2100, 1000), ElementsAre(47, 95)); // it has no right margin
}

struct BarsTest : GameplayTest {
    BarsTest() { Begin(); }

    template <class T> T& Take(const std::string& name) {
        auto& pools = GetService<IGameObjectPoolService>();
        pools.AddPool(*Content::Get().Template("parts/combat/Buff").Get<BuffView>(), "Buff");
        pools.AddPool(*Content::Get().Template("parts/combat/" + name).Get<T>(), name);
        return *pools.GetObject<T>(name, GetService<IUiService>().UiContainer());
    }
    static float WidthOf(const CharacterBar& bar, const char* stretch) { return bar.object().Find(stretch)->size.x; }
};

TEST_F(BarsTest, ShieldWidensTheFullSizeAndATrailFollowsALoss) {
    auto& bar = Take<CharacterBar>("CharacterBar");
    bar.SetHealth(0, 0, false);
    EXPECT_EQ(WidthOf(bar, "Current"), 0); // without a full size it is empty

    bar.SetHealth(1000, 1000, false);
    const auto& fill = *bar.object().Find("Current")->Get<Image>();
    const Color healthy = fill.color;
    bar.SetShield(250);
    EXPECT_FLOAT_EQ(WidthOf(bar, "Current"), 152 * 0.8f);
    EXPECT_FLOAT_EQ(WidthOf(bar, "Shield"), 152 * 0.2f);
    bar.SetShield(0);
    bar.SetHealth(250, 0, true);
    Frame();
    EXPECT_FLOAT_EQ(WidthOf(bar, "Current"), 38);
    EXPECT_NE(fill.color, healthy);
    const auto& trail = *bar.object().Find("Lost")->Get<Image>();
    EXPECT_GT(trail.fill, 0.9f);
    Wait(1);
    EXPECT_FLOAT_EQ(trail.fill, 0.25f);

    bar.SetHealth(4, 0, false);
    EXPECT_FLOAT_EQ(WidthOf(bar, "Current"), 152 * 0.004f);
    EXPECT_TRUE(bar.object().Find("Sliver")->active()); // who lives has a bar that can be seen
    bar.SetHealth(0, 0, false);
    EXPECT_FALSE(bar.object().Find("Sliver")->active());
}

TEST_F(BarsTest, EmptyBarHidesUnlessItIsRefilledInTime) {
    auto& bar = Take<CharacterBar>("CharacterBar");
    bar.SetHealth(100, 100, false);
    bar.SetHealth(0, 0, true);
    Frame();
    bar.SetHealth(30, 0, true);
    Wait(1);
    EXPECT_TRUE(bar.object().active());
    bar.SetHealth(0, 0, true);
    Wait(1);
    EXPECT_FALSE(bar.object().active());

    bar.DisableCharacterBar();
    bar.ShowHealthBar();
    EXPECT_FALSE(bar.object().active());
}

TEST_F(BarsTest, ShowsThreeIconsAndUpdatesThoseThatAreShown) {
    auto& bar = Take<CharacterBar>("CharacterBar");
    const auto numbers = [&](const char* anchor) {
        std::string text;
        for (const auto& label : bar.object().Find(anchor)->GetAllInChildren<Label>()) text += label->text;
        return text;
    };
    for (const auto* id : {"A", "B", "C", "D"}) bar.AddBuff(id, nullptr, 2);
    bar.AddBuff("B", nullptr, 0);
    EXPECT_EQ(numbers("Statuses"), "313");
    bar.RemoveBuff("A");
    bar.RemoveBuff("D");
    EXPECT_EQ(numbers("Statuses"), "13");

    bar.AddSpecialBuff(nullptr, 1);
    bar.AddSpecialBuff(nullptr, 4);
    EXPECT_EQ(numbers("Special"), "5");
    ReturnToPool(bar);
    EXPECT_EQ(numbers("Statuses") + numbers("Special"), "");
}

TEST_F(BarsTest, UltimateDotsLightOneAfterAnotherAndNotAfterTheChargeIsSpent) {
    auto& bar = Take<CharacterBar>("CharacterBar");
    const auto lit = [&] {
        return std::ranges::count_if(bar.object().GetAllInChildren<Toggle>(), [](auto& dot) { return dot->on(); });
    };
    bar.SetUltimate(5);
    Wait(0.06);
    EXPECT_EQ(lit(), 2);
    bar.SetUltimate(1);
    Wait(1);
    EXPECT_EQ(lit(), 1);
}

TEST_F(BarsTest, TextIsColouredByItsControllerAndCanBeRestarted) {
    auto& text = Take<CombatText>("CombatText");
    const auto& label = *text.object().GetInChildren<Label>(true);
    text.Show("12", {}, 0, "Heal");
    EXPECT_GT(label.bottomColor->g, label.bottomColor->r);
    Wait(0.6);
    text.Show("34", {}, 0, "Unheard");
    EXPECT_EQ(label.bottomColor, Color());
    Wait(0.6);
    EXPECT_TRUE(text.object().active()); // the first animation has not returned it
    EXPECT_GT(label.object().position.y, 0);
    Wait(0.3);
    EXPECT_FALSE(text.object().active());
}

TEST_F(BarsTest, LandingOverlayTakesAColourlessHeroAndClosesItself) {
    auto& ui = GetService<IUiService>();
    auto& overlay = ui.Create<LandingAbilityOverlay>(UiId::LandingSkillOverlay);
    const auto& messenger = dynamic_cast<TinyMessengerService&>(GetService<ITinyMessengerService>());
    const int subscriptions = messenger.SubscriptionCount();
    for (const auto color : {Model::CharacterColor::Default, Model::CharacterColor::None})
        overlay.Set(nullptr, "Hello", color);
    EXPECT_EQ(messenger.SubscriptionCount(), subscriptions);
    overlay.Show();
    Wait(0.5);
    See("Hello");
    Wait(0.7);
    EXPECT_FALSE(IsOpen(UiId::LandingSkillOverlay));
}

} // namespace Korvane::Client
