#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/heroes/abilities/HeroScreenAbilitiesPresenter.h"
#include "client/heroes/ability_upgrade/AbilityGateView.h"
#include "client/heroes/ability_upgrade/AbilityUpgradeActiveAbilitiesContainer.h"
#include "client/heroes/ascension/HeroScreenAscension.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "client/services/progression/Ascension.h"
#include "client/services/roster/ICharacterService.h"
#include "combat_engine/state/AbilityState.h"
#include "engine/assets/Content.h"
#include "tests/client/Game.h"

namespace Korvane::Client {
using testing::ElementsAre;

/// Hosts the gallery's page of hero panels above the hub. Bram has tier 1 and the materials for the next but the
/// needle; Liss has tier 3, Hedda the last one, and Drubb is locked.
struct HeroPanelsTest : GameplayTest {
    Ref<SceneObject> page;
    std::vector<std::string> clicked;

    void Open(int needles = 0) {
        Begin(Sandbox::NewPlayer()
                  .Owns("Liss", {.tier = 3})
                  .Owns("Hedda", {.tier = 6})
                  .Has("ascension_color_blue", 4)
                  .Has("ascension_race_human", 3)
                  .Has("ascension_role_tank", 5)
                  .Has("ascension_catalyst", needles));
        page = Copy(Content::Get().Template("gallery/heroes/Panels"), GetService<IUiService>().UiContainer());
        Get<HeroScreenAbilitiesPresenter>().Initialize(RecordClick());
        Get<HeroScreenAscension>().Initialize([this] { clicked.push_back("Ascend"); });
    }
    template <class T> T& Get() { return *page->GetInChildren<T>(true); }
    decltype(AbilityViewDelegates::OnClick) RecordClick() {
        return [this](auto&, const Combat::AbilityState& state) { clicked.push_back(state.Ability->Name); };
    }
    static Guid LissAbility(std::size_t index) { return Hero("Liss")->Blueprint->ActiveAbilityIds.at(index); }
    static void SetLissAbilityLevel(std::size_t index, int level) {
        (*Hero("Liss")->PlayerCombatant.Value()->AbilityLevels)[LissAbility(index)] = level;
    }
    void SendAnimationEvent(const std::string& name) {
        GetService<ITinyMessengerService>().Publish(TriggerAnimationMessage(name));
        Frame();
    }
    void FillUpgradeList(const std::string& name) {
        auto& list = Get<AbilityUpgradeActiveAbilitiesContainer>();
        const auto hero = Hero(name);
        list.LevelCap = hero->PlayerCombatant.Value()->AscensionTier;
        list.Set(CreateAbilityStates(*hero, AbilityType::Active),
                 GetService<AbilityIconsLoader>().LoadActiveAbilityIcons(*hero->Blueprint), {.OnClick = RecordClick()});
        Frame();
    }

    std::vector<Ref<HeroScreenAbilityViewBase>> Views(const char* list) {
        return page->Find(list)->GetAllInChildren<HeroScreenAbilityViewBase>();
    }
    void TapView(const char* list, int index) {
        Frame();
        TapAt(ScreenCenter(Views(list).at(index)->object()));
    }
    /// For each view "L" if it is locked, then its segments: # won, o available, . disabled, ! marked as the next.
    std::string Bars(const char* list) {
        std::string text;
        for (const auto& view : Views(list)) {
            text += view->object().Find("Lock")->active() ? " L" : " ";
            for (const auto& segment : view->object().GetAllInChildren<AbilityLevelSegment>()) {
                const auto& image = *segment->object().Get<Image>();
                const auto top = image.sprite->layers.at(0).top;
                text += image.material ? '!' : top.r < 0.5f ? '.' : top.b < 0.5f ? '#' : 'o';
            }
        }
        return text.substr(1);
    }
    std::vector<std::string> Materials() {
        std::vector<std::string> texts;
        for (const auto* name : {"ColorMaterial", "RaceMaterial", "RoleMaterial", "Catalyst"})
            if (Sees(name)) texts.push_back(Find(name)->Find("Amount")->Get<Label>()->text);
        return texts;
    }
};

TEST_F(HeroPanelsTest, AbilitiesPanelShowsLevelsLocksAndTypes) {
    Open();
    auto& panel = Get<HeroScreenAbilitiesPresenter>();
    panel.Set(Hero("Drubb"));
    EXPECT_EQ(Bars("Actives"), "L#..... L#..... L#..... L#.....");
    TapView("Actives", 0);
    EXPECT_THAT(clicked, ElementsAre());

    Tap("PreviousType");
    See("First Stone");
    EXPECT_FALSE(Sees("Actives"));
    Tap("NextType");
    See("Actives");
    Tap("NextType");
    See("Passive");

    panel.Set(Hero("Liss")); // reuses the pooled views
    See("Active");
    EXPECT_EQ(Bars("Actives"), "#oo... #oo... #oo... #oo...");
    TapView("Actives", 1);
    TapView("Actives", 3); // a Special
    EXPECT_THAT(clicked, ElementsAre("Second Helping"));

    SetLissAbilityLevel(1, 2);
    SendAnimationEvent("UpdateTier");
    EXPECT_EQ(Bars("Actives"), "#oo... #oo... #oo... #oo...");
    SendAnimationEvent("UpdateAbilityLevel");
    EXPECT_EQ(Bars("Actives"), "#oo... ##o... #oo... #oo...");

    panel.Terminate();
    TapView("Actives", 0);
    EXPECT_EQ(clicked.size(), 1u);
}

TEST_F(HeroPanelsTest, PassiveViewReportsHoversButNoClicks) {
    Open();
    const auto& bram = *Hero("Bram"); // no hero has a passive ability, so his landing stands in
    Frame();
    Tap("NextType");
    Get<HeroScreenPassivelAbilitiesContainer>().Set(
        CreateAbilityStates(bram, AbilityType::Landing),
        GetService<AbilityIconsLoader>().LoadLandingAbilityIcon(*bram.Blueprint),
        {.HoverStart = RecordClick(), .OnClick = RecordClick(), .HoverEnd = [this] { clicked.push_back("end"); }});
    TapView("Passives", 0);
    Tap("PassiveAbility", 0.5);
    EXPECT_THAT(clicked, ElementsAre("Good Morning!", "end"));
}

TEST_F(HeroPanelsTest, UpgradeListKeepsItsViewsAndMarksTheNextLevel) {
    Open();
    auto& list = Get<AbilityUpgradeActiveAbilitiesContainer>();
    FillUpgradeList("Liss");
    const auto views = Views("UpgradeList");
    SetLissAbilityLevel(0, 3);
    FillUpgradeList("Liss");
    EXPECT_EQ(Views("UpgradeList"), views);

    list.SetAbilitiesAvailable(3);
    list.SelectAbilityView(LissAbility(1));
    EXPECT_EQ(Bars("UpgradeList"), "###... #!o... #oo... L#oo...");
    list.SelectAbilityView(LissAbility(0)); // at its cap
    EXPECT_EQ(Bars("UpgradeList"), "###... #oo... #oo... L#oo...");
    EXPECT_EQ(views[0]->object().Get<Image>()->color.r, 1);
    EXPECT_EQ(views[1]->object().Get<Image>()->color.r, 0.5f);
    TapView("UpgradeList", 3);
    EXPECT_THAT(clicked, ElementsAre("Rain Check"));

    Get<AbilityGateView>().Set(10, 3);
    Frame();
    const float gate = ScreenCenter(*Find("Lv.10")).x;
    EXPECT_LT(ScreenCenter(views[2]->object()).x, gate);
    EXPECT_GT(ScreenCenter(views[3]->object()).x, gate);

    views[1]->object().Get<AbilityUpgradeActiveAbilityView>()->PlayUpgrade(2);
    Wait(0.1);
    EXPECT_EQ(Find("Flash")->parent()->name, "Level2");
    Wait(1);
    EXPECT_FALSE(Sees("Flash"));
}

TEST_F(HeroPanelsTest, AscensionPanelShowsTheNewTierAtItsAnimationEvent) {
    Open(1);
    auto& panel = Get<HeroScreenAscension>();
    const auto containers = [&] { return std::tuple(Sees("CanRise"), Sees("Has yet to join you."), Sees("MaxTier")); };
    panel.SetCharacterModel(Hero("Hedda"));
    EXPECT_EQ(containers(), std::tuple(false, false, true));
    EXPECT_THAT(Materials(), ElementsAre());
    panel.SetCharacterModel(Hero("Drubb"));
    EXPECT_EQ(containers(), std::tuple(false, true, false));
    EXPECT_THAT(Materials(), testing::Contains("1/1"));
    panel.SetCharacterModel(Hero("Bram"));
    EXPECT_EQ(containers(), std::tuple(true, false, false));
    EXPECT_THAT(Materials(), ElementsAre("4/4", "3/3", "5/3", "1/1"));

    Frame();
    for (const auto& [interactable, canAscend] : {std::pair(false, true), {true, false}}) {
        panel.SetInteractability(interactable, canAscend);
        Tap("Ascend");
    }
    EXPECT_THAT(clicked, ElementsAre("Ascend"));

    Await(GetService<ICharacterService>().Ascension().Ascend(Hero("Bram")));
    SendAnimationEvent("UpdateAbilityLevel");
    See("Tier 1");
    SendAnimationEvent("UpdateTier");
    See("Tier 2");
    EXPECT_EQ(Materials().at(2), "<color=#FF5F5A>2</color>/6");
}

TEST_F(HeroPanelsTest, DISABLED_Pictures) {
    Open();
    SetLissAbilityLevel(1, 2);
    FillUpgradeList("Liss");
    auto& list = Get<AbilityUpgradeActiveAbilitiesContainer>();
    list.SetAbilitiesAvailable(3);
    list.SelectAbilityView(LissAbility(1));
    Get<AbilityGateView>().Set(10, 3);
    for (const std::string name : {"Bram", "Drubb", "Hedda", "Liss"}) {
        Get<HeroScreenAbilitiesPresenter>().Set(Hero(name));
        Get<HeroScreenAscension>().SetCharacterModel(Hero(name));
        Get<HeroScreenAscension>().SetInteractability(true, name != "Liss");
        if (name == "Hedda") Tap("PreviousType");
        if (name == "Liss") Views("UpgradeList")[1]->object().Get<AbilityUpgradeActiveAbilityView>()->PlayUpgrade(2);
        Wait(0.15);
        Picture("hero-panels-" + name);
    }
}

} // namespace Korvane::Client
